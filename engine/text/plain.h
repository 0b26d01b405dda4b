#pragma once

#include <string>
#include <string_view>

// Texts that somebody else wrote: pasted, typed or sent by a server.
namespace Engine {

// Without signs that nobody can see. Without lines, words from different lines stay apart.
std::string Printable(const std::string& written, bool hasLines);

// Without the blanks around it, of whatever script.
std::string_view Stripped(std::string_view text);

// As most other programs count: an emoji has two.
int Utf16Length(std::string_view text);

}  // namespace Engine
