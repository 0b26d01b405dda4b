#include "engine/storage/content_file.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/file_news.h"
#include "engine/storage/ownership.h"
#include "engine/storage/parse_json.h"
#include "engine/storage/text_file.h"

namespace Engine {

nlohmann::json ParseContent(const std::string& text) {
  try {
    auto parsed = ParseJson<nlohmann::json>(text, {}, true);
    if (!parsed.is_discarded()) return parsed;
    throw ContentError("too many lists and objects within each other");
  } catch (const nlohmann::json::exception& error) {
    // Behind the parser's own name for it.
    const std::string_view fault = error.what();
    const size_t line = fault.find("line ");
    throw ContentError(std::string(fault.substr(line == fault.npos ? fault.find("] ") + 2 : line)));
  }
}

nlohmann::json ParseContentOf(const std::filesystem::path& file) {
  std::error_code error;
  if (const auto text = ReadText(file, error)) return ParseContent(*text);
  if (const std::string remedy = HowToRead(ContentPath("")); !remedy.empty())
    AdvisePlayer({"Game files", "A part of the game can't be read. " + remedy}, file);
  throw ContentError(WhyUnread(error));
}

ContentFaults ReadRecord(const std::filesystem::path& file, Record& record) {
  try {
    record.Read(ParseContentOf(file), {});
    return {};
  } catch (const ContentError& error) {
    return Report(file, error.faults);
  }
}

ContentFaults Report(const std::filesystem::path& file, ContentFaults faults) {
  for (std::string& fault : faults) {
    fault = fmt::format("{}: {}", file.filename().string(), fault);
    Log::Error("[Content] {}", fault);
  }
  return faults;
}

std::string EntryName(const std::string& identifier, size_t index) {
  return identifier.empty() ? fmt::format("entry {}", index + 1) : identifier;
}

}  // namespace Engine
