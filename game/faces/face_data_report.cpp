/*
 * Builds a plain-text report on the face database: a summary, a one-line list by rarity, and a
 * block of details for each face. GenerateReport gathers the faces and puts the sections together,
 * while the helpers each return a finished piece of text. It turns back early on an empty
 * database, because the means, shares and ranges need at least one face.
 */
#include "game/faces/face_data_report.h"

#include <fmt/chrono.h>

#include "engine/base/numbers.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/dice_face_effect.h"

namespace DiceGame {

using Engine::Fixed;
using fmt::format;

namespace {

// Zero or fewer times gives an empty string. The piece is a string and not a char, since the
// box-drawing signs take several bytes in UTF-8.
std::string Repeat(std::string_view text, int times) {
  std::string line;
  while (times-- > 0) line += text;
  return line;
}

std::string Heading(std::string_view words, int after) {
  return format("{} {} {}\n\n", Repeat("═", 19), words, Repeat("═", after));
}

template <class Value>
std::string Mean(const FaceList& faces, Value value) {
  // Summed as float, so the mean keeps its fraction: coin values 1, 2 and 2 give 5 / 3, not 1. The
  // list must not be empty.
  float sum = 0;
  for (const DiceFaceData* face : faces) sum += static_cast<float>(value(*face));
  return Fixed(sum / static_cast<float>(faces.size()), 2);
}

template <class Value>
std::string Range(const FaceList& faces, Value value) {
  auto less = [&](const DiceFaceData* a, const DiceFaceData* b) { return value(*a) < value(*b); };
  // Gives iterators to pointers, hence the double dereference below. On an empty list they would
  // point past the end.
  auto [least, most] = std::ranges::minmax_element(faces, less);
  return format("{} - {}", value(**least), value(**most));
}

std::string Share(size_t part, size_t whole) {
  // Three of eight faces give 3 * 100 / 8 = 37.5. The whole must not be 0.
  return format("({}%)", Fixed(static_cast<float>(part) * 100 / static_cast<float>(whole), 1));
}

int Coins(const DiceFaceData& face) { return face.coinValue; }
int Power(const DiceFaceData& face) { return face.CalculateTotalFacePower(); }
std::string EffectName(const DiceFaceData& face) { return face.GetEffect() ? face.GetEffect()->TypeName() : "None"; }
// A maximum of 0 or less is shown as the caller's word: "-" in the lists, "None" in the details.
std::string Uses(const DiceFaceData& face, std::string_view none) {
  return face.GetMaxUses() > 0 ? std::to_string(face.GetMaxUses()) : std::string(none);
}

// Sorts its own copy. Faces with the same title stay in the order in which they came.
FaceList ByTitle(FaceList faces) {
  std::ranges::stable_sort(faces, {}, [](const DiceFaceData* face) { return face->title; });
  return faces;
}

std::string Statistics(const DiceFaceDatabase& database, const FaceList& faces) {
  size_t withEffect = std::ranges::count_if(faces, [](const DiceFaceData* face) { return face->GetEffect(); });
  std::string text;
  text += format("Total Faces:              {}\n", faces.size());
  text += format("Average Coin Value:       {}\n", Mean(faces, Coins));
  text += format("Average Max Uses:         {}\n", Mean(faces, [](auto& face) { return face.GetMaxUses(); }));
  text += format("Average Face Power:       {}\n", Mean(faces, Power));
  text += format("Average Shop Cost:        {}\n\n", Mean(faces, [](auto& face) { return face.cost; }));
  text += format("Faces with Effects:       {} {}\n", withEffect, Share(withEffect, faces.size()));
  text += format("Faces without Effects:    {} {}\n\n", faces.size() - withEffect,
                 Share(faces.size() - withEffect, faces.size()));
  text += "Rarity Distribution:\n";
  // A rarity without faces gets no line, and each share is measured against all faces.
  for (FaceRarity rarity : AllRarities)
    if (size_t count = database.GetFacesByRarity(rarity).size())
      text += format("  {:<12}: {:>3} {}\n", NameOf(rarity), count, Share(count, faces.size()));
  text += format("\nPower Range:              {}\n", Range(faces, Power));
  text += format("Coin Value Range:         {}\n", Range(faces, Coins));
  return text;
}

std::string RarityGroup(FaceRarity rarity, const FaceList& faces) {
  std::string name(NameOf(rarity));
  // Taken as unsigned char, because toupper is undefined for negative values other than EOF.
  std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
  std::string text = format("{0} {1} {0}\n\n", Repeat("─", 15), name);
  for (const DiceFaceData* face : faces)
    text += format("  • {:<20} | Coins: {} | Uses: {} | Power: {:>3} | Effect: {}\n", face->title, face->coinValue,
                   Uses(*face, "-"), Power(*face), EffectName(*face));
  return text + "\n";
}

std::string Details(const DiceFaceData& face) {
  std::string text = format("{0}\nFACE: {1}\n{0}\n", Repeat("─", 63), face.title);
  text += format("ID:              {0}\nAsset Name:      {0}\n", face.faceID);
  text += format("Rarity:          {}\n", NameOf(face.rarity));
  text += format("Coin Value:      {}\n", face.coinValue);
  text += format("Max Uses:        {}\n", Uses(face, "None"));
  text += format("Total Power:     {}\n", Power(face));
  text += format("Shop Cost:       {}\n\n", face.cost);
  if (!face.description.empty()) text += format("Description:\n  {}\n\n", face.description);
  const DiceFaceEffect* effect = face.GetEffect();
  // The lines below need an effect, so a face without one ends here.
  if (!effect) return text + "Effect:          None (uses base coin value)\n\n";
  text += format("Effect:\n  Name:          {0}\n  Type:          {0}\n", effect->TypeName());
  text += format("  Description:   {}\n", effect->GenerateDescription(&face));
  // Only a bonus above 0 is shown.
  if (int bonus = effect->GetPowerBonus(face); bonus > 0) text += format("  Power Bonus:   +{}\n", bonus);
  return text + "\n";
}

}  // namespace

std::string FaceDataReport::GenerateReport(const DiceFaceDatabase& database) {
  FaceList faces = database.GetAllFaces();
  if (faces.empty()) return "No faces found in database.";
  std::string groups, details;
  // One pass fills both texts, so the list and the details follow the same order: by rarity, then
  // by title.
  for (FaceRarity rarity : AllRarities) {
    FaceList group = ByTitle(database.GetFacesByRarity(rarity));
    if (!group.empty()) groups += RarityGroup(rarity, group);
    for (const DiceFaceData* face : group) details += Details(*face);
  }
  const std::string rule = Repeat("═", 63);
  return format("╔{0}╗\n║{1:15}DICE FACE DATABASE REPORT{1:22}║\n╚{0}╝\n\n", rule, "") +
         Heading("STATISTICS SUMMARY", 23) + Statistics(database, faces) + "\n" + Heading("FACES BY RARITY", 26) +
         groups + "\n" + Heading("DETAILED FACE LIST", 23) + details + "\n" +
         format("{0}\nReport Generated: {1:%Y-%m-%d %H:%M:%S}\n{0}\n", rule, fmt::localtime(std::time(nullptr)));
}

}  // namespace DiceGame
