/*
 * Writes records to JSON and reads them back, mostly comparing the dumped text, so that the order
 * of the keys counts as well. Records nest directly and in lists. The first tests cover defaults,
 * wrong types and limits, and the last one plays many rounds of loading, changing and saving over
 * the same JSON to see that unknown keys stay with their entries.
 */
#include "engine/storage/saved_record.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"

namespace Engine {
namespace {

using Json = SavedRecord::Json;

struct Part : SavedRecord {
  // Keep is given the address of the member it initialises, and its result becomes the default.
  int size = Keep(&size, "size", 3);
};
struct Thing : SavedRecord {
  std::string name = Keep(&name, "name");
  std::int64_t total = Keep(&total, "total", 7);
  bool isNew = Keep(&isNew, "isNew", true);
  Part part = Keep(&part, "part");
  Part own = Keep(&own, "");
  std::vector<Part> parts = Keep(&parts, "parts");
  std::vector<std::string> words = Keep(&words, "words");
};

std::string Text(const Thing& thing) {
  Json json;
  thing.Write(json);
  return json.dump();
}
// Starts from a fresh Thing and writes into new JSON, so unknown keys of the text don't show up in
// the result.
std::string ReadAndWritten(const char* text) {
  Thing thing;
  thing.Read(Json::parse(text));
  return Text(thing);
}

// The second size belongs to own, whose field stands directly in the outer object, while part gets
// an object of its own.
const std::string Fresh = R"({"name":"","total":7,"isNew":true,"part":{"size":3},"size":3,"parts":[],"words":[]})";

TEST(SavedRecord, FieldsAreWrittenInTheirOrderAndComeBack) {
  EXPECT_EQ(Text(Thing()), Fresh);
  // -5000000000 doesn't fit into 32 bits, so it would be changed if total passed through an int.
  const std::string full =
      R"({"name":"Ada","total":-5000000000,"isNew":false,"part":{"size":1},"size":2,"parts":[{"size":4},{"size":5}],"words":["a","b"]})";
  EXPECT_EQ(ReadAndWritten(full.c_str()), full);
}

TEST(SavedRecord, WhatMakesNoSenseLeavesTheDefault) {
  EXPECT_EQ(ReadAndWritten("{}"), Fresh);
  EXPECT_EQ(ReadAndWritten("[1]"), Fresh);
  // Each known key has a value of the wrong type, 1.5 for a whole number included.
  EXPECT_EQ(ReadAndWritten(R"({"name":1,"total":"9","isNew":1,"part":[],"size":1.5,"parts":{},"words":7,"other":1})"),
            Fresh);
  // Entries that aren't objects, or not texts among the words, are left out and don't become
  // default entries.
  EXPECT_EQ(ReadAndWritten(R"({"parts":[1,{"size":9},null],"words":["a",2]})"),
            R"({"name":"","total":7,"isNew":true,"part":{"size":3},"size":3,"parts":[{"size":9}],"words":["a"]})");
}

TEST(SavedRecord, HugeNumbersLeaveRoomToGoOnCounting) {
  // The largest signed and the largest unsigned number of 64 bits; the second doesn't even fit
  // into total.
  for (const char* huge : {"9223372036854775807", "18446744073709551615"}) {
    Thing thing;
    thing.Read(Json::parse(fmt::format(R"({{"total":{},"size":{}}})", huge, huge)));
    // total is held at 10^15, far below the limit of its type, so adding to it doesn't overflow
    // soon; size stops at the limit of int.
    EXPECT_EQ(thing.total, 1'000'000'000'000'000);
    EXPECT_EQ(thing.own.size, std::numeric_limits<int>::max());
  }
}

TEST(SavedRecord, KeysOfAnotherVersionAreNoFault) {
  // The flag is what Read returns. Missing, unknown and misspelt keys are sound; a known key with
  // a value of the wrong type isn't, nor is anything but an object, also deep inside a list.
  const std::pair<const char*, bool> cases[] = {
      {"{}", true},
      {R"({"name":"Ada","parts":[{"size":4}],"later":1})", true},
      {R"({"nama":"Ada","parts":[{"syze":4}]})", true},
      {"[1]", false},
      {R"({"name":5})", false},
      {R"({"size":"large"})", false},
      {R"({"parts":[{"size":4},7]})", false},
      {R"({"parts":[{"size":"large"}]})", false},
  };
  for (const auto& [text, isSound] : cases) {
    Thing thing;
    EXPECT_EQ(thing.Read(Json::parse(text)), isSound) << text;
  }
}

struct Leaf : SavedRecord {
  int id = Keep(&id, "id");
};
struct Branch : SavedRecord {
  int id = Keep(&id, "id");
  Leaf bud = Keep(&bud, "bud");
  std::vector<Leaf> leaves = Keep(&leaves, "leaves");
};
struct Tree : SavedRecord {
  std::vector<Branch> branches = Keep(&branches, "branches");
};

// Goes through all levels, an entry before its parts. visit runs before the loop starts, so a key
// that it adds can't invalidate the loop's iterators.
void ForEachEntry(Json& json, const std::function<void(Json&)>& visit) {
  if (json.is_object() && json.contains("id")) visit(json);
  for (Json& part : json)
    if (part.is_structured()) ForEachEntry(part, visit);
}

// They come, go and move, also from one list to another, and the record doesn't know what tells them apart.
TEST(SavedRecord, WhatANewerVersionHasAddedToAnEntryStaysWithIt) {
  Random random;
  int lastId = 0;
  Json file = Json::object();
  for (int round = 0; round < 300; ++round) {
    ForEachEntry(file, [](Json& entry) {
      const int id = entry["id"];
      // Stands for a key that this version doesn't know. It repeats the id of its entry, so a
      // mix-up between two entries shows. Having no id itself, it isn't taken for an entry.
      entry["later"] = Json::object({{"of", id}});
    });
    // Ids above this one are given in this round, so their entries can't have the added key yet.
    const int lastKnown = lastId;

    Tree tree;
    EXPECT_TRUE(tree.Read(file));
    auto& branches = tree.branches;
    random.Shuffle(branches);
    // More than five means at least six, so even index 5 exists. With the one added below, the
    // list never grows beyond six.
    if (branches.size() > 5) branches.erase(branches.begin() + random.Range(0, 5));
    Branch& fresh = branches.emplace_back();
    fresh.id = ++lastId;
    fresh.bud.id = ++lastId;
    for (Branch& branch : branches) branch.leaves.emplace_back().id = ++lastId;
    // Moves whole lists of leaves to another branch, so an entry can't be found again by its
    // place.
    std::swap(branches.front().leaves, branches.back().leaves);
    std::erase_if(branches.front().leaves, [&](const Leaf&) { return random.Value() < 0.5f; });
    // Writes over the JSON that was read, which still holds the unknown keys; the record itself
    // has no field for them.
    tree.Write(file);

    ForEachEntry(file, [&](Json& entry) {
      const int id = entry["id"];
      // An entry from before the round must have its own key back, a new one must have none.
      EXPECT_EQ(entry.value("later", Json()), id <= lastKnown ? Json::object({{"of", id}}) : Json()) << entry;
    });
  }
}

}  // namespace
}  // namespace Engine
