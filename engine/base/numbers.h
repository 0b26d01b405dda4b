#pragma once

#include <cstdint>
#include <string>

// How the game counts and writes numbers. Nothing here depends on the system's language.
namespace Engine {

// To the nearest whole number, halves to the even one; beyond 32 bits the nearest that fits.
int Round(float value);
int Saturate(std::int64_t value);
int SaturatingAdd(int a, int b);

// 12345 becomes 12,345.
std::string WithThousands(std::int64_t value);
// The only way that amounts of money are written: $12,345, -$5.
std::string Money(std::int64_t amount);
// $4-8, or $4 where that is all there can be.
std::string MoneyRange(std::int64_t least, std::int64_t most);
// Halves of the shortest decimal form go away from zero: 0.25 gives 0.3, 0.35 gives 0.4.
std::string Fixed(float value, int decimals);
// The same, without zeros at the end: 1.50 gives 1.5, 2.0 gives 2.
std::string Trimmed(float value, int mostDecimals);

}  // namespace Engine
