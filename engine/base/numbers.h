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
// Halves of the shortest decimal form go away from zero: 0.25 gives 0.3, 0.35 gives 0.4.
std::string Fixed(float value, int decimals);
// The same, without zeros at the end: 1.50 gives 1.5, 2.0 gives 2.
std::string Trimmed(float value, int mostDecimals);

}  // namespace Engine
