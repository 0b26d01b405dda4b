#pragma once

#include <functional>
#include <future>
#include <optional>
#include <string>

#include "engine/base/threads.h"
#include "engine/storage/kept_file.h"
#include "engine/storage/paths.h"
#include "engine/storage/saved_record.h"

namespace DiceGame {

// One document of the player's records: read once, then kept in memory. Every change is made twice, at once in memory
// and soon afterwards to what stands in the file, where another running copy of the game may have gone on: so no copy
// takes anything from another. The disk is waited for beside the game, never by it.
template <class Record>
class SavedDocument {
 public:
  // Depends on nothing but the record.
  using Change = std::function<void(Record&)>;

  // The title is for the player: "Statistics".
  SavedDocument(const std::string& title, const std::string& name)
      : file(title, Engine::UserFolder() / name, &MakesSense), record(Parse(file.Read(), Record())), inFile(record) {
    // Each save tries again to read it.
    if (!file.IsKnown()) Update([](Record&) {});
  }

  const Record& Get() const { return record; }

  void Update(Change change) {
    change(record);
    changes.push_back(std::move(change));
  }

  // Begins to write what has changed, unless that is going on already. To be called once in a while.
  void Save() {
    if (writing.valid() && writing.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Take(writing.get());
    if (writing.valid() || changes.empty()) return;
    sent = std::exchange(changes, {});
    const bool isWriting =
        Engine::FindsThread([this] { writing = std::async(std::launch::async, [this] { return Write(); }); });
    if (!isWriting) changes.swap(sent);
  }

  // Everything is on the disk when this returns, if the disk takes it at all.
  void SaveAndWait() {
    if (writing.valid()) Take(writing.get());
    if (changes.empty()) return;
    sent = std::exchange(changes, {});
    Take(Write());
  }

 private:
  static bool MakesSense(const Engine::SavedRecord::Json& json) { return Record().Read(json); }

  // What the file doesn't tell stays as it is known.
  static Record Parse(const Engine::SavedRecord::Json& json, Record known) {
    if (json.empty()) return known;
    known.Read(json);
    if constexpr (requires { known.Validate(); }) known.Validate();
    return known;
  }

  // May run beside the game, which leaves `sent` and `inFile` alone meanwhile.
  std::optional<Record> Write() const {
    Record next;
    const bool isWritten = file.Change([&](Engine::SavedRecord::Json& json) {
      next = Parse(json, inFile);
      if constexpr (requires { next.KeepOwn(inFile); }) next.KeepOwn(inFile);
      for (const Change& change : sent) change(next);
      // What a newer version of the game has added stays beside it.
      next.Write(json);
    });
    return isWritten ? std::optional(std::move(next)) : std::nullopt;
  }

  void Take(std::optional<Record> written) {
    if (written) {
      inFile = record = std::move(*written);
      for (const Change& change : changes) change(record);
    } else {
      changes.insert(changes.begin(), sent.begin(), sent.end());
    }
  }

  Engine::KeptFile file;
  Record record;
  // What the file held last, as far as this copy of the game knows.
  Record inFile;
  std::vector<Change> changes;
  std::vector<Change> sent;
  std::future<std::optional<Record>> writing;
};

}  // namespace DiceGame
