#pragma once

#include <cstdint>
#include <string>

namespace Engine {

// What a screenshot cannot tell a script about the running world. Each line is the frame and one fact:
//
//   300 scene content/scenes/title.yaml      the active one
//   300 sound title-music 0.85               each that plays, with its volume times the listener's
//   300 text 66%                             each label that is shown
//   300 objects 57                           active or not
//   300 assets 112
//   300 memory 21380144                      bytes that are allocated and not yet freed
std::string MakeFrameReport(uint64_t frame);

}  // namespace Engine
