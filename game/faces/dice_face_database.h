#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/faces/dice_face_data.h"

namespace DiceGame {

// Every face of the game, in the order of content/faces.
class DiceFaceDatabase {
 public:
  // The running game's own; loads what ships at first use.
  static DiceFaceDatabase& Instance();

  // Both replace all definitions, so do it between two runs, never during one. What is wrong comes back, one line a
  // fault with file, entry and key, and is logged; sound entries are loaded all the same.
  std::vector<std::string> LoadShipped();
  // The shipped faces, with these added or in place of those of the same name: {"Lens": {"coinValue": 5}}.
  std::vector<std::string> LoadShippedWith(const nlohmann::json& facesByName);
  // All files of a folder, with faces in place of others as above.
  std::vector<std::string> LoadFolder(const std::filesystem::path& folder, const nlohmann::json& facesByName);
  // Only these: a list of entries as in content/faces. `file` is named in the faults.
  std::vector<std::string> Load(const nlohmann::json& entries, std::string_view file = "");

  // Nothing, and a warning, for an unknown one.
  const DiceFaceData* GetFaceByID(std::string_view id) const;
  // By title or identifier, as links in texts name faces; silently nothing for an unknown one.
  const DiceFaceData* GetFaceByName(std::string_view name) const;
  FaceList GetAllFaces() const;
  FaceList GetAllIllegalFaces() const;
  // With the illegal ones: what a player gets by chance comes from the draws below.
  FaceList GetFacesByRarity(FaceRarity rarity) const;

  // Up to `count` different faces, drawn by the rules' chance.
  using Rarity = std::optional<FaceRarity>;
  FaceList GetRandomFaces(int count, Rarity filterRarity = {}, bool includeIllegal = false) const;
  FaceList GetRandomIllegalFaces(int count, Rarity filterRarity = {}) const;
  // Nothing where there is none.
  const DiceFaceData* GetRandomFace(Rarity filterRarity = {}) const;
  // The chance of each face grows with its rarity's weight; 0 keeps a rarity out.
  FaceList GetWeightedRandomFaces(int count, const std::map<FaceRarity, float>& rarityWeights, Rarity filterRarity = {},
                                  bool includeIllegal = false) const;

 private:
  struct Entry;
  std::vector<std::string> Build(const std::vector<Entry>& entries);

  std::vector<std::unique_ptr<DiceFaceData>> allFaces;
};

}  // namespace DiceGame
