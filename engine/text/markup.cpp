#include "engine/text/markup.h"

#include <charconv>

namespace Engine {
namespace {

std::optional<unsigned> ParseHex(std::string_view digits) {
  unsigned value = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
  if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
  return value;
}

std::optional<Color> ParseColor(std::string_view value) {
  static const std::map<std::string_view, unsigned> names = {
      {"black", 0x000000},  {"blue", 0x0000FF},   {"cyan", 0x00FFFF}, {"green", 0x008000}, {"grey", 0x808080},
      {"orange", 0xFFA500}, {"purple", 0xA020F0}, {"red", 0xFF0000},  {"white", 0xFFFFFF}, {"yellow", 0xFFFF00}};
  if (auto name = names.find(value); name != names.end()) return Color::FromHex(name->second);
  if ((value.size() != 7 && value.size() != 9) || value[0] != '#') return std::nullopt;
  auto rgb = ParseHex(value.substr(1, 6));
  auto alpha = value.size() == 9 ? ParseHex(value.substr(7)) : 255;
  if (!rgb || !alpha) return std::nullopt;
  return Color::FromHex(*rgb, *alpha / 255.0f);
}

std::optional<float> ParseSize(std::string_view value, float baseSize) {
  bool isPercentage = value.ends_with('%');
  if (isPercentage) value.remove_suffix(1);
  float number = 0;
  auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
  if (error != std::errc() || end != value.data() + value.size()) return std::nullopt;
  float size = isPercentage ? baseSize * number / 100 : number;
  // Beyond these bounds letters are invisible or fill the memory.
  return size >= 1 && size <= 1000 ? std::optional(size) : std::nullopt;
}

class Parser {
 public:
  Parser(std::string_view source, float baseSize) : source(source), baseSize(baseSize) {}

  Markup Run() {
    while (position < source.size()) {
      if (source[position] == '<' && TakeTag()) continue;
      result.text += source[position++];
    }
    EndRun();
    return std::move(result);
  }

 private:
  bool TakeTag() {
    size_t end = source.find('>', position);
    if (end == std::string_view::npos) {
      if (!IsUnfinishedTag(source.substr(position + 1))) return false;
      position = source.size();
      return true;
    }
    if (!Apply(source.substr(position + 1, end - position - 1))) return false;
    position = end + 1;
    return true;
  }

  static bool IsUnfinishedTag(std::string_view typed) {
    for (std::string_view tag : {"b", "i", "size=", "color=", "link=", "/b", "/i", "/size", "/color", "/link"}) {
      if (tag.starts_with(typed) || (tag.ends_with('=') && typed.starts_with(tag))) return true;
    }
    return false;
  }

  bool Apply(std::string_view tag) {
    if (tag == "b") return Change([&] { ++bold; });
    if (tag == "i") return Change([&] { ++italic; });
    if (tag == "/b") return Change([&] { bold = std::max(0, bold - 1); });
    if (tag == "/i") return Change([&] { italic = std::max(0, italic - 1); });
    if (tag == "/size") return Pop(sizes);
    if (tag == "/color") return Pop(colors);
    if (tag == "/link") return Pop(links);
    if (tag.starts_with("size=")) return Push(sizes, ParseSize(tag.substr(5), baseSize));
    if (tag.starts_with("color=")) return Push(colors, ParseColor(tag.substr(6)));
    if (tag.starts_with("link=\"") && tag.ends_with('"') && tag.size() > 7) {
      return Push(links, std::optional(std::string(tag.substr(6, tag.size() - 7))));
    }
    return false;
  }

  template <class Action>
  bool Change(Action action) {
    EndRun();
    action();
    return true;
  }
  template <class T>
  bool Push(std::vector<T>& stack, std::optional<T> value) {
    return value && Change([&] { stack.push_back(*value); });
  }
  template <class T>
  bool Pop(std::vector<T>& stack) {
    return Change([&] {
      if (!stack.empty()) stack.pop_back();
    });
  }

  void EndRun() {
    if (result.text.size() > runStart) {
      result.runs.push_back({.start = runStart,
                             .end = result.text.size(),
                             .bold = bold > 0,
                             .italic = italic > 0,
                             .size = Top(sizes),
                             .color = Top(colors),
                             .link = Top(links).value_or("")});
    }
    runStart = result.text.size();
  }
  template <class T>
  static std::optional<T> Top(const std::vector<T>& stack) {
    return stack.empty() ? std::nullopt : std::optional(stack.back());
  }

  std::string_view source;
  float baseSize;
  size_t position = 0;
  size_t runStart = 0;
  int bold = 0;
  int italic = 0;
  std::vector<float> sizes;
  std::vector<Color> colors;
  std::vector<std::string> links;
  Markup result;
};

}  // namespace

Markup ParseMarkup(std::string_view source, float baseSize) { return Parser(source, baseSize).Run(); }

std::string Colored(std::string_view text, Color color) {
  auto channel = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
  return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", channel(color.r), channel(color.g), channel(color.b),
                     text);
}

}  // namespace Engine
