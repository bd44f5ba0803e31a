/*
 * Turns a composed SVG into a `Picture` of shared shapes, piece lists and frames. `ReadPicture`
 * reads the settings of the root first, then one `Drawing` for each numbered frame group, then the
 * timeline, and last paints each layer at each frame's time. The layer names must be merged before
 * painting, since `FramePainter` makes one entry for each name in the picture. The value readers
 * throw `std::invalid_argument`, which is caught where the element is known and passed on to
 * `SvgFile::Fail`. `ReadFacts` takes a shorter way through the same settings and paints nothing.
 */
#include "tools/pictures/PictureReader.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <optional>
#include <sstream>
#include <string_view>
#include <unordered_map>

#include "tools/pictures/Animation.h"
#include "tools/pictures/Composer.h"
#include "tools/pictures/Painter.h"
#include "tools/pictures/SvgFile.h"
#include "tools/pictures/ValueScanner.h"

namespace Pictures {

namespace {

// `GetTimeline` holds drawn and animated pictures alike to this limit.
constexpr std::size_t MaxFrames = 1000;

struct Settings {
  int FramesPerSecond = 24;
  int PixelsPerMeter = 100;
  // Empty unless `data-duration` is given; `GetTimeline` then takes the time from the animations.
  std::optional<double> Duration;
  bool IsLooping = true;
  bool IsFlipBook = false;
  Point Corner;  // upper left, in the drawing's own units
  Point Size;
  Point Anchor;
  std::vector<std::pair<double, std::string>> Sounds;  // by seconds

  // The anchor is moved to the origin first, still in drawing units; then the scale turns units
  // into metres and its minus sign turns y up. With 100 pixels per metre and the anchor at 100,300
  // the point 150,100 lands at 0.5,2.
  Transform GetDrawingToMesh() const {
    const double scale = 1.0 / PixelsPerMeter;
    return Transform::Scaling(scale, -scale) * Transform::Translation(-Anchor.X, -Anchor.Y);
  }
};

// `Elements` is not empty once `AddLayers` is done, and `MergeLayerNames` and
// `FramePainter::Paint` rely on that when they take the first one. The nodes are handles into the
// document of the `SvgFile`, so that must outlive the layer.
struct Layer {
  std::string Name;
  std::vector<pugi::xml_node> Elements;
  // Stays a null node for layers that stand directly in the root.
  pugi::xml_node FrameGroup;  // around the elements, if any
};

// What one frame shows, or all frames when only animations make them differ.
struct Drawing {
  // Not owned: it points to the result of the `Composer`, which lives until `ReadPicture` returns.
  const SvgFile* File = nullptr;
  std::vector<Layer> Layers;
};

// Keeps one copy of each mesh.
class MeshStore {
 public:
  // Only meshes that come in through `Add` are found again; what is already in the vector is not
  // hashed.
  explicit MeshStore(std::vector<Mesh>& meshes) : m_Meshes(meshes) {}

  // Returns the index of an equal mesh, or of this one after storing it. The hash covers the
  // positions alone, so meshes that differ only in colours or indices share it; that is why the
  // map allows several entries for a hash and the whole mesh is compared.
  std::size_t Add(Mesh mesh) {
    const std::string_view bytes(reinterpret_cast<const char*>(mesh.Positions.data()),
                                 mesh.Positions.size() * sizeof(Vec2));
    const std::size_t hash = std::hash<std::string_view>()(bytes);
    const auto [first, last] = m_ByHash.equal_range(hash);
    for (auto known = first; known != last; ++known) {
      if (m_Meshes[known->second] == mesh) return known->second;
    }
    // The size before `push_back` is the index that the mesh is about to get.
    m_ByHash.emplace(hash, m_Meshes.size());
    m_Meshes.push_back(std::move(mesh));
    return m_Meshes.size() - 1;
  }

 private:
  std::vector<Mesh>& m_Meshes;
  std::unordered_multimap<std::size_t, std::size_t> m_ByHash;
};

// Keeps one copy of each list of pieces.
class PiecesStore {
 public:
  explicit PiecesStore(std::vector<Pieces>& meshes) : m_Meshes(meshes) {}

  // The size offered here is the index of the list if it is new; for a known list `try_emplace`
  // leaves the older index in place. The key is a copy, so `pieces` can still be moved into the
  // vector afterwards.
  std::size_t Add(Pieces pieces) {
    const auto [entry, isNew] = m_Known.try_emplace(pieces, m_Meshes.size());
    if (isNew) m_Meshes.push_back(std::move(pieces));
    return entry->second;
  }

 private:
  std::vector<Pieces>& m_Meshes;
  std::map<Pieces, std::size_t> m_Known;
};

// Rounded, so that the same place gives the same numbers on whichever way it was reached.
std::array<float, 6> ToPlacement(const Transform& t) {
  // Steps of 2^-20, about a millionth. Both 0.1 + 0.2 and 0.3 become 314573 steps, so
  // `PiecesStore`, which compares exactly, sees one place instead of two.
  const auto round = [](double number) { return static_cast<float>(std::round(number * 0x1p20) / 0x1p20); };
  return {round(t.A), round(t.B), round(t.C), round(t.D), round(t.E), round(t.F)};
}

// Accepts 1 to 100000, which also keeps the cast within `int`. A NaN fails the comparison with its
// own floor.
int ReadPositiveInteger(std::string_view text) {
  const double number = ReadLength(text);
  if (number < 1 || number > 100000 || number != std::floor(number)) {
    throw std::invalid_argument("it must be a whole number above 0");
  }
  return static_cast<int>(number);
}

// Only the exact lower-case words count, so "True" or "1" is an error and not taken as false.
bool ReadFlag(std::string_view text) {
  if (text != "true" && text != "false") throw std::invalid_argument("it must be true or false");
  return text == "true";
}

// Takes x and then y; anything behind the second number is left to `ExpectEnd` to reject.
Point ReadPoint(std::string_view text) {
  ValueScanner scanner(text);
  const double x = scanner.ReadNumber();
  const Point point{x, scanner.ReadNumber()};
  scanner.ExpectEnd();
  return point;
}

// Words are split at white space, so a file name cannot contain any. "0 a.sound 0.6 b.sound" gives
// two pairs, an empty text none, and a time without a file throws.
std::vector<std::pair<double, std::string>> ReadSounds(std::string_view text) {
  std::istringstream words{std::string(text)};
  std::vector<std::pair<double, std::string>> sounds;
  for (std::string seconds, file; words >> seconds;) {
    if (!(words >> file)) throw std::invalid_argument("pairs of seconds and a file expected");
    sounds.emplace_back(ReadLength(seconds), file);
  }
  return sounds;
}

// The `viewBox` wins over `width` and `height`. Without it the corner stays at 0,0 and one unit is
// one pixel.
void ReadViewBox(const pugi::xml_node& root, Settings& settings) {
  if (const pugi::xml_attribute viewBox = root.attribute("viewBox")) {
    ValueScanner scanner(viewBox.value());
    // The order is that of the attribute: left, top, width, height.
    for (double* number : {&settings.Corner.X, &settings.Corner.Y, &settings.Size.X, &settings.Size.Y}) {
      *number = scanner.ReadNumber();
    }
    scanner.ExpectEnd();
  } else {
    settings.Size = {ReadLength(root.attribute("width").value()),
                     ReadLength(root.attribute("height").value())};
  }
  if (settings.Size.X <= 0 || settings.Size.Y <= 0) throw std::invalid_argument("its size must be above 0");
}

// The drawing's 0,0 is used only if it lies in the box or on its edge and is not the upper left
// corner. A box "10 20 100 50" ends at 110,70 and does not hold 0,0, so its anchor is the middle
// of the bottom edge, 60,70.
Point GetDefaultAnchor(Point corner, Point size) {
  const Point end = corner + size;
  const bool isInside = corner.X <= 0 && corner.Y <= 0 && end.X >= 0 && end.Y >= 0;
  const bool isCorner = corner.X == 0 && corner.Y == 0;
  return isInside && !isCorner ? Point{} : Point{corner.X + size.X / 2, end.Y};
}

Settings ReadSettings(const SvgFile& file) {
  Settings settings;
  const pugi::xml_node root = file.GetRoot();
  // Names the attribute being read, for the message below; it must be set before its value is
  // parsed.
  std::string_view name = "viewBox";
  try {
    ReadViewBox(root, settings);
    // Comes before the loop, so that a `data-anchor` replaces it wherever it stands among the
    // attributes.
    settings.Anchor = GetDefaultAnchor(settings.Corner, settings.Size);
    for (const pugi::xml_attribute& attribute : root.attributes()) {
      name = attribute.name();
      const std::string_view value = attribute.value();
      if (name == "data-fps") {
        settings.FramesPerSecond = ReadPositiveInteger(value);
      } else if (name == "data-pixels-per-meter") {
        settings.PixelsPerMeter = ReadPositiveInteger(value);
      } else if (name == "data-anchor") {
        settings.Anchor = ReadPoint(value);
      } else if (name == "data-duration") {
        settings.Duration = ReadLength(value);
        if (*settings.Duration <= 0) throw std::invalid_argument("it must be above 0");
      } else if (name == "data-loop") {
        settings.IsLooping = ReadFlag(value);
      } else if (name == "data-flip-book") {
        settings.IsFlipBook = ReadFlag(value);
      } else if (name == "data-sounds") {
        settings.Sounds = ReadSounds(value);
      } else if (name.starts_with("data-")) {
        // A misspelt setting stops the reading instead of leaving a default in force unnoticed.
        // Attributes without the `data-` prefix are passed over.
        throw std::invalid_argument("unknown setting");
      }
    }
  } catch (const std::invalid_argument& error) {
    file.Fail(root, std::string(name) + ": " + error.what());
  }
  return settings;
}

// The number of a numbered name such as "frame-3".
std::optional<std::size_t> GetNumberAfter(std::string_view prefix, std::string_view name) {
  if (!name.starts_with(prefix)) return std::nullopt;
  const std::string_view digits = name.substr(prefix.size());
  // Six digits at most keep `std::stoul` within its range. "frame-3" gives 3, while "frame-" and
  // "frame-3b" are ordinary names.
  if (digits.empty() || digits.size() > 6 || digits.find_first_not_of("0123456789") != digits.npos) {
    return std::nullopt;
  }
  return std::stoul(std::string(digits));
}

bool IsGroup(const pugi::xml_node& element) { return std::string_view(element.name()) == "g"; }

// A shape with the id "frame-3" is no frame: only groups count.
std::optional<std::size_t> GetFrameNumber(const pugi::xml_node& element) {
  if (!IsGroup(element)) return std::nullopt;
  return GetNumberAfter("frame-", element.attribute("id").value());
}

// Adds the layers inside `parent`, which is the root or a frame group.
void AddLayers(const pugi::xml_node& parent, std::size_t frameNumber, Drawing& drawing) {
  // The root is walked once for each drawing, and the call for the matching frame group adds that
  // group's layers at the place where it stands. Inside a frame group the name "frame-2" has no
  // special meaning.
  const bool isRoot = parent == drawing.File->GetRoot();
  // True while the last element was a loose shape, which the next loose shape then joins. Silent
  // elements do not end such a run.
  bool isInRun = false;
  for (const pugi::xml_node& element : parent.children()) {
    if (IsSilent(element)) continue;
    if (Animation::IsAnimation(element)) {
      if (isRoot) drawing.File->Fail(element, "an animation must stand inside the element that it moves");
      continue;
    }
    if (const auto number = isRoot ? GetFrameNumber(element) : std::nullopt) {
      if (number == frameNumber) AddLayers(element, frameNumber, drawing);
      // Frame groups of other numbers end the run too, so loose shapes in the root are split at
      // the same places in every drawing.
      isInRun = false;
      continue;
    }
    if (IsGroup(element) || !isInRun) {
      std::string name = IsGroup(element) ? element.attribute("id").value() : "";
      // Counts all layers so far, named ones included: an unnamed layer after "body" and "arm"
      // becomes "layer-3".
      if (name.empty()) name = "layer-" + std::to_string(drawing.Layers.size() + 1);
      drawing.Layers.push_back({std::move(name), {}, isRoot ? pugi::xml_node() : parent});
    }
    // There is a layer to add to: a group has just opened its own, and so has a loose shape unless
    // it continues a run.
    drawing.Layers.back().Elements.push_back(element);
    isInRun = !IsGroup(element);
  }
}

// The map sorts the groups by number, whatever their order in the file, and refuses a second one
// of the same number.
std::vector<Drawing> GetDrawings(const SvgFile& file) {
  std::map<std::size_t, pugi::xml_node> frames;
  for (const pugi::xml_node& element : file.GetRoot().children()) {
    const std::optional<std::size_t> number = GetFrameNumber(element);
    if (number && !frames.emplace(*number, element).second)
      file.Fail(element, "there are two frames of this number");
  }
  // No number occurs twice, so a largest one above the count means a gap: 1, 2 and 4 are three
  // frames, and the error points at 4.
  if (!frames.empty() && frames.rbegin()->first != frames.size()) {
    file.Fail(frames.rbegin()->second, "frames must be numbered from 1 without gaps");
  }
  std::vector<Drawing> drawings;
  // Runs once even without frame groups, so that there is at least one drawing.
  for (std::size_t number = 1; number <= std::max<std::size_t>(frames.size(), 1); ++number) {
    AddLayers(file.GetRoot(), number, drawings.emplace_back(Drawing{&file, {}}));
  }
  return drawings;
}

// The names of the layers of all drawings, from the back to the front.
std::vector<std::string> MergeLayerNames(const std::vector<Drawing>& drawings) {
  std::vector<std::string> names;
  for (const Drawing& drawing : drawings) {
    // The place right behind the layer handled last. A new name goes in there: with body, arm
    // known, a frame of body, hat, arm puts hat at 1 and gives body, hat, arm. A known name before
    // this place would need the order to go backwards, as when arm, body follows body, arm.
    std::ptrdiff_t next = 0;
    for (const Layer& layer : drawing.Layers) {
      const auto known = std::ranges::find(names, layer.Name);
      if (known == names.end()) {
        names.insert(names.begin() + next, layer.Name);
      } else if (known - names.begin() < next) {
        drawing.File->Fail(layer.Elements.front(), "layer \"" + layer.Name +
                                                       "\" is there twice, or lies at another depth than in "
                                                       "the frames before");
      } else {
        next = known - names.begin();
      }
      ++next;
    }
  }
  return names;
}

// Visits animations at any depth in document order. What the constructor of `Animation` or the
// action throws as `std::invalid_argument` is reported at the animation concerned, so actions need
// not know the element.
template <typename Action>
void ForEachAnimation(const SvgFile& file, const pugi::xml_node& parent, const Action& action) {
  for (const pugi::xml_node& element : parent.children()) {
    if (Animation::IsAnimation(element)) {
      try {
        action(Animation(element));
      } catch (const std::invalid_argument& error) {
        file.Fail(element, error.what());
      }
    }
    ForEachAnimation(file, element, action);
  }
}

// Seconds after which everything that moves is back where it began.
double GetLoopDuration(const SvgFile& file) {
  constexpr double maxDuration = 3600;
  // The least common multiple of the endless periods: 0.4 and 0.6 seconds meet again after 1200.
  // The starting 1 does not affect the multiple and later tells that no endless animation was
  // found.
  long long loop = 1;  // in milliseconds
  double end = 0;
  ForEachAnimation(file, file.GetRoot(), [&](const Animation& animation) {
    if (!animation.IsEndless()) {
      end = std::max(end, animation.GetEnd());
    } else {
      // The period is capped before rounding, so that a huge one cannot overflow the integer.
      loop = std::lcm(loop, std::llround(std::min(animation.GetPeriod(), maxDuration) * 1000));
      if (static_cast<double>(loop) > maxDuration * 1000) {
        throw std::invalid_argument(
            "the animations take over an hour to meet again: choose other values for dur");
      }
    }
  });
  const double seconds = static_cast<double>(loop) / 1000;
  // Without endless animations the picture lasts until the last one ends, which is 0 for a still
  // picture. Otherwise whole loops are taken until the others have ended: a loop of 1.2 and an end
  // at 3 seconds give 3 loops, 3.6 seconds. The small subtraction keeps rounding noise from adding
  // a loop.
  return loop == 1 ? end : std::max(1.0, std::ceil(end / seconds - 1e-6)) * seconds;
}

void CheckLoops(const SvgFile& file, double duration) {
  ForEachAnimation(file, file.GetRoot(), [&](const Animation& animation) {
    if (!animation.IsEndless()) return;
    const double repeats = duration / animation.GetPeriod();
    // The distance to a whole number of repeats is measured in seconds, and 2 milliseconds are let
    // through. A period of 0.8 in 2 seconds repeats 2.5 times, is 0.4 seconds off and fails. The
    // second test refuses a very short picture that would pass as 0 repeats.
    if (std::abs(repeats - std::round(repeats)) * animation.GetPeriod() > 0.002 || repeats < 0.5) {
      throw std::invalid_argument("it would jump: its dur does not fit a whole number of times into the " +
                                  std::to_string(duration) + " seconds of the picture");
    }
  });
}

struct Timeline {
  std::size_t FrameCount;
  double Duration;  // in seconds
  bool IsLooping;

  // In a loop the last frame is one step before the first; otherwise it shows the end.
  double GetSeconds(std::size_t frame) const {
    // Four frames over 2 seconds show 0, 0.5, 1 and 1.5 in a loop, but 0, 0.67, 1.33 and 2 without
    // one. A single frame must not divide by 0.
    const std::size_t steps = IsLooping ? FrameCount : std::max<std::size_t>(FrameCount - 1, 1);
    return Duration * static_cast<double>(frame) / static_cast<double>(steps);
  }
};

// Several drawings take one frame each, so their number and the frame rate give the duration. A
// single drawing is sampled over its duration instead.
Timeline GetTimeline(const SvgFile& file, std::size_t drawingCount, const Settings& settings) {
  std::size_t count = drawingCount;
  double duration = static_cast<double>(count) / settings.FramesPerSecond;
  if (count == 1) {
    duration = settings.Duration.value_or(GetLoopDuration(file));
    // Capped just above the limit, so that the cast stays in range and the check below still
    // fails. The count is rounded but the duration is kept: 1.2 seconds at 24 give 29 frames
    // spread over exactly 1.2 seconds.
    const double frames = std::min(std::round(duration * settings.FramesPerSecond), double{MaxFrames} + 1);
    count = std::max<std::size_t>(static_cast<std::size_t>(frames), 1);
  } else if (settings.Duration) {
    file.Fail(file.GetRoot(), "data-duration is for animations; drawn frames take their time from data-fps");
  }
  if (count > MaxFrames) {
    file.Fail(file.GetRoot(),
              std::to_string(duration) + " seconds are more than " + std::to_string(MaxFrames) +
                  " frames: set a shorter data-duration, a lower data-fps or other dur values");
  }
  if (settings.IsLooping) CheckLoops(file, duration);
  return {count, duration, settings.IsLooping};
}

// Paints the layers of all frames, those that stand still only once.
class FramePainter {
 public:
  // Keeps references into `picture`, which must outlive the painter.
  FramePainter(const Settings& settings, Picture& picture)
      : m_DrawingToMesh(settings.GetDrawingToMesh()),
        m_Picture(picture),
        m_Shapes(picture.Shapes),
        m_Store(picture.Meshes) {}

  // Adds a row to `Frames` in the order of `Layers`. A layer that the drawing lacks gets the empty
  // list, which is stored once.
  void AddFrame(const Drawing& drawing, double seconds) {
    std::vector<std::size_t>& frame = m_Picture.Frames.emplace_back();
    for (const std::string& name : m_Picture.Layers) {
      const auto layer = std::ranges::find(drawing.Layers, name, &Layer::Name);
      frame.push_back(layer == drawing.Layers.end() ? m_Store.Add({})
                                                    : Paint(*drawing.File, *layer, seconds));
    }
  }

 private:
  std::size_t Paint(const SvgFile& file, const Layer& layer, double seconds) {
    // Drawings share the nodes of layers that stand beside the frame groups, so the address of the
    // first node finds such a layer again in other frames too.
    const auto still = m_StillLayers.find(layer.Elements.front().internal_object());
    if (still != m_StillLayers.end()) return still->second;
    Painter painter(file, m_DrawingToMesh, seconds);
    Painter::Surroundings surroundings = painter.Enter(file.GetRoot(), {});
    if (layer.FrameGroup) {
      surroundings = painter.Enter(layer.FrameGroup, surroundings);
      // Must follow `Enter`, whose result replaces the surroundings.
      surroundings.Look.IsDisplayed = true;  // people hide the frames that they are not drawing
    }
    for (const pugi::xml_node& element : layer.Elements) painter.Paint(element, surroundings);
    Pieces pieces;
    for (Painter::RigidPart& part : painter.TakeParts()) {
      // Dropped, so that a layer showing nothing equals the empty list of a missing one.
      if (part.Shape.Indices.empty()) continue;
      // The shape is stored apart from its placement and opacity, so a part that only moves or
      // fades adds a piece but no new mesh.
      pieces.push_back({m_Shapes.Add(std::move(part.Shape)), ToPlacement(part.Placement),
                        static_cast<float>(std::clamp(part.Opacity, 0.0, 1.0))});
    }
    const std::size_t index = m_Store.Add(std::move(pieces));
    // An animated layer is left out, because its result holds only for these `seconds`.
    if (!painter.HasMetAnimation()) m_StillLayers.emplace(layer.Elements.front().internal_object(), index);
    return index;
  }

  Transform m_DrawingToMesh;
  Picture& m_Picture;
  MeshStore m_Shapes;
  PiecesStore m_Store;
  std::unordered_map<const void*, std::size_t> m_StillLayers;  // by their first element
};

void MakeFlipBook(Picture& picture) {
  // The new lists are gathered apart, since `MergeLayers` still needs the old ones for the frames
  // to come. They replace `picture.Meshes` only after the last frame.
  std::vector<Pieces> meshes;
  PiecesStore store(meshes);
  for (std::size_t frame = 0; frame < picture.Frames.size(); ++frame) {
    picture.Frames[frame] = {store.Add(MergeLayers(picture, frame))};
  }
  picture.Meshes = std::move(meshes);
  picture.Layers = {"all"};
  picture.IsFlipBook = true;
}

Vec2 ToVec2(Point point) { return {static_cast<float>(point.X), static_cast<float>(point.Y)}; }

}  // namespace

Picture ReadPicture(const std::filesystem::path& path, const Variant& variant) {
  // Must live to the end: the file, the drawings and their nodes all refer to it.
  const Composer composer(path, variant);
  const SvgFile& file = composer.GetResult();
  const Settings settings = ReadSettings(file);
  const std::vector<Drawing> drawings = GetDrawings(file);
  const Timeline timeline = GetTimeline(file, drawings.size(), settings);

  Picture picture;
  picture.FramesPerSecond = settings.FramesPerSecond;
  picture.PixelsPerMeter = settings.PixelsPerMeter;
  picture.ContentSize = ToVec2(settings.Size);
  const Point fromCorner = settings.Anchor - settings.Corner;
  // Measured from the lower edge, as y points up there. A box "-100 -300 200 300" with its anchor
  // at 0,0 has it 100 right of and 300 below the upper left corner, which gives 100,0.
  picture.AnchorPoint = ToVec2({fromCorner.X, settings.Size.Y - fromCorner.Y});
  picture.Layers = MergeLayerNames(drawings);
  if (picture.Layers.empty()) file.Fail(file.GetRoot(), "there is nothing drawn in it");

  FramePainter painter(settings, picture);
  for (std::size_t frame = 0; frame < timeline.FrameCount; ++frame) {
    // With several drawings `FrameCount` is their number, so the index stays in range.
    painter.AddFrame(drawings[drawings.size() > 1 ? frame : 0], timeline.GetSeconds(frame));
  }
  for (const auto& [seconds, sound] : settings.Sounds) {
    // Goes to the nearest frame: 0.6 seconds at 24 are 14.4, so frame 14. The range is checked
    // before the cast, as a negative number has no place in `std::size_t`.
    const double frame = std::round(seconds * settings.FramesPerSecond);
    if (frame < 0 || frame >= static_cast<double>(timeline.FrameCount)) {
      file.Fail(file.GetRoot(), "data-sounds: there is no frame at " + std::to_string(seconds) + " seconds");
    }
    picture.Sounds.push_back({static_cast<std::size_t>(frame), sound});
  }
  // Comes last because it merges finished frames. Frame numbers stay the same, so the sounds still
  // fit.
  if (settings.IsFlipBook) MakeFlipBook(picture);
  return picture;
}

PictureFacts ReadFacts(const std::filesystem::path& path, const std::string& part) {
  const Composer composer(path, {part, {}});
  const SvgFile& file = composer.GetResult();
  const Transform toMesh = ReadSettings(file).GetDrawingToMesh();
  PictureFacts facts{composer.GetFiles(), composer.GetColors(), {}};
  for (const pugi::xml_node& element : file.GetElements()) {
    const pugi::xml_attribute id = element.attribute("id");
    if (!id) continue;
    const std::optional<Point> pivot = Composer::FindPivot(file, element);
    // Pivots are measured from the anchor of the whole picture, so an element without one gets
    // 0,0. If an id occurs twice, the first element counts.
    facts.Pivots.emplace(id.value(), pivot ? ToVec2(toMesh.Apply(*pivot)) : Vec2{});
  }
  return facts;
}

}  // namespace Pictures
