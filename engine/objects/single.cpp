/*
 * Words the two complaints of Single, a missing system and a second one, with the readable name of
 * the type; destroying the second is left to the world.
 */
#include "engine/objects/single.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

#include "engine/base/log.h"
#include "engine/objects/object.h"

namespace Engine {

namespace {

// Without its namespaces.
std::string NameOf(const std::type_info& type) {
  // The demangled text is allocated with malloc, hence free; on failure it is null and the raw
  // name serves.
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  const std::string name = readable ? readable.get() : type.name();
  const size_t space = name.rfind("::");
  // "Engine::Input" is cut after the last "::" and leaves "Input".
  return space == std::string::npos ? name : name.substr(space + 2);
}

}  // namespace

void ThrowMissing(const std::type_info& system) { throw std::logic_error("There is no " + NameOf(system)); }

void WarnOfSecond(const std::type_info& system, const Component& second) {
  Log::Warning("[{}] Duplicate instance found! Destroying this one. Whatever else is on \"{}\" goes with it.",
               NameOf(system), second.GetObject().name);
}

}  // namespace Engine
