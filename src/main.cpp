#include "app/PlayGuide.h"
#include "engine/app/Application.h"

int main(int argumentCount, char** arguments) {
  KippoApp::PlayGuide guide;
  return Engine::Application("Zimble", "scenes/bootstrap", &guide).Run(argumentCount, arguments);
}
