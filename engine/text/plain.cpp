/*
 * Cleans and measures UTF-8 text with GLib's Unicode tables. Printable repairs broken bytes first;
 * Stripped and Utf16Length expect valid text and allocate nothing.
 */
#include "engine/text/plain.h"

#include <glib.h>

namespace Engine {

namespace {

bool IsLineBreak(gunichar letter) {
  const GUnicodeType type = g_unichar_type(letter);
  return letter == '\n' || letter == 0x85 || type == G_UNICODE_LINE_SEPARATOR || type == G_UNICODE_PARAGRAPH_SEPARATOR;
}

}  // namespace

std::string Printable(const std::string& written, bool hasLines) {
  char* valid = g_utf8_make_valid(written.data(), static_cast<gssize>(written.size()));
  std::string printable;
  for (const char* letter = valid; *letter; letter = g_utf8_next_char(letter)) {
    const gunichar code = g_utf8_get_char(letter);
    // Line breaks are asked for first because \n and 0x85 are control characters too and would be
    // dropped below. \r is dropped, so \r\n gives one break, not two.
    if (IsLineBreak(code))
      printable += hasLines ? '\n' : ' ';
    else if (!g_unichar_iscntrl(code))
      printable.append(letter, g_utf8_next_char(letter) - letter);
  }
  g_free(valid);
  return printable;
}

std::string_view Stripped(std::string_view text) {
  while (!text.empty() && g_unichar_isspace(g_utf8_get_char(text.data())))
    text.remove_prefix(g_utf8_next_char(text.data()) - text.data());
  while (!text.empty()) {
    const char* last = g_utf8_prev_char(text.data() + text.size());
    if (!g_unichar_isspace(g_utf8_get_char(last))) break;
    text.remove_suffix(text.data() + text.size() - last);
  }
  return text;
}

int Utf16Length(std::string_view text) {
  int length = 0;
  for (const char byte : text) {
    // Letters of four bytes start at 0xF0 and take two UTF-16 units: F0 9F 98 80 counts 2+0+0+0,
    // C3 A9 counts 1+0.
    const auto value = static_cast<unsigned char>(byte);
    // What follows the first byte of a letter counts nothing.
    length += value >= 0xF0 ? 2 : value < 0x80 || value >= 0xC0;
  }
  return length;
}

}  // namespace Engine
