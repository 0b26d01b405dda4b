#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/record.h"

namespace Engine {

// Fills a record from a file that holds just this one. What is wrong comes back, one line a fault with file and key,
// and is logged; everything else is read all the same.
std::vector<std::string> ReadRecord(const std::filesystem::path& file, Record& record);
// The same from a file of content/.
std::vector<std::string> ReadContent(std::string_view file, Record& record);

// For what is read once: static const auto tutorials = LoadContent<Tutorials>("tutorials.json");
template <class T>
T LoadContent(std::string_view file) {
  T loaded;
  ReadContent(file, loaded);
  return loaded;
}

}  // namespace Engine
