#pragma once

#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

// A cache: keeps what was made for a key, as long as somebody holds it or has asked for it lately.
template <class Key, class Value, class Hash = std::hash<Key>>
class Recent {
 public:
  // When so many more have been made, those are forgotten that nobody has asked for since the last time.
  explicit Recent(size_t spare) : spare(spare) {}

  // Made when it isn't there.
  template <class Make>
  std::shared_ptr<const Value> Find(const Key& key, const Make& make) {
    auto found = items.find(key);
    if (found == items.end()) {
      auto value = std::make_shared<const Value>(make());
      if (++made > spare) Forget();
      found = items.emplace(key, Item{std::move(value)}).first;
    }
    found->second.lastWanted = generation;
    return found->second.value;
  }

  // What nobody holds and nobody has asked for since the last time. Answers it for whoever frees it.
  std::vector<std::shared_ptr<const Value>> Forget() {
    std::vector<std::shared_ptr<const Value>> forgotten;
    std::erase_if(items, [&](const auto& item) {
      const bool isUnused = item.second.lastWanted < generation && item.second.value.use_count() == 1;
      if (isUnused) forgotten.push_back(item.second.value);
      return isUnused;
    });
    ++generation;
    made = 0;
    return forgotten;
  }

 private:
  struct Item {
    std::shared_ptr<const Value> value;
    unsigned lastWanted = 0;
  };

  std::unordered_map<Key, Item, Hash> items;
  size_t spare;
  size_t made = 0;
  unsigned generation = 0;
};

}  // namespace Engine
