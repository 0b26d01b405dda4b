#pragma once

#include <fmt/format.h>

#include <string>

#include "engine/base/numbers.h"
#include "engine/sprites/look.h"
#include "engine/text/markup.h"

namespace DiceGame {

// "Total Wins: 12". The name is quiet, the figure isn't.
inline std::string FigureText(std::string_view name, std::string_view figure) {
  return fmt::format("{} <b>{}</b>", Engine::Colored(fmt::format("{}:", name), Engine::Look::QuietText), figure);
}
inline std::string FigureText(std::string_view name, std::int64_t figure) {
  return FigureText(name, Engine::WithThousands(figure));
}

}  // namespace DiceGame
