#include "engine/objects/single.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

namespace Engine {

void ThrowMissing(const std::type_info& system) {
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(system.name(), nullptr, nullptr, nullptr), &std::free);
  const std::string name = readable ? readable.get() : system.name();
  const size_t space = name.rfind("::");
  throw std::logic_error("There is no " + (space == std::string::npos ? name : name.substr(space + 2)));
}

}  // namespace Engine
