#pragma once

#include <sstream>

#include "biz/Controller.h"
#include "biz/Settings.h"
#include "biz/native/MixpanelLibrary.h"
#include "engine/device/Files.h"
#include "platform/PlatformUtil.h"
#include "tests/app/ShellFixture.h"
#include "tests/engine/SetFields.h"
#include "tools/bundlehost/BundleHost.h"
#include "utils/text/Base64.h"

// The app with its real content, and a server that it may be told of.
struct BizFixture : ShellFixture {
  using Json = Engine::Json;
  BundleHost host{ownFiles.GetPath()};

  BizFixture() { host.SetResponse("/track/", 200, "1"); }

  // Ends the app. The next Start is a new launch, with the files of this one.
  void Quit() {
    std::destroy_at(&world);
    std::construct_at(&world);
    Engine::Folders::SetPersistent(ownFiles.GetPath());
  }
  template <class Options>
  static void SetMode(const char* mode) {
    Engine::Testing::SetFields(*KippoPlatform::PlatformUtil::GetSettings<Options>(),
                               Json::Members{{"Mode", mode}});
  }
  // So that an answer comes in the same frame however busy the machine is.
  static void LetFramesWaitForHost() {
    KippoBiz::Settings::Get().RequestOptions.MaxHoldUp = std::chrono::seconds(10);
  }
  void TrackToHost() {
    KippoBiz::Settings::Get().TrackHost = host.GetUrl();
    KippoBiz::Settings::Get().TokenDebug = "sesame";
  }
  static KippoBiz::Controller& Biz() { return *KippoBiz::Controller::GetInstance(); }

  // The properties of the events of that name in the app's own file, oldest first.
  static std::vector<Json> GetTracked(std::string_view name) {
    std::vector<Json> events;
    std::istringstream lines(Engine::Files::Read(KippoBiz::MixpanelLibrary::GetEventFilePath()).value_or(""));
    for (std::string line; std::getline(lines, line);)
      if (Json record = Json::Parse(line); record["event"] == name) events.push_back(record["properties"]);
    return events;
  }
  // The events that the host got since the last call, by their names.
  std::multimap<std::string, Json> TakeSent() {
    std::multimap<std::string, Json> events;
    for (std::string data : host.TakeRequests()) {
      if (!data.starts_with("/track/?data=")) continue;
      data.erase(0, data.find('=') + 1);
      EXPECT_EQ(data.find('+'), data.npos);
      for (size_t plus; (plus = data.find("%2B")) != data.npos;) data.replace(plus, 3, "+");
      Json record = Json::Parse(KippoUtils::Base64::Decode(data));
      events.emplace(record["event"].AsText(), record["properties"]);
    }
    return events;
  }
};
