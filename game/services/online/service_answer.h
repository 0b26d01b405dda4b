#pragma once

#include <nlohmann/json.hpp>
#include <string>

// Reads what a server says. It may say anything: what is missing or makes no sense is empty, or the value given.
namespace DiceGame::Answer {

// Keys in any number cost no time.
using Json = nlohmann::json;

// On one line, and without signs that can't be seen.
std::string TextIn(const Json& answer, const char* key);
int NumberIn(const Json& answer, const char* key, int otherwise = 0);
const Json& PartOf(const Json& answer, const char* key);

// Stars take the place of whatever a text has in common with a secret, also where it is cut off, in capitals or in
// groups.
std::string Without(const std::string& secret, const std::string& text);

}  // namespace DiceGame::Answer
