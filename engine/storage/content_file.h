#pragma once

#include <fmt/format.h>

#include <filesystem>
#include <nlohmann/json_fwd.hpp>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/paths.h"
#include "engine/storage/record.h"

namespace Engine {

// One line a fault, each of which names the entry and the key.
using ContentFaults = std::vector<std::string>;

// Throws a ContentError that names the line at which it stops to be JSON.
nlohmann::json ParseContent(const std::string& text);

// The same for a file. Throws a ContentError, too, where it can't be read, and tells the player what he can do.
nlohmann::json ParseContentOf(const std::filesystem::path& file);

// Fills a record from a file that holds just this one. What is wrong comes back, with the file's name, and is logged;
// everything else is read all the same.
ContentFaults ReadRecord(const std::filesystem::path& file, Record& record);

// Puts the file's name before each fault, and logs it.
ContentFaults Report(const std::filesystem::path& file, ContentFaults faults);

// The same from a file of content/. Then the record's own Validate() tells, where there is one, what is wrong with it
// as a whole.
template <class T>
ContentFaults ReadContent(std::string_view file, T& record) {
  ContentFaults faults = ReadRecord(ContentPath(file), record);
  if constexpr (requires { record.Validate(); })
    for (std::string& fault : Report(file, record.Validate())) faults.push_back(std::move(fault));
  return faults;
}

// For what is read once: static const auto tutorials = LoadContent<Tutorials>("tutorials.json");
template <class T>
T LoadContent(std::string_view file) {
  T loaded;
  ReadContent(file, loaded);
  return loaded;
}

// How a fault names an entry of a list.
std::string EntryName(const std::string& identifier, size_t index);

// Each entry of a list needs an identifier, and one of its own.
template <class Entry>
ContentFaults CheckIdentifiers(const std::vector<Entry>& entries, std::string Entry::*identifier,
                               std::string_view key) {
  ContentFaults faults;
  std::set<std::string> taken;
  for (size_t index = 0; index < entries.size(); ++index) {
    const std::string& id = entries[index].*identifier;
    const bool isNew = taken.insert(id).second;
    if (id.empty() || !isNew)
      faults.push_back(fmt::format("{}: {}: {}", EntryName(id, index), key, id.empty() ? "missing" : "used twice"));
  }
  return faults;
}

}  // namespace Engine
