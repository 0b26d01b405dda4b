#pragma once

#include <memory>
#include <string>

#include "engine/storage/record.h"

namespace DiceGame {

enum class Amount;
struct ShopWishes;

// What has happened since the running debt began.
struct DebtSoFar {
  // Those that placed faces paid for don't count.
  int rerolls = 0;
  bool hadShop = false;
};

class DieEffect;
using DieEffectPtr = std::unique_ptr<DieEffect>;
// How content's word becomes an effect; game/profiles/make_die_effect.h has the body, for the classes themselves.
template <class Effect>
DieEffectPtr MakeDieEffect();

// What a set of dice does to a whole run. One object serves every run, so it keeps nothing of any: what an effect must
// know of the present one, it is told.
//
// To add one: a class in a file of its own in effects/ (free_rerolls_effect.cpp shows how), and one line in
// all_die_effects.cpp.
class DieEffect : public Engine::Record {
 public:
  // Nothing for an unknown type.
  static DieEffectPtr Make(const std::string& type);

  std::string displayName;
  // Where it is empty, the effect describes itself.
  std::string description = Bind(&description, "description");

  std::string GetDescription() const { return description.empty() ? GenerateDescription() : description; }
  virtual std::string GenerateDescription() const = 0;
  // The price of the others.
  virtual bool IsPenalty() const { return false; }

  // Asked whenever the run needs a figure, as any RunRule. What an effect takes from its past, those behind it don't
  // see.
  virtual int Change(Amount, int value, DebtSoFar&) const { return value; }

  // What a run begins with beyond the usual. All effects add faces before any adds dice, and gold comes last.
  virtual void AddFaces() const {}
  virtual void AddDice() const {}
  virtual void GildFaces() const {}
  virtual void OnCollectorsDebt() const {}
  // The first shop of a debt is about to open.
  virtual void OnFirstShop(ShopWishes&) const {}

 protected:
  explicit DieEffect(std::string name) : displayName(Bind(&displayName, "displayName", std::move(name))) {}
};

}  // namespace DiceGame
