#include "engine/storage/content_file.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace Engine {

std::vector<std::string> ReadRecord(const std::filesystem::path& file, Record& record) {
  std::vector<std::string> faults;
  const auto text = ReadText(file);
  const auto json = nlohmann::json::parse(text.value_or(""), nullptr, false);
  if (!text) {
    faults.push_back("is missing");
  } else if (json.is_discarded()) {
    faults.push_back("must be JSON");
  } else {
    try {
      record.Read(json, {});
    } catch (const ContentError& error) {
      faults = error.faults;
    }
  }
  for (std::string& fault : faults) {
    fault = fmt::format("{}: {}", file.filename().string(), fault);
    Log::Error("[Content] {}", fault);
  }
  return faults;
}

std::vector<std::string> ReadContent(std::string_view file, Record& record) {
  return ReadRecord(ContentPath(file), record);
}

}  // namespace Engine
