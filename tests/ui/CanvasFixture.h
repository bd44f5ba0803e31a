/*
 * Gives the canvas tests a running world, a canvas, a way to add sized items to it and a list of
 * the messages logged meanwhile. The world is declared first, so it exists before the canvas is
 * created in it.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/core/DefaultLogHandler.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

// Takes any type with a difference that has a Length, so vectors of two and of three dimensions
// both work.
MATCHER_P(IsAbout, expected, "") { return (arg - expected).Length() < 0.001f; }

// A running world with a canvas of 1920 x 1200.
struct CanvasFixture : testing::Test, Engine::Referable {
  Engine::World world;
  Engine::Canvas& canvas = Engine::SceneObject::Create("Canvas").AddComponent<Engine::Canvas>();
  std::vector<std::string> logged;

  CanvasFixture() { Engine::DefaultLogHandler::Get()->OnMessage.Add<&CanvasFixture::OnMessage>(*this); }
  // The body runs before the members are destroyed, so references end while the list of messages
  // still exists.
  ~CanvasFixture() override { EndReferences(); }

  // On a new object in the middle of the canvas.
  template <class T>
  T& Add(Engine::Vector2 size = {100, 100}) {
    Engine::SceneObject& object = Engine::SceneObject::Create("Item", &canvas.GetSceneObject());
    Engine::RectTransform::Of(object).SetSize(size);
    return object.AddComponent<T>();
  }
  void Run(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.RunFrame(1.0 / 60);
  }

 private:
  void OnMessage(const Engine::LogMessage& message) { logged.push_back(message.Text); }
};
