/*
 * Makes engine assets out of one source file at a time and keeps each result as a zip in the
 * results folder. Convert asks GetKey for a hash over the code and the source files, and compares
 * it with the one inside the kept archive. If they agree, that archive is used again. Otherwise
 * ConvertPicture, ConvertSound or ConvertText fills a new one, which is saved with its hash. A
 * picture becomes several assets that share one set of meshes, in which a mesh is named by its
 * index, such as "#3".
 */
#include "tools/contentbuilder/AssetConverter.h"

#include <algorithm>

#include "engine/device/Files.h"
#include "engine/drawing/MeshFormat.h"
#include "engine/drawing/MeshSet.h"
#include "tools/contentbuilder/ContentError.h"
#include "tools/contentbuilder/Hash.h"
#include "tools/pictures/PictureReader.h"
#include "tools/sounds/Build.h"
#include "tools/sounds/Flaws.h"
#include "tools/sounds/Vorbis.h"

namespace Content {
namespace {

namespace fs = std::filesystem;
using Engine::AssetArchive;
using Engine::AssetRecord;
using Engine::Json;

// The entry of a kept archive that holds its key. Convert takes it out again before it returns an
// archive, so callers see only the assets and their data.
constexpr char KeyFile[] = "key";

std::string ReadFile(const fs::path& file) {
  std::string error;
  std::optional<std::string> text = Engine::Files::Read(file.string(), &error);
  if (!text) throw ContentError(file.string(), 0, error);
  // Without the move this would copy the text, since *text is a part of the optional and not a
  // local variable.
  return std::move(*text);
}

// Positions and colors keep the order of the picture's mesh, because the indices count on it. The
// picture is flat, so the third coordinate is 0.
AssetArchive::Bytes PackMesh(const Pictures::Mesh& mesh) {
  std::vector<Engine::Vector3> positions;
  std::vector<Engine::Color32> colors;
  for (Pictures::Vec2 position : mesh.Positions) positions.push_back({position.X, position.Y, 0});
  for (Pictures::Color color : mesh.Colors) colors.push_back({color.R, color.G, color.B, color.A});
  return Engine::MeshFormat::Write(positions, colors, {}, mesh.Indices);
}

// The picture's meshes, and after them its first frame as one mesh.
AssetArchive::Bytes PackMeshSet(const Pictures::Picture& picture) {
  // A piece names its shape by the index in picture.Shapes, so the shapes are packed in just that
  // order and none may be left out.
  std::vector<AssetArchive::Bytes> shapes;
  for (const Pictures::Mesh& shape : picture.Shapes) shapes.push_back(PackMesh(shape));
  std::vector<std::vector<Engine::MeshSet::StoredPiece>> meshes;
  auto add = [&](const Pictures::Pieces& pieces) {
    meshes.emplace_back();
    for (const Pictures::Piece& piece : pieces)
      meshes.back().push_back({static_cast<uint32_t>(piece.Shape), piece.Placement, piece.Opacity});
  };
  // The order gives the meshes their names: mesh 0 is "#0", and the merged frame comes after the
  // last one. ConvertPicture relies on this for the field Original.
  std::ranges::for_each(picture.Meshes, add);
  add(Pictures::MergeLayers(picture));
  return Engine::MeshSet::Write(shapes, meshes);
}

// The resource name stays empty, since the builder sets it when it copies the asset into a bundle.
// Data file and document are left to the caller.
AssetRecord MakeRecord(const ContentFile& file, std::string type) {
  return {file.Identifier, file.Path, file.Name, std::move(type), {}, {}, {}, {}};
}

Json MakeVector(Pictures::Vec2 vector) { return Json::Array{vector.X, vector.Y}; }

// As a part of the picture's set of meshes.
std::string NameMesh(const Pictures::Picture& picture, size_t frame, size_t layer) {
  // Frames that show the same mesh get the same name, so the mesh is stored only once.
  return "#" + std::to_string(picture.Frames[frame][layer]);
}

// The list is empty for a frame without sounds, and both callers then leave the member out.
Json ListSounds(const Pictures::Picture& picture, size_t frame) {
  Json clips = Json::MakeArray();
  for (const Pictures::Sound& sound : picture.Sounds)
    if (sound.Frame == frame) clips.Append(sound.File);
  return clips;
}

// The fields of a KippoEngine.MeshAnimationAsset. It measures its sheet in metres, and the anchor as a part
// of it.
Json DescribeFlipBook(const Pictures::Picture& picture) {
  // With a content of 200 by 100 pixels, the anchor at (50, 100) and 100 pixels per metre, the
  // anchor becomes (0.25, 1) and the size (2, 1). Neither side may be 0, as the anchor is divided
  // by both.
  const Pictures::Vec2 size = picture.ContentSize, anchor = picture.AnchorPoint;
  const auto pixelsPerMeter = static_cast<float>(picture.PixelsPerMeter);
  Json sheet;
  sheet.AddMember("AnchorPoint", MakeVector({anchor.X / size.X, anchor.Y / size.Y}));
  sheet.AddMember("ContentSize", MakeVector({size.X / pixelsPerMeter, size.Y / pixelsPerMeter}));

  Json meshes = Json::MakeArray(), bindings = Json::MakeArray();
  for (size_t frame = 0; frame < picture.Frames.size(); ++frame) {
    // Each frame is a copy of the sheet with its own mesh added. Only layer 0 is taken, so each
    // frame needs at least one layer.
    meshes.Append(sheet);
    meshes.Elements().back().AddMember("Mesh", NameMesh(picture, frame, 0));
    if (Json clips = ListSounds(picture, frame); clips.Size() > 0)
      bindings.Append(Json::Members{{"AudioClips", clips}, {"Frame", static_cast<int>(frame)}});
  }
  Json fields = sheet;
  fields.AddMember("Audio", Json::Members{{"BindingList", bindings}});
  // The cast keeps the fraction: 12 frames at 24 per second last 0.5 seconds, where whole numbers
  // would give 0.
  fields.AddMember("Duration", static_cast<double>(picture.Frames.size()) / picture.FramesPerSecond);
  fields.AddMember("Meshes", std::move(meshes));
  return fields;
}

}  // namespace

// Hashes the code once, for GetKey to put into the key of each file. Any change in these folders,
// even to a comment, makes all kept results stale. The content folder is held by reference, so it
// must outlive the converter.
AssetConverter::AssetConverter(const ContentFolder& folder, const fs::path& results,
                               const std::vector<fs::path>& code)
    : m_Folder(folder), m_Results(results) {
  std::vector<fs::path> files;
  for (const fs::path& one : code)
    for (const auto& entry : fs::recursive_directory_iterator(one))
      if (entry.is_regular_file()) files.push_back(entry.path());
  // A folder is walked in no fixed order. Unsorted, the same code could give another key, and
  // everything would be converted again.
  std::ranges::sort(files);
  for (const fs::path& file : files) m_CodeKey += Hash(ReadFile(file));
  m_CodeKey = Hash(m_CodeKey);
}

// Path and identifier belong to the key because they are written into the records: a file that
// moves is converted again, though its bytes are the same.
std::string AssetConverter::GetKey(const ContentFile& file) const {
  std::string key = m_CodeKey + file.Path + file.Identifier;
  std::vector<fs::path> parts{file.File};
  // A picture can consist of several files. Its facts list them, so that a change in one of them
  // counts as well.
  if (file.Kind == FileKind::Picture) parts = Pictures::ReadFacts(file.File).Files;
  for (const fs::path& part : parts) key += Hash(ReadFile(part));
  return Hash(key);
}

std::shared_ptr<const AssetArchive> AssetConverter::Convert(const ContentFile& file) const {
  std::string key = GetKey(file);
  // The path keeps its extension, so two files that differ only in that do not share a result.
  fs::path result = m_Results / (file.Path + ".zip");
  std::string error;
  // It is no error if this fails, as there is no archive yet on the first run. A stale one is
  // replaced when the new one is saved to the same path.
  if (std::shared_ptr<AssetArchive> known = AssetArchive::Open(result.string(), error)) {
    if (std::ranges::equal(known->ReadFile(KeyFile), key)) {
      known->RemoveFile(KeyFile);
      return known;
    }
  }
  auto archive = std::make_shared<AssetArchive>();
  if (file.Kind == FileKind::Picture)
    ConvertPicture(file, *archive);
  else if (file.Kind == FileKind::Sound)
    ConvertSound(file, *archive);
  else
    ConvertText(file, *archive);
  // This is reached only when the conversion has worked. After an exception nothing is saved, and
  // the next build tries the file again.
  archive->AddFile(KeyFile, key);
  fs::create_directories(result.parent_path());
  if (error = archive->Save(result.string()); !error.empty()) throw std::runtime_error(error);
  archive->RemoveFile(KeyFile);
  return archive;
}

void AssetConverter::ConvertPicture(const ContentFile& file, AssetArchive& archive) const {
  Pictures::Picture picture = Pictures::ReadPicture(file.File, file.Variant);
  // The file's own identifier goes to the Engine.Mesh below. The other assets get theirs from a
  // hash with a suffix, which stays the same from build to build. With another suffix, whatever
  // refers to such an asset would no longer find it.
  std::string setIdentifier = Hash(file.Identifier + "#meshes");
  AssetArchive::Bytes meshes = PackMeshSet(picture);

  // Both lists hold the same names, once by frame and once by layer. For 2 frames and 3 layers,
  // frames has 2 entries with 3 names each, and layers has 3 entries with 2.
  Json frames = Json::MakeArray(), layers = Json::MakeArray();
  for (size_t frame = 0; frame < picture.Frames.size(); ++frame) {
    Json& shown = frames.Append(Json::MakeObject()).AddMember("Meshes", Json::MakeArray());
    for (size_t layer = 0; layer < picture.Layers.size(); ++layer)
      shown.Append(NameMesh(picture, frame, layer));
    // The variable shown is the frame's list of meshes and not the frame itself, which is
    // therefore fetched as the last element.
    if (Json clips = ListSounds(picture, frame); clips.Size() > 0)
      frames.Elements().back().AddMember("AudioClips", std::move(clips));
  }
  for (size_t layer = 0; layer < picture.Layers.size(); ++layer) {
    Json& shown = layers.Append(Json::MakeObject()).AddMember("Meshes", Json::MakeArray());
    for (size_t frame = 0; frame < picture.Frames.size(); ++frame)
      shown.Append(NameMesh(picture, frame, layer));
  }
  Json fields;
  fields.AddMember("AnchorPoint", MakeVector(picture.AnchorPoint));
  fields.AddMember("ContentSize", MakeVector(picture.ContentSize));
  fields.AddMember("Frames", std::move(frames));
  fields.AddMember("FramesPerSecond", picture.FramesPerSecond);
  fields.AddMember("Layers", std::move(layers));
  fields.AddMember("PixelsPerMeter", picture.PixelsPerMeter);
  // The hash has to be taken here, before the meshes are moved into the archive.
  fields.AddMember("Version", file.Name + "_" + Hash(file.Identifier + Hash(meshes)));

  // Each of these assets names the mesh set as its Parts, to which the "#" names in its fields
  // belong.
  auto add = [&](const char* type, std::string identifier, Json values) {
    AssetRecord record = MakeRecord(file, type);
    record.Identifier = std::move(identifier);
    record.Document.AddMember("Sources", Json::Array{file.Path});
    record.Document.AddMember("Type", type);
    record.Document.AddMember("Parts", setIdentifier);
    record.Document.AddMember("Fields", std::move(values));
    archive.AddAsset(std::move(record));
  };
  // The first frame, for a plain mesh renderer.
  add("Engine.Mesh", file.Identifier,
      Json::Members{{"Original", "#" + std::to_string(picture.Meshes.size())}});
  add("KippoMesh.MeshAnimation", Hash(file.Identifier + "#animation"), std::move(fields));
  if (picture.IsFlipBook)
    add("KippoEngine.MeshAnimationAsset", Hash(file.Identifier + "#flip-book"), DescribeFlipBook(picture));

  AssetRecord set = MakeRecord(file, "Engine.MeshSet");
  // This must be the identifier that the other assets carry in Parts.
  set.Identifier = setIdentifier;
  set.DataFile = file.Path + ".meshes";
  archive.AddFile(set.DataFile, std::move(meshes));
  archive.AddAsset(std::move(set));
}

void AssetConverter::ConvertSound(const ContentFile& file, AssetArchive& archive) const {
  const Sounds::Clip clip = Sounds::Build(file.File);
  // Comes before the encoding, so a clip with a flaw is neither encoded nor kept.
  if (std::string flaw = Sounds::FindFlaw(clip, file.File.stem().string()); !flaw.empty())
    throw ContentError(file.Path, 0, flaw);
  std::string bytes = Sounds::EncodeVorbis(clip);
  AssetRecord record = MakeRecord(file, "Engine.AudioClip");
  record.DataFile = file.Path + ".ogg";
  archive.AddFile(record.DataFile, bytes);
  archive.AddAsset(std::move(record));
}

void AssetConverter::ConvertText(const ContentFile& file, AssetArchive& archive) const {
  std::string text = ReadFile(file.File), error;
  // The comma runs the parser just for its error and drops the result. The text is stored as it
  // was read, and files with another extension are not parsed.
  if (file.File.extension() == ".json" && (Json::Parse(text, &error), !error.empty()))
    throw ContentError(file.Path, 0, error);
  AssetRecord record = MakeRecord(file, "Engine.TextAsset");
  record.DataFile = file.Path;
  archive.AddFile(record.DataFile, text);
  archive.AddAsset(std::move(record));
}

}  // namespace Content
