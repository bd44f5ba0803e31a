#include "engine/app/Application.h"

int main(int argumentCount, char** arguments) {
  return Engine::Application("Zimble", "scenes/bootstrap").Run(argumentCount, arguments);
}
