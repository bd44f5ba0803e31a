#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/CommandLine.h"
#include "engine/app/TouchScript.h"
#include "engine/app/play/Monkey.h"
#include "engine/app/play/Play.h"

namespace Engine {

class AssetArchive;
class World;

// One run of the program: reads the command line, starts a world with its first scene, and runs frames until
// the app is closed. In a window it keeps to the target frame rate; without one it goes as fast as it can,
// and each frame counts as exactly one of that rate.
class Application {
 public:
  // The title is the window's. The first scene is named by its path. Without a guide there are no plays.
  Application(std::string title, std::string firstScene, IPlayGuide* guide = nullptr)
      : m_Title(std::move(title)), m_FirstScene(std::move(firstScene)), m_Guide(guide) {}

  // The window's icon: the name of a built-in mesh.
  void SetIcon(std::string name) { m_Icon = std::move(name); }
  // In place of the file that ships with the app.
  void SetBuiltIn(std::shared_ptr<const AssetArchive> archive) { m_BuiltIn = std::move(archive); }

  // Returns the program's exit status: 0 when all went well, 1 when an exception escaped somewhere, 2 for a
  // wrong command line, 3 when errors were logged, 4 when a play failed, 5 when the installation is damaged.
  int Run(int argumentCount, const char* const* arguments);

 private:
  // All of these throw a UsageError when the command line is to blame.
  void ReadFiles();
  void RunWorld();
  // What is wrong with the scenes for developers, if they were asked for; else empty.
  std::string OpenContent();
  void RunFrames(World& world);
  // What the first picture in a window need not wait for.
  void OnFirstPicture() const;
  // A failure is printed, and leaves a picture of that moment in the current folder.
  void RunPlay(const std::function<bool()>& runFrame);
  // False when it cannot be loaded, which is logged.
  bool LoadFirstScene();

  std::string m_Title, m_FirstScene, m_Icon;
  std::shared_ptr<const AssetArchive> m_BuiltIn;
  IPlayGuide* m_Guide;
  CommandLine m_CommandLine;
  std::optional<Play> m_Play;
  bool m_HasPlayFailed = false;
  TouchScript m_Touches;
  std::optional<Monkey> m_Monkey;
  std::string m_UnwrittenScreenshot;
};

}  // namespace Engine
