/*
 * Runs the application from its bootstrap scene; guide is declared before app, which gets its
 * address, and so outlives it.
 */
#include "app/PlayGuide.h"
#include "engine/app/Application.h"

int main(int argumentCount, char** arguments) {
  KippoApp::PlayGuide guide;
  Engine::Application app("Zimble", "scenes/bootstrap", &guide);
  app.SetIcon("pictures/title/emblem");
  return app.Run(argumentCount, arguments);
}
