#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "tools/pictures/Picture.h"
#include "tools/pictures/Variant.h"

namespace Pictures {

// What is wrong with a picture file: "file:line: <element id="...">: reason".
class PictureError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Reads an SVG picture and turns it into coloured triangles. Throws `PictureError` for a broken file and for
// everything it cannot draw, so that no shape goes missing unseen. The same file gives the same meshes.
//
// **Drawn**: `g`, `path`, `circle`, `ellipse`, `rect`, `polygon`, `polyline`, `line`, and `use` of these,
// also from another file (`href="../face.svg#eyes"`); `transform`; flat `fill` and `stroke` (#hex, rgb(), the
// 16 basic colour names, none) with their opacities, caps and joins; `fill-rule`; `display` and `visibility`;
// all as attributes or in `style`. The opacity of a group counts for each of its shapes, so shapes that
// overlap in a see-through group show through each other. Nothing is cut off at the edge of the viewBox.
//
// **Settings** are attributes of the `svg` element:
// - `data-pixels-per-meter`, default 100. Curves stay round at twice this size.
// - `data-anchor="x y"`: the point of the drawing that stands at the origin. Default: the drawing's own
//   0,0 when it lies in the viewBox or on its edge, but not in its upper left corner; else the middle of the
//   bottom edge. So both `viewBox="0 0 200 300"` and `viewBox="-100 -300 200 300"` stand on their feet.
// - `data-fps`, default 24.
// - `data-duration`: seconds that an animation takes. Default: until all its endless loops meet again and
//   the others have ended.
// - `data-loop`, default "true". With "false" the last frame shows the end of the animation.
// - `data-sounds="0 sounds/hop.sound 0.6 sounds/splash.sound"`: sounds that start with the animation or some
//   seconds later. Whether there are such files is not looked at here.
// - `data-flip-book`, default "false". With "true" all that a frame shows is one mesh, in the layer "all".
//
// **Layers**: each top-level group is a layer named by its id; so is each run of shapes between them (these,
// and groups without id, are called `layer-1`, `layer-2` ... by their place).
//
// **Frames** come from one of:
// - top-level groups `frame-1`, `frame-2` ...: the groups inside are the layers; what stands beside the
//   frame groups is in every frame. A frame group hidden with `display`, as people do with the frames that
//   they are not drawing, is read all the same;
// - `animateTransform` (translate, rotate, scale, skew) and `animate` of `opacity`, which are sampled. With
//   repeatCount="indefinite" they run as if they had always been running, so the picture loops without a
//   seam: its last frame is one step before its first.
// Layers of different frames belong together by name; a layer that a frame lacks is an empty mesh there.
//
// **Parts**: any element with an id is a picture of its own, as it looks in the whole one but also when it is
// hidden there. `data-pivot="x y"`, in the units that its shapes are drawn in, is then its origin; else that
// is the anchor. Elements inside it that have a pivot are left out, being parts themselves. So are the
// sounds, and the animations of the groups around it.
Picture ReadPicture(const std::filesystem::path& file, const Variant& variant = {});

// What can be told of a picture without painting it.
struct PictureFacts {
  // The file itself and those that it uses.
  std::vector<std::filesystem::path> Files;
  // Those that a variant can replace.
  std::set<std::string> Colors;
  // For each part, where its origin lies in the whole picture, in metres.
  std::map<std::string, Vec2> Pivots;
};
// Of the whole picture, or of a part. Throws `PictureError`.
PictureFacts ReadFacts(const std::filesystem::path& file, const std::string& part = {});

}  // namespace Pictures
