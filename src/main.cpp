#include "engine/app/Application.h"

int main(int argumentCount, char** arguments) {
  return Engine::Application("Zimble", "scenes/demo").Run(argumentCount, arguments);
}
