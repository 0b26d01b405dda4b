/*
 * Reads JSON into two small records and compares either the fields or the list of faults. Each
 * field binds itself to a key, a default and, for some, a range, and Read then works from these
 * bindings. The last test goes through ReadRecord and a real file, where the file's name and the
 * place of the error join the message.
 */
#include "engine/storage/record.h"

#include <gtest/gtest.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/content_file.h"

namespace Engine {
namespace {

enum class Metal { Brass, Gold };
// The names stand in the order of the enumerators; a new metal needs its name at the same place.
// The fault for an unknown metal lists them too.
std::span<const std::string_view> NamesOf(Metal) {
  static constexpr std::string_view names[] = {"Brass", "Gold"};
  return names;
}

struct Part : Record {
  // Bind takes the address of the very member it initialises and returns its default, so the name
  // of the field has to be the same on both sides.
  int teeth = Bind(&teeth, "teeth", 12, Between(1, 60));
  // Chooses the class from the text under type; null means that there is no such type.
  static std::unique_ptr<Part> Make(const std::string& type) {
    return type == "Gear" ? std::make_unique<Part>() : nullptr;
  }
};

struct Clock : Record {
  std::string name = Bind(&name, "name", "clock");
  float weight = Bind(&weight, "weight", 1.5f, AtLeast(0));
  Metal metal = Bind(&metal, "metal", Metal::Gold);
  Color color = Bind(&color, "color");
  const Clock* twin = Bind(&twin, "twin");
  std::unique_ptr<Part> part = Bind(&part, "part");
  std::vector<int> hours = Bind(&hours, "hours", {}, Between(1, 12));
  std::vector<std::string> makers = Bind(&makers, "makers");
};

TEST(Record, TakesWhatIsWrittenAndKeepsTheOtherDefaults) {
  Clock other;
  // Turns a written name into the record it refers to; null means that nobody has that name.
  auto find = [&](std::string_view name) { return name == "other" ? &other : nullptr; };
  Clock clock;
  clock.Read(nlohmann::json::parse(R"({ "weight": 2, "metal": "Brass", "color": "#FF0000", "twin": "other",
                                        "part": { "type": "Gear", "teeth": 7 }, "hours": [3, 12],
                                        "makers": "Ada, Tom Lee ,Eve," })"),
             find);
  EXPECT_EQ(clock.name, "clock");
  EXPECT_EQ(clock.weight, 2);
  EXPECT_EQ(clock.metal, Metal::Brass);
  EXPECT_EQ(clock.color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(clock.twin, &other);
  EXPECT_EQ(clock.part->teeth, 7);
  EXPECT_EQ(clock.hours, (std::vector{3, 12}));
  // A list of texts may be written as one text: it is split at the commas, blanks around the parts
  // go, and the empty part after the last comma is dropped.
  EXPECT_EQ(clock.makers, (std::vector<std::string>{"Ada", "Tom Lee", "Eve"}));
}

TEST(Record, NamesEveryWrongKeyAndReadsTheRest) {
  Clock clock;
  try {
    // Every value but weight is wrong, or its key is unknown. The faults are expected in the
    // alphabetical order of their keys, so size comes before teeth although it is written after
    // it. Faults of a nested record carry the key of that record in front.
    clock.Read(nlohmann::json::parse(R"({ "color": "red", "hours": [3, 13], "metal": "Wood", "name": 4,
                                          "part": { "type": "Gear", "teeth": 0.5, "size": 1 }, "twin": "nobody",
                                          "weight": 3, "wieght": 1 })"),
               {});
    FAIL();
  } catch (const ContentError& error) {
    EXPECT_EQ(error.faults,
              (std::vector<std::string>{"color: must be a colour such as #FFD35C", "hours: 13 is above 12",
                                        "metal: \"Wood\" is none of Brass, Gold", "name: must be a text",
                                        "part: size: unknown key", "part: teeth: must be a whole number",
                                        "twin: \"nobody\" doesn't exist", "wieght: unknown key"}));
  }
  // Faults before and after it in the file don't keep a sound value from being taken.
  EXPECT_EQ(clock.weight, 3);
}

TEST(Record, AFileTellsTheLineAtWhichItIsWrongAndWhatItsNumbersCantBe) {
  const std::filesystem::path file = std::filesystem::temp_directory_path() / "vantelo_clock.json";
  const std::pair<const char*, const char*> cases[] = {
      {"{\n  \"weight\": 2,\n}", "vantelo_clock.json: line 3, column 1: "},
      {R"({ "weight": 1e300 })", "vantelo_clock.json: weight: 1e+300 is above 3.4"},
      {R"({ "weight": 1e999 })", "vantelo_clock.json: number overflow"},
  };
  for (const auto& [text, fault] : cases) {
    std::ofstream(file) << text;
    Clock clock;
    const ContentFaults faults = ReadRecord(file, clock);
    ASSERT_EQ(faults.size(), 1u) << text;
    EXPECT_TRUE(faults[0].starts_with(fault)) << faults[0];
  }
  std::filesystem::remove(file);
  Clock clock;
  EXPECT_EQ(ReadRecord(file, clock), ContentFaults{"vantelo_clock.json: is missing"});
  // This works only because the file was removed before; a folder can't be created over it.
  std::filesystem::create_directory(file);
  EXPECT_EQ(ReadRecord(file, clock), ContentFaults{"vantelo_clock.json: can't be read: Is a directory"});
  std::filesystem::remove(file);
  // Three wrong texts, a missing file and a folder: each is logged once, besides being returned.
  EXPECT_EQ(Log::Take().size(), 5u);
}

}  // namespace
}  // namespace Engine
