/*
 * Judges a name by sending it to a web service and comparing the text that comes back with the
 * name. CheckName answers at once when no address is set or the cache knows the name; otherwise
 * the web callback answers later and stores the verdict through Remember.
 */
#include "game/services/online/profanity_filter_service.h"

#include <glib.h>

#include "engine/storage/parse_json.h"
#include "engine/text/plain.h"
#include "engine/web/web.h"
#include "game/services/online/online_settings.h"
#include "game/services/online/service_answer.h"

namespace DiceGame {

namespace {

constexpr double TimeLimit = 5;

std::string SmallLetters(std::string_view text) {
  const std::string_view stripped = Engine::Stripped(text);
  // GLib allocates the small copy, so g_free must release it once the string has been copied.
  const std::unique_ptr<char, decltype(&g_free)> small(g_utf8_strdown(stripped.data(), stripped.size()), &g_free);
  return small.get();
}

}  // namespace

void ProfanityFilterService::CheckName(const std::string& name, std::function<void(bool isClean)> onComplete) {
  const std::string& address = OnlineSettings::Instance().nameCheckAddress;
  if (address.empty()) return onComplete(true);
  if (const auto known = cache.find(SmallLetters(name)); known != cache.end()) return onComplete(known->second);
  const auto take = [this, name, onComplete = std::move(onComplete)](const Engine::WebAnswer& answer) {
    const auto json = Engine::ParseJson<Answer::Json>(answer.body);
    // An unchanged text means that nothing was masked. Both sides are made small and stripped
    // first, so capitals and outer spaces make no difference.
    if (answer.error.empty() && json.is_object())
      return onComplete(Remember(name, SmallLetters(Answer::TextIn(json, "result")) == SmallLetters(name)));
    Engine::Log::Warning("[ProfanityFilterService] API request failed: {} - Allowing name change",
                         answer.error.empty() ? "the answer isn't JSON" : answer.error);
    // An answer that makes no sense may make some the next time.
    onComplete(answer.error.empty() || Remember(name, true));
  };
  Engine::Web::Current().Send(this, {.address = address + "?text=" + Engine::InAddress(name), .timeLimit = TimeLimit},
                              take);
}

bool ProfanityFilterService::Remember(const std::string& name, bool isClean) {
  // Emptied as a whole when full: the 101st verdict starts a new cache.
  if (cache.size() >= MAX_CACHE_SIZE) ClearCache();
  return cache[SmallLetters(name)] = isClean;
}

}  // namespace DiceGame
