#pragma once

#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Map {

class SceneController;

// Marks the picture of a destination on a spot.
class Location final : public Engine::Component {};

// A spot on the map, which a touch chooses. Below it lie all hosts and all destinations, each on an object
// with the name of its value, and the sound "Selected". Its own object has the touch area.
class DestinationController final : public Engine::Component {
 public:
  CharacterType GetCharacterType() const { return m_CharacterType; }
  LocationType GetLocationType() const { return m_LocationType; }
  // Hides all others.
  void Show(CharacterType host, LocationType location);

  void OnStart() override;

 private:
  template <class Marker>
  void ShowOnly(std::string_view name);
  void OnTouchUp();

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::InParents<SceneController> m_Scene{this};
  CharacterType m_CharacterType = CharacterType::Unknown;
  LocationType m_LocationType = LocationType::Unknown;
};

}  // namespace Kestrow::Map
