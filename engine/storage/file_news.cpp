#include "engine/storage/file_news.h"

#include <mutex>
#include <set>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"

namespace Engine {

namespace {

std::mutex mutex;
std::vector<FileNews> untold;
std::set<std::string> advised;

bool HaveSameText(const std::filesystem::path& one, const std::filesystem::path& other) {
  const auto text = ReadText(one);
  return text && text == ReadText(other);
}

}  // namespace

void TellPlayer(FileNews news, const std::filesystem::path& file) {
  Log::Warning("[{}] {} ({})", news.title, news.text, file.string());
  const std::scoped_lock lock(mutex);
  untold.push_back(std::move(news));
}

void AdvisePlayer(FileNews advice, const std::filesystem::path& file) {
  std::unique_lock lock(mutex);
  const bool isNew = advised.insert(advice.text).second;
  lock.unlock();
  if (isNew) TellPlayer(std::move(advice), file);
}

void WithdrawAdvice(const std::string& text) {
  const std::scoped_lock lock(mutex);
  advised.erase(text);
}

std::vector<FileNews> TakeFileNews() {
  const std::scoped_lock lock(mutex);
  return std::exchange(untold, {});
}

std::string PutBack(const std::filesystem::path& file) {
  return fmt::format("If you have a copy of {}, put it into {}.", file.filename().string(),
                     file.parent_path().string());
}

std::filesystem::path KeepAside(const std::filesystem::path& file) {
  std::error_code error;
  const std::string name = file.string() + ".unreadable";
  std::filesystem::path aside = name;
  for (int number = 2; std::filesystem::exists(aside, error); ++number) {
    if (HaveSameText(file, aside)) return aside;
    aside = name + std::to_string(number);
  }
  // A second name first: whoever is cut off here finds the damage again, and not an empty place. Some disks know no
  // such names, and a full one takes no copy.
  std::filesystem::create_hard_link(file, aside, error);
  if (error) std::filesystem::copy_file(file, aside, error);
  if (error) std::filesystem::rename(file, aside, error);
  return error ? std::filesystem::path() : aside;
}

}  // namespace Engine
