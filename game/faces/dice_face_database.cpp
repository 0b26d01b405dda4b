/*
 * Turns face definitions in JSON into the objects that the game looks up and draws from. The
 * loaders gather entries and hand them to Build, which first creates a face for each entry with a
 * usable identifier and then fills them, collecting faults instead of stopping at them. Lookups
 * walk the faces in load order, and the random picks narrow a list of candidates before they pass
 * it to Draw. The pointers handed out belong to the database and die with the next load.
 */
#include "game/faces/dice_face_database.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/sound/clip.h"
#include "engine/sprites/icons.h"
#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"
#include "game/faces/dice_face_effect.h"

namespace DiceGame {

using Engine::Log::Warning;

struct DiceFaceDatabase::Entry {
  nlohmann::json json;
  std::string file;
  // Players see it. Faces that only a test or a scenario knows may do without a look of their own.
  bool isShipped = false;
};

namespace {

using Faults = std::vector<std::string>;

// Empty where the file is wrong as a whole.
nlohmann::json ReadList(const std::filesystem::path& file, Faults& faults) {
  try {
    nlohmann::json list = Engine::ParseContentOf(file);
    if (!list.is_array()) throw Engine::ContentError("must be a list of faces");
    return list;
  } catch (const Engine::ContentError& error) {
    for (std::string& fault : Engine::Report(file, error.faults)) faults.push_back(std::move(fault));
    return nlohmann::json::array();
  }
}

// A face without an identifier is known by its title. The same words every time, so that records find it again.
std::string IdentifierOf(const nlohmann::json& entry) {
  if (!entry.is_object()) return "";
  // A missing faceID reads as null and so counts like one of the wrong type: the title steps in
  // for both. "Lucky Coin" becomes "Lucky_Coin".
  std::string id = entry.value("faceID", nlohmann::json()).is_string() ? entry["faceID"] : "";
  if (!id.empty() || !entry.value("title", nlohmann::json()).is_string()) return id;
  id = entry["title"];
  std::ranges::replace(id, ' ', '_');
  return id;
}

// The first match in load order wins, which matters for titles, as nothing keeps those unique. An
// empty name matches nothing, or it would find a face without a title.
const DiceFaceData* Find(const std::vector<std::unique_ptr<DiceFaceData>>& faces, std::string_view name,
                         std::string DiceFaceData::*key) {
  for (const auto& face : faces)
    if (!name.empty() && (*face).*key == name) return face.get();
  return nullptr;
}

// What makes an identifier useless; empty for a sound one.
std::string FindFault(const std::string& id, bool isTaken) {
  if (id.empty()) return "faceID: missing";
  if (id.find_first_of("<>\"") != id.npos) return "faceID: must not contain <, > or \"";
  return isTaken ? "faceID: used twice" : "";
}

// Pictures, sounds and particles that a face names and nobody has.
void FindMissing(const DiceFaceData& face, Faults& faults) {
  const auto check = [&](std::string_view key, const std::string& name, auto exists) {
    if (!name.empty() && !exists(name)) faults.push_back(fmt::format("{}: \"{}\" doesn't exist", key, name));
  };
  check("icon", face.icon, Engine::HasIcon);
  check("goldIcon", face.goldIcon, Engine::HasIcon);
  check("chargedIcon", face.chargedIcon, Engine::HasIcon);
  check("goldChargedIcon", face.goldChargedIcon, Engine::HasIcon);
  check("activationSound", face.activationSound, Engine::Clip::Find);
  check("customParticleEffect", face.customParticleEffect,
        [](const std::string& name) { return exists(Engine::AssetPath("particles/" + name + ".json")); });
}

// Players tell faces apart by their pictures: `owners` knows whose each one is.
void CheckLook(const DiceFaceData& face, std::map<std::string, std::string>& owners, Faults& faults) {
  if (face.title.empty()) faults.emplace_back("title: missing");
  // Leaves before the map is touched; otherwise the second face without an icon would be reported
  // as a copy of the first.
  if (face.icon.empty()) return void(faults.emplace_back("icon: missing"));
  const auto [owner, isNew] = owners.emplace(face.icon, face.faceID);
  if (!isNew) faults.push_back(fmt::format("icon: \"{}\" is that of {}", face.icon, owner->second));
}

void Fill(DiceFaceData& face, nlohmann::json json, const Engine::RecordFinder& find, Faults& faults) {
  std::string id = face.faceID;
  // The rule may stand under either key.
  if (const auto rule = json.find("effect"); rule != json.end()) {
    // emplace leaves an existing key alone: where an entry has both, effectData wins and effect is
    // dropped.
    json.emplace("effectData", *rule);
    json.erase("effect");
  }
  try {
    face.Read(json, find);
  } catch (const Engine::ContentError& error) {
    // The face stays in the database with whatever Read left in it, and the checks below still run
    // on it.
    faults = error.faults;
  }
  // Whatever Read made of the identifier, the one that Build checked for duplicates stays, as
  // lookups and other faces go by it.
  face.faceID = id;
  FindMissing(face, faults);
  std::string fault = face.GetEffect() ? face.GetEffect()->FindFault() : "";
  if (!fault.empty()) faults.push_back("effectData: " + fault);
}

// Works like an urn: a candidate that lies in it several times is likelier to come up, but once
// drawn all its copies go, so no face comes twice. If A is drawn first from A, A, B, only B is
// left. Ends early when the urn is empty; a count of 0 or less draws nothing.
FaceList Draw(FaceList candidates, int count) {
  FaceList drawn;
  while (count-- > 0 && !candidates.empty()) {
    int index = Engine::RulesRandom().Range(0, static_cast<int>(candidates.size()));
    drawn.push_back(candidates[index]);
    // Compares with the copy in `drawn`: a reference into candidates could change while erase
    // moves the elements.
    std::erase(candidates, drawn.back());
  }
  return drawn;
}

}  // namespace

DiceFaceDatabase& DiceFaceDatabase::Instance() {
  static DiceFaceDatabase database;
  // A static is initialised once, so this loads at the first call only. Nothing that loading runs
  // may call Instance(), as entering the initialisation again is undefined.
  static const Faults faults = database.LoadShipped();
  return database;
}

std::vector<std::string> DiceFaceDatabase::LoadShipped() { return LoadShippedWith(nlohmann::json::object()); }

std::vector<std::string> DiceFaceDatabase::LoadShippedWith(const nlohmann::json& facesByName) {
  return LoadFolder(Engine::ContentPath("faces"), facesByName);
}

std::vector<std::string> DiceFaceDatabase::LoadFolder(const std::filesystem::path& folder,
                                                      const nlohmann::json& facesByName) {
  std::vector<std::filesystem::path> files;
  std::error_code error;
  for (const auto& file : std::filesystem::directory_iterator(folder, error)) files.push_back(file);
  // The directory's own order is unspecified. Sorting fixes the order of the faces, and with it
  // which of two entries with the same identifier is kept.
  std::ranges::sort(files);

  Faults faults;
  if (files.empty()) faults = Engine::Report(folder, {error ? Engine::WhyUnread(error) : "holds no faces"});
  std::vector<Entry> entries;
  // Shipped entries that facesByName replaces are left out here, or the replacement would fail in
  // Build as used twice. It joins at the end of the list instead, without isShipped, so CheckLook
  // skips it.
  for (const auto& file : files)
    for (auto& json : ReadList(file, faults))
      if (!facesByName.contains(IdentifierOf(json))) entries.push_back({std::move(json), file.filename(), true});
  for (auto [name, json] : facesByName.items()) {
    // The name serves as identifier and title unless the definition brings its own: {"Lens":
    // {"coinValue": 5}} becomes faceID Lens, title Lens, coinValue 5. Nothing is taken over from
    // the shipped Lens. update throws for a definition that isn't an object.
    nlohmann::json entry = {{"faceID", name}, {"title", name}};
    entry.update(json);
    entries.push_back({std::move(entry), "scenario"});
  }
  for (std::string& fault : Build(entries)) faults.push_back(std::move(fault));
  return faults;
}

std::vector<std::string> DiceFaceDatabase::Load(const nlohmann::json& list, std::string_view file) {
  std::vector<Entry> entries;
  for (const auto& json : list) entries.push_back({json, std::string(file)});
  return Build(entries);
}

// All faces exist before the first is filled, so that they may refer to each other in any order.
std::vector<std::string> DiceFaceDatabase::Build(const std::vector<Entry>& entries) {
  allFaces.clear();
  Faults all;
  auto report = [&](const Entry& entry, const std::string& id, const std::string& fault) {
    all.push_back(fmt::format("{}: {}: {}", entry.file, id, fault));
    Engine::Log::Error("[DiceFaceDatabase] {}", all.back());
  };

  // The face pointers hold although allFaces grows, since the vector moves only the unique_ptrs
  // and not the faces.
  std::vector<std::pair<DiceFaceData*, const Entry*>> toFill;
  for (const Entry& entry : entries) {
    std::string id = IdentifierOf(entry.json);
    std::string fault =
        entry.json.is_object() ? FindFault(id, Find(allFaces, id, &DiceFaceData::faceID)) : "must be a face in JSON";
    if (fault.empty()) {
      toFill.emplace_back(allFaces.emplace_back(std::make_unique<DiceFaceData>()).get(), &entry);
      allFaces.back()->faceID = id;
    } else {
      report(entry, id, fault);
    }
  }
  // May answer a face that isn't filled yet, so Read can keep the pointer but not rely on what the
  // face holds.
  auto find = [this](std::string_view id) { return Find(allFaces, id, &DiceFaceData::faceID); };
  std::map<std::string, std::string> pictures;
  for (auto [face, entry] : toFill) {
    Faults faults;
    Fill(*face, entry->json, find, faults);
    if (entry->isShipped) CheckLook(*face, pictures, faults);
    for (const std::string& fault : faults) report(*entry, face->faceID, fault);
  }
  return all;
}

const DiceFaceData* DiceFaceDatabase::GetFaceByID(std::string_view id) const {
  // A title is accepted too, with a warning: "Lucky Coin" finds the face stored as Lucky_Coin. An
  // empty id gives nullptr without a warning.
  const DiceFaceData* face = GetFaceByName(id);
  if (!face && !id.empty()) Warning("Face with ID '{}' not found in database (checked lookup, name, and title).", id);
  if (face && face->faceID != id)
    Warning("Face with ID '{}' not found in lookup, but found by title. Stored faceID: '{}'.", id, face->faceID);
  return face;
}

const DiceFaceData* DiceFaceDatabase::GetFaceByName(std::string_view name) const {
  // The identifiers of all faces come before any title, so a title can't hide another face's
  // identifier.
  const DiceFaceData* face = Find(allFaces, name, &DiceFaceData::faceID);
  return face ? face : Find(allFaces, name, &DiceFaceData::title);
}

FaceList DiceFaceDatabase::GetAllFaces() const {
  FaceList faces;
  for (const auto& face : allFaces) faces.push_back(face.get());
  return faces;
}

FaceList DiceFaceDatabase::GetAllIllegalFaces() const {
  FaceList faces = GetAllFaces();
  std::erase_if(faces, [](const DiceFaceData* face) { return !face->isIllegal; });
  return faces;
}

FaceList DiceFaceDatabase::GetFacesByRarity(FaceRarity rarity) const {
  FaceList faces = GetAllFaces();
  std::erase_if(faces, [&](const DiceFaceData* face) { return face->rarity != rarity; });
  return faces;
}

FaceList DiceFaceDatabase::GetRandomFaces(int count, Rarity filterRarity, bool includeIllegal) const {
  FaceList candidates = filterRarity ? GetFacesByRarity(*filterRarity) : GetAllFaces();
  if (!includeIllegal) std::erase_if(candidates, [](const DiceFaceData* face) { return face->isIllegal; });
  if (candidates.empty()) Warning("No faces available for random selection.");
  return Draw(std::move(candidates), count);
}

const DiceFaceData* DiceFaceDatabase::GetRandomFace(Rarity filterRarity) const {
  const FaceList drawn = GetRandomFaces(1, filterRarity);
  return drawn.empty() ? nullptr : drawn[0];
}

FaceList DiceFaceDatabase::GetRandomIllegalFaces(int count, Rarity filterRarity) const {
  FaceList candidates = GetAllIllegalFaces();
  if (filterRarity) std::erase_if(candidates, [&](const DiceFaceData* face) { return face->rarity != *filterRarity; });
  if (candidates.empty())
    Warning("No illegal faces available for selection (filterRarity: {})", filterRarity ? NameOf(*filterRarity) : "");
  return Draw(std::move(candidates), count);
}

FaceList DiceFaceDatabase::GetWeightedRandomFaces(int count, const std::map<FaceRarity, float>& rarityWeights,
                                                  Rarity filterRarity, bool includeIllegal) const {
  if (rarityWeights.empty()) {
    Warning("No rarity weights provided, falling back to uniform random selection.");
    return GetRandomFaces(count, filterRarity);
  }
  // Each face lies in the urn as often as its rarity's weight says, in tenths, but at least once.
  FaceList urn;
  for (auto [rarity, weight] : rarityWeights) {
    // Has to come before the minimum of one copy below, which would let a weight of 0 in.
    if (weight <= 0 || (filterRarity && rarity != *filterRarity)) continue;
    // A weight of 2.5 gives 25 copies and 0.01 still gives 1. The weight counts per face, not per
    // rarity: two faces at weight 3 fill 60 places, ten faces at weight 1 fill 100.
    int copies = std::max(1, Engine::Round(weight * 10));
    for (const DiceFaceData* face : GetFacesByRarity(rarity))
      if (includeIllegal || !face->isIllegal) urn.insert(urn.end(), copies, face);
  }
  if (urn.empty()) Warning("No faces available for weighted random selection.");
  return Draw(std::move(urn), count);
}

}  // namespace DiceGame
