#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/attempt.h"
#include "engine/objects/component.h"

namespace Engine {

// Names one subscription, to end it alone.
using Subscription = std::uint64_t;

// Calls every handler that was subscribed at the moment of raising, in the order of subscription, before Raise
// returns. A handler may subscribe, unsubscribe and raise again. A subscription ends by itself: with its owner, or when
// the component that asked for it is deactivated.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  template <class Owner, class Function>
  Subscription Subscribe(Owner* owner, Function function) {
    return Add(owner, nullptr, HandlerOf(owner, std::move(function)));
  }
  // For Activated: there is nothing to undo in Deactivated.
  template <class Owner, class Function>
  Subscription SubscribeWhileActive(Owner* component, Function function) {
    return Add(component, component, HandlerOf(component, std::move(function)));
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
      if (entry.IsValid()) Attempt("Event", "A handler", [&] { entry.handler(args...); });
  }

  bool HasHandlers() const { return entries && std::ranges::any_of(*entries, &Entry::IsValid); }

 private:
  struct Entry {
    Subscription id;
    const Living* owner;
    std::shared_ptr<const bool> life;
    // Set when the subscription holds only until this is deactivated for the next time.
    const Component* component;
    unsigned deactivations;
    Handler handler;

    bool IsValid() const { return *life && (!component || component->DeactivationCount() == deactivations); }
  };
  using Entries = std::vector<Entry>;

  template <class Owner, class Function>
  static Handler HandlerOf(Owner* owner, Function function) {
    if constexpr (std::is_member_function_pointer_v<Function>)
      return [owner, function](Args... args) { (owner->*function)(args...); };
    else
      return Handler(std::move(function));
  }

  Subscription Add(const Living* owner, const Component* component, Handler handler) {
    Change([](const Entry&) { return false; });
    const unsigned deactivations = component ? component->DeactivationCount() : 0;
    entries->push_back({++lastId, owner, owner->Life(), component, deactivations, std::move(handler)});
    return lastId;
  }

  // A running Raise keeps the old list, so every change makes a new one; what has ended by itself goes along.
  template <class Predicate>
  void Change(Predicate isRemoved) {
    auto changed = std::make_shared<Entries>();
    if (entries)
      for (const Entry& entry : *entries)
        if (entry.IsValid() && !isRemoved(entry)) changed->push_back(entry);
    entries = std::move(changed);
  }

  std::shared_ptr<Entries> entries;
  Subscription lastId = 0;
};

}  // namespace Engine
