#pragma once

#include <memory>
#include <type_traits>

namespace Engine {

// Base of everything that others may remember through a Ref or subscribe to events with.
class Living {
 public:
  Living() = default;
  Living(const Living&) : Living() {}
  Living& operator=(const Living&) { return *this; }
  virtual ~Living() { EndLife(); }

  bool IsAlive() const { return *life; }
  // True as long as this lives; survives it.
  std::shared_ptr<const bool> Life() const { return life; }

 protected:
  // From here on every Ref reads as empty and every subscription has ended, though the memory may stay a while.
  void EndLife() { *life = false; }

 private:
  std::shared_ptr<bool> life = std::make_shared<bool>(true);
};

// A weak pointer, the way to remember an object or component: reads as empty once the thing is destroyed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* thing) : pointer(thing) {
    if (thing) life = static_cast<const Living*>(thing)->Life();
  }
  template <class Derived>
  requires(std::is_convertible_v<Derived*, T*> && !std::is_same_v<Derived, T>) Ref(const Ref<Derived>& other)
      : Ref(static_cast<T*>(other.Get())) {}

  T* Get() const { return pointer && *life ? pointer : nullptr; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  explicit operator bool() const { return Get() != nullptr; }
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

 private:
  T* pointer = nullptr;
  std::shared_ptr<const bool> life;
};

}  // namespace Engine
