#include "engine/base/numbers.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {

namespace {
constexpr std::int64_t Least = std::numeric_limits<int>::min();
constexpr std::int64_t Most = std::numeric_limits<int>::max();

// Adds one to the last digit of a decimal number without a sign.
void RoundUp(std::string& digits) {
  for (size_t i = digits.size(); i-- > 0;) {
    if (digits[i] == '.') continue;
    if (digits[i] != '9') {
      ++digits[i];
      return;
    }
    digits[i] = '0';
  }
  digits.insert(0, "1");
}
}  // namespace

int Round(float value) {
  if (std::isnan(value)) return 0;
  // Outside 32 bits a float is whole already.
  if (value >= static_cast<float>(Most)) return static_cast<int>(Most);
  if (value <= static_cast<float>(Least)) return static_cast<int>(Least);
  return static_cast<int>(std::nearbyint(value));
}

int Saturate(std::int64_t value) { return static_cast<int>(std::clamp(value, Least, Most)); }

int SaturatingAdd(int a, int b) { return Saturate(static_cast<std::int64_t>(a) + b); }

std::string WithThousands(std::int64_t value) {
  std::string text = std::to_string(value);
  for (int i = static_cast<int>(text.size()) - 3; i > (value < 0 ? 1 : 0); i -= 3) text.insert(i, ",");
  return text;
}

std::string Money(std::int64_t amount) { return (amount < 0 ? "-$" : "$") + WithThousands(std::abs(amount)); }

std::string MoneyRange(std::int64_t least, std::int64_t most) {
  if (least == most) return Money(least);
  // Two signs in a row would be hard to tell apart.
  return Money(least) + (least < 0 ? " to " + Money(most) : "-" + WithThousands(most));
}

std::string Fixed(float value, int decimals) {
  // The shortest form that reads back as this number, never in powers of ten.
  std::string text = fmt::format("{}", std::abs(value));
  if (text.find('e') != std::string::npos || !std::isfinite(value)) return fmt::format("{:.{}f}", value, decimals);
  size_t point = text.find('.');
  if (point == std::string::npos) {
    point = text.size();
    text += '.';
  }
  size_t length = point + 1 + decimals;
  bool goesUp = text.size() > length && text[length] >= '5';
  text.resize(length, '0');
  if (goesUp) RoundUp(text);
  if (decimals == 0) text.pop_back();
  bool isZero = text.find_first_not_of("0.") == std::string::npos;
  return value < 0 && !isZero ? "-" + text : text;
}

std::string Trimmed(float value, int mostDecimals) {
  std::string text = Fixed(value, mostDecimals);
  if (text.find('.') == std::string::npos) return text;
  text.erase(text.find_last_not_of('0') + 1);
  if (text.back() == '.') text.pop_back();
  return text;
}

}  // namespace Engine
