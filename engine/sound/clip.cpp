/*
 * Finds sounds by name and turns their files into 16-bit samples. Find makes one lasting Clip for
 * each name without reading its content; Prepare does that work later, once, through MakeTakes. A
 * recording gives a single take, a recipe as many as it asks for.
 */
#include "engine/sound/clip.h"

#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/sound/recipe.h"
#include "engine/sound/recording.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

std::filesystem::path FileOf(std::string_view name) {
  const std::string file = (AssetPath("sounds") / name).string();
  std::error_code error;
  // A recording goes before a recipe of the same name. Without either, the .json path is what the
  // log names.
  return std::filesystem::exists(file + ".ogg", error) ? file + ".ogg" : file + ".json";
}

Clip::Samples ToDevice(const std::vector<float>& samples) {
  Clip::Samples converted(samples.size());
  // Expects samples from -1 to 1, as more wouldn't fit into 16 bits: 0.5 becomes 16384, -1 becomes
  // -32767.
  std::ranges::transform(samples, converted.begin(),
                         [](float sample) { return static_cast<int16_t>(std::lround(sample * 32767)); });
  return converted;
}

}  // namespace

const Clip* Clip::Find(std::string_view name) {
  // Never destroyed: a device may play on while the program ends.
  static auto& clips = *new std::map<std::string, std::unique_ptr<Clip>, std::less<>>;
  static std::mutex access;
  const std::scoped_lock lock(access);
  if (const auto found = clips.find(name); found != clips.end()) return found->second.get();
  if (name.empty()) return nullptr;
  std::error_code unreadable;
  // A failed check is not a missing file: the clip is made all the same, and MakeTakes tells of
  // the trouble when it reads. Missing names aren't kept, so each request looks again.
  if (!std::filesystem::exists(FileOf(name), unreadable) && !unreadable) {
    Log::Error("[Sound] There is no sound \"{}\": {} is missing.", name, FileOf(name).string());
    return nullptr;
  }
  return clips.emplace(name, std::make_unique<Clip>(std::string(name))).first->second.get();
}

std::vector<std::string> Clip::Names() {
  std::vector<std::string> names;
  std::error_code error;
  // What can't be read is told once it should be heard.
  const auto options = std::filesystem::directory_options::skip_permission_denied;
  for (const auto& file : std::filesystem::recursive_directory_iterator(AssetPath("sounds"), options, error))
    if (const auto kind = file.path().extension(); kind == ".json" || kind == ".ogg")
      names.push_back(file.path().lexically_relative(AssetPath("sounds")).replace_extension().generic_string());
  // Directories are listed in no particular order.
  std::ranges::sort(names);
  return names;
}

std::vector<Clip::Samples> Clip::MakeTakes() const {
  std::vector<Samples> takes;
  const std::filesystem::path file = FileOf(name);
  try {
    if (file.extension() == ".ogg") return {ReadRecording(file)};
    const Recipe recipe = ParseRecipe(DemandText(file));
    for (int take = 0; take < recipe.takes; ++take) takes.push_back(ToDevice(Render(recipe, take)));
  } catch (const std::runtime_error& error) {
    Log::Warning("[Sound] {} stays silent: {}", file.string(), error.what());
  }
  return takes;
}

void Clip::Prepare() const {
  std::call_once(preparation, [this] {
    // Others who call meanwhile wait until this is done. The flag is set last, so whoever sees it
    // finds the takes complete; a broken file counts as ready too and isn't read again.
    takes = MakeTakes();
    isReady = true;
  });
}

}  // namespace Engine
