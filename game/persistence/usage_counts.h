#pragma once

#include <algorithm>

#include "engine/storage/saved_record.h"

// Lists of the player's records in which each entry has an identifier of its own. They keep the order in which the
// identifiers came.
namespace DiceGame {

using Count = std::int64_t;

struct FaceUsageCountEntry : Engine::SavedRecord {
  std::string faceID = Keep(&faceID, "faceID");
  Count count = Keep(&count, "count");
  std::string& Key() { return faceID; }
};
using FaceUsageCounts = std::vector<FaceUsageCountEntry>;

struct EffectUsageCountEntry : Engine::SavedRecord {
  std::string effectID = Keep(&effectID, "effectID");
  Count count = Keep(&count, "count");
  std::string& Key() { return effectID; }
};

struct DiceFaceUsageCountsEntry : Engine::SavedRecord {
  std::string profileID = Keep(&profileID, "profileID");
  FaceUsageCounts faceUsageCounts = Keep(&faceUsageCounts, "faceUsageCounts");
  std::string& Key() { return profileID; }
};

// The entry with this identifier, made at first use.
template <class Entry>
Entry& EntryOf(std::vector<Entry>& entries, std::string_view id) {
  for (Entry& entry : entries)
    if (entry.Key() == id) return entry;
  entries.emplace_back().Key() = id;
  return entries.back();
}

// As a file should have them: the later one of two entries with the same identifier holds, and none is without.
template <class Entry>
void Tidy(std::vector<Entry>& entries) {
  std::vector<Entry> read;
  read.swap(entries);
  for (Entry& entry : read)
    if (!entry.Key().empty()) EntryOf(entries, entry.Key()) = entry;
}

// The most used faces, most used first; equal ones as they came.
FaceUsageCounts GetMostUsedFaces(FaceUsageCounts counts, size_t most);

}  // namespace DiceGame
