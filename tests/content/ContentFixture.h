/*
 * Gives content tests a world, an empty built-in archive and a temporary folder that counts as the
 * shipped one. A test fills the archive or the folder first, then calls the code it checks, runs
 * frames with RunUntil and compares problems with the exact messages it expects.
 */
#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <functional>

#include "engine/assets/AssetLibrary.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "tests/TemporaryFolder.h"

// A running world with built-in assets and bundles that tests make up.
struct ContentFixture : testing::Test, Engine::Referable {
  using Json = Engine::Json;

  // Declared first because folder takes its path from it, and so destroyed after the world.
  Engine::Testing::TemporaryFolder temporary;
  Engine::World world;
  // Shared with the asset library, so what a test adds later is found too.
  std::shared_ptr<Engine::AssetArchive> builtIn = std::make_shared<Engine::AssetArchive>();
  std::filesystem::path folder = temporary.GetPath();
  // What was logged as a warning or worse.
  std::vector<std::string> problems;

  ContentFixture() {
    Engine::Folders::SetShipped(folder);
    Engine::AssetLibrary::Get().SetBuiltIn(builtIn);
    Engine::DefaultLogHandler::Get()->OnMessage.Add<&ContentFixture::OnMessage>(*this);
  }
  // Runs before the members are destroyed, so the references to this object end while problems
  // still exists.
  ~ContentFixture() override { EndReferences(); }

  // Guid('a') is the letter a 32 times, the length of a real identifier.
  static std::string Guid(char digit) { return std::string(32, digit); }

  // An asset whose fields are given as JSON.
  static void Add(Engine::AssetArchive& archive, const std::string& type, const std::string& guid,
                  const std::string& path, const std::string& resourceName, const std::string& fields) {
    Json document = Json::MakeObject();
    document.Set("Sources", Json::Array{path});
    document.Set("Type", type);
    document.Set("Fields", Read(fields));
    archive.AddAsset({guid, path, path, type, resourceName, {}, {}, document});
  }
  static void AddTemplate(Engine::AssetArchive& archive, const std::string& guid, const std::string& path,
                          const std::string& resourceName, const std::string& root) {
    Json document = Json::MakeObject();
    document.Set("Sources", Json::Array{path});
    document.Set("Root", Read(root));
    archive.AddAsset({guid, path, path, "Engine.Template", resourceName, {}, {}, document});
  }
  // The text is stored as a file, and the asset points to it by the same name. Its identifier
  // begins with "text ", so it cannot equal one from Guid.
  void AddText(const std::string& resourceName, const std::string& text) {
    builtIn->AddFile(resourceName, text);
    builtIn->AddAsset({"text " + resourceName,
                       resourceName,
                       resourceName,
                       "Engine.TextAsset",
                       resourceName,
                       resourceName,
                       {},
                       {}});
  }
  static Json Read(const std::string& text) {
    std::string error;
    Json json = Json::Parse(text, &error);
    // A bad text marks the test as failed but does not stop it.
    EXPECT_EQ(error, "");
    return json;
  }

  // Runs frames until the condition holds; how many it took.
  int RunUntil(const std::function<bool()>& condition) {
    // The condition is tested before each frame, so 0 means that it held already. It is not tested
    // again after the thousandth frame.
    for (int frames = 0; frames < 1000; ++frames) {
      if (condition()) return frames;
      world.RunFrame(1.0 / 60);
    }
    ADD_FAILURE() << "It never ends.";
    return -1;
  }

 private:
  void OnMessage(const Engine::LogMessage& message) {
    if (message.Type != Engine::LogType::Log) problems.push_back(message.Text);
  }
};
