#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/attempt.h"
#include "engine/objects/ref.h"

namespace Engine {

// Names one subscription, to end it alone.
using Subscription = std::uint64_t;

// Calls every handler that was subscribed at the moment of raising, in the order of subscription, before Raise
// returns. A handler may subscribe, unsubscribe and raise again. A subscription ends with its owner.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  template <class Owner, class Function>
  Subscription Subscribe(Owner* owner, Function function) {
    if constexpr (std::is_member_function_pointer_v<Function>)
      return Add(owner, [owner, function](Args... args) { (owner->*function)(args...); });
    else
      return Add(owner, Handler(std::move(function)));
  }

  // Ends all subscriptions of this owner; does nothing where there is none.
  void Unsubscribe(const Living* owner) {
    Change([owner](const Entry& entry) { return entry.owner == owner; });
  }
  void Unsubscribe(Subscription subscription) {
    Change([subscription](const Entry& entry) { return entry.id == subscription; });
  }

  void Raise(Args... args) const {
    std::shared_ptr<const Entries> snapshot = entries;
    if (!snapshot) return;
    for (const Entry& entry : *snapshot)
      if (*entry.life) Attempt("Event", "A handler", [&] { entry.handler(args...); });
  }

  bool HasHandlers() const {
    return entries && std::ranges::any_of(*entries, [](const Entry& entry) { return *entry.life; });
  }

 private:
  struct Entry {
    Subscription id;
    const Living* owner;
    std::shared_ptr<const bool> life;
    Handler handler;
  };
  using Entries = std::vector<Entry>;

  Subscription Add(const Living* owner, Handler handler) {
    Change([](const Entry&) { return false; });
    entries->push_back({++lastId, owner, owner->Life(), std::move(handler)});
    return lastId;
  }

  // A running Raise keeps the old list, so every change makes a new one; entries of the dead go along.
  template <class Predicate>
  void Change(Predicate isRemoved) {
    auto changed = std::make_shared<Entries>();
    if (entries)
      for (const Entry& entry : *entries)
        if (*entry.life && !isRemoved(entry)) changed->push_back(entry);
    entries = std::move(changed);
  }

  std::shared_ptr<Entries> entries;
  Subscription lastId = 0;
};

}  // namespace Engine
