/*
 * Defines four functions under their library names, which either hand each call to the real one
 * or, while left out, swallow it.
 */
#include "benchmarks/figures/Driver.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <dlfcn.h>

namespace {

bool s_IsLeftOut = false;
size_t s_Triangles = 0;

template <auto Own, class... Arguments>
void PassOn(const char* name, Arguments... arguments) {
  // RTLD_NEXT finds the definition after this one, where a plain call would end up here again.
  // Each function has its own instance, so the lookup happens once for each.
  static const auto s_Real = reinterpret_cast<decltype(Own)>(dlsym(RTLD_NEXT, name));
  if (!s_IsLeftOut) s_Real(arguments...);
}

}  // namespace

void Figures::Driver::LeaveOut(bool isLeftOut) { s_IsLeftOut = isLeftOut; }
size_t Figures::Driver::GetLeftOutTriangles() { return s_Triangles; }

void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
  if (s_IsLeftOut) s_Triangles += static_cast<size_t>(count) / 3;
  PassOn<glDrawElements>(__func__, mode, count, type, indices);
}
void glBufferData(GLenum target, GLsizeiptr size, const void* data, GLenum usage) {
  PassOn<glBufferData>(__func__, target, size, data, usage);
}
void glClear(GLbitfield mask) { PassOn<glClear>(__func__, mask); }
void SDL_GL_SwapWindow(SDL_Window* window) { PassOn<SDL_GL_SwapWindow>(__func__, window); }
