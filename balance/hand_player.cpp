/*
 * Turns a person's typed commands into calls on the game's systems, and shows him the state as
 * text. A screen is a loop: build the text, Ask, carry out one command and leave the answer in
 * `note`, which the next Ask prints and empties. The handlers subscribed in the constructor add to
 * the same note, so what happens during a roll appears on the screen after it. PlayRun calls the
 * overrides in turn. A reroll is split between two of them: PickSides keeps the wish, ThrowAgain
 * carries it out.
 */
#include "balance/hand_player.h"

#include <regex>

#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_notice.h"
#include "game/flow/reroll_system.h"
#include "game/objectives/table_objective_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"
#include "game/run/score_system.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_preview_system.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/shop/shop_config.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"
#include "game/tricks/back_room/back_room_manager.h"
#include "game/tricks/curses/curse_manager.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"

namespace DiceGame {

using fmt::format;
using Source = FacePlacementSystem::SourceContext;

namespace {

// Without colours and links.
std::string Plain(const std::string& text) {
  // Static, so that each pattern is compiled once and not for every text. Whatever stands from an
  // opening angle bracket to the next closing one goes, and line ends become spaces, which keeps a
  // description on one line of the screen.
  static const std::regex Markup("<[^>]*>"), LineEnd("\n");
  return std::regex_replace(std::regex_replace(text, Markup, ""), LineEnd, " ");
}

std::string Title(const FaceInstancePtr& face) {
  if (!face) return "Empty";
  return format("{}{} ${}{}", face->IsGold() ? "Gold " : "", face->Title(),
                face->FaceData().GetEffectiveCoinValue(face.get()), MayUse(*face) ? "" : " LOCKED");
}

std::string Card(const FaceInstancePtr& face) {
  if (!face) return "Empty";
  const DiceFaceData& data = face->FaceData();
  // Only a face that has an effect and lies on a die is asked for its state. For others the card
  // ends after the description.
  const std::string state = face->Effect() && face->ParentDice() ? face->Effect()->GetStateDescription(*face) : "";
  return format("{} [{}]: {}{}", Title(face), NameOf(data.rarity), Plain(data.GenerateDescription()),
                state.empty() ? "" : " | Now: " + Plain(state));
}

// `gap` comes before each side and so decides the layout: two spaces keep a die on one line, a
// line end with an indent gives each side its own. An empty side is marked LOCKED where MayPlace
// refuses it.
std::string Sides(const DiceInstanceData& die, std::string (*describe)(const FaceInstancePtr&), const char* gap) {
  std::string text;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(side))
      text += format("{}{}={}", gap, side, describe(face));
    else
      text += format("{}{}=Empty{}", gap, side, MayPlace(die, side) ? "" : " LOCKED");
  return text + "\n";
}

std::string Dice(QuickRun& run, std::string (*describe)(const FaceInstancePtr&) = Title, const char* gap = "  ") {
  std::string text = "YOUR DICE:\n";
  const auto dice = run.Dice();
  for (size_t i = 0; i < dice.size(); ++i) text += format("  die {}:{}", i, Sides(*dice[i], describe, gap));
  return text;
}

std::string Landed(QuickRun& run) {
  std::string text = "ROLLED (what you see; * counts):\n";
  const auto dice = run.Dice();
  for (size_t i = 0; i < dice.size(); ++i) {
    text += format("  die {}:", i);
    // The star follows the picked side in RotationTracker. Turn records its pick there and leaves
    // the landings alone, so the star moves while the sides listed stay those of the throw.
    for (int side : run.GetSidesInSight(*dice[i]))
      text += format("  {}{}={}", side == RotationTracker::Instance().GetPickedSide(dice[i]) ? "*" : "", side,
                     Title(dice[i]->GetFaceInstanceOnSideIndex(side)));
    text += "\n";
  }
  return text;
}

std::string Preview() {
  const ScorePreview preview = PreviewRoll(CollectLandedFaces());
  // The sum of multipliers is a bonus on top of 1: a sum of 0.5 is shown as x 1.5, and a sum of 0
  // as x 1.
  std::string text =
      format("WORTH: {} x {:g} = ${}", preview.totals.basePoints, 1 + preview.totals.multiplierSum, preview.leastScore);
  if (preview.mostScore > preview.leastScore) text += format(" to ${}", preview.mostScore);
  for (const DiceRollResult& result : preview.results) {
    text += format(" | {} ", result.landedFace ? result.landedFace->title : "Empty");
    text += result.hasUnresolvedChance ? "?" : format("${}", result.points);
    if (result.multiplier != 0) text += format(" +{:g}x", result.multiplier);
  }
  return text + "\n";
}

std::string Purse() {
  const auto& shark = LoanSharkSystem::Instance();
  return format("== Table {}, debt {} of 3 | ${} of ${} | {} rolls left | {} pips\n", shark.GetCurrentTable(),
                shark.GetCurrentDebtInTable(), shark.GetCurrentPlayerMoney(), shark.GetCurrentLoanAmount(),
                shark.GetRoundsRemaining(), CurrencySystem::Instance().GetCurrentPips());
}

// No time passes here. Where thinking costs pips, each roll costs what it costs somebody who thinks for so long.
constexpr int SecondsOfThought = 20;

void PayForThinking() {
  int price = 0;
  // Prices of all tricks in force add up, but nobody pays more than he has: a price of 5 with 3
  // pips left takes 3. With nothing to pay, SpendPips isn't called at all.
  for (const Trick* trick : GetTricksInForce()) price += trick->GetPriceOfThinking(SecondsOfThought);
  auto& purse = CurrencySystem::Instance();
  if (const int pips = std::min(price, purse.GetCurrentPips()); pips > 0) purse.SpendPips(pips);
}

std::string PenaltyOf(const Trick& trick) {
  // A trick that charges for thinking gets a text with the fixed time and its price, the same
  // price that PayForThinking adds up. Every other trick describes its penalty itself.
  const int price = trick.GetPriceOfThinking(SecondsOfThought);
  return price > 0 ? format("You need {} seconds for each roll: {} pips.", SecondsOfThought, price)
                   : Plain(trick.GetPenaltyText());
}

std::string RulesInForce() {
  std::string text;
  for (const Trick* trick : GetTricksInForce())
    text += format("IN FORCE: {}: {} {}\n", trick->Text().name, Plain(trick->Text().description), PenaltyOf(*trick));
  const auto& goal = TableObjectiveSystem::Instance();
  // Without an objective there is no GOAL line. Rules of the objective, where it has some, follow
  // on an indented line of their own.
  if (goal.GetCurrentObjective())
    text += format("GOAL: {} ({}, {} pips)\n", Plain(goal.GetDescription()),
                   goal.IsObjectiveCompleted() ? "done" : goal.GetProgressText(), goal.GetPipReward()) +
            (goal.GetRules().empty() ? "" : "  " + Plain(goal.GetRules()) + "\n");
  return text;
}

std::string MovePrices() {
  const auto& placing = FacePlacementSystem::Instance();
  return format("move DIE SIDE DIE SIDE ({} pips) | remove DIE SIDE ({} pips) | look", placing.GetMoveFaceCost(),
                placing.GetRemoveFaceCost());
}

std::string TricksPrice() {
  // Empty except at the collector's debt, which is also the condition under which VisitTable
  // accepts the command. Keep the two alike, or the prompt will offer what is refused.
  return LoanSharkSystem::Instance().IsCollectorsDebt()
             ? format("tricks ({} pips) brings another trick and the first price of respins | ",
                      ShopConfig::Instance().respinModCost)
             : "";
}

// Nothing where the number names no die.
DiceInstanceData* DieOf(QuickRun& run, int number) {
  // The vector is a local copy, but its elements point to the game's dice, so the result stays
  // good after it is gone. A number missing from a command arrives as -1 and gives null here.
  const auto dice = run.Dice();
  return number >= 0 && number < static_cast<int>(dice.size()) ? dice[number] : nullptr;
}

bool IsSide(int side) { return side >= 0 && side < DICE_SIDE_COUNT; }

}  // namespace

// Looks up the run's systems at once, so the QuickRun has to be made first, as PlayByHand does.
// The handlers capture `this`: the player must stay alive, and in place, as long as they can be
// called.
HandPlayer::HandPlayer(const std::string& commandFile) : commands(commandFile) {
  auto& shark = LoanSharkSystem::Instance();
  commands.summary = "DEBTS covered in roll:";
  // Adds one entry for each covered debt: 2.3:4 stands for table 2, debt 3, covered in roll 4.
  shark.OnDebtSatisfied.Subscribe(&shark, [this, &shark](int round, int) {
    commands.summary += format(" {}.{}:{}", shark.GetCurrentTable(), shark.GetCurrentDebtInTable(), round);
  });
  auto& score = ScoreSystem::Instance();
  // Handlers append, because one roll can bring several messages. Commands assign instead, and so
  // replace what was there.
  score.OnRollScoreCalculated.Subscribe(&score,
                                        [this](int earned) { note += format("The roll earned ${}.\n", earned); });
  OnFaceNotice().Subscribe(&score, [this](const FaceNotice& notice) {
    note += format("{}: {} {}\n", Plain(notice.faceName), Plain(notice.description), Plain(notice.value));
  });
  auto& evolution = FaceEvolutionSystem::Instance();
  evolution.OnFaceBroke.Subscribe(
      &score, [this](DiceInstanceData&, int, const DiceFaceData& face) { note += face.title + " broke.\n"; });
  evolution.OnFaceEvolved.Subscribe(&score,
                                    [this](DiceInstanceData&, int, const DiceFaceData& old, const DiceFaceData& now) {
                                      note += format("{} became {}.\n", old.title, now.title);
                                    });
}

Commands::Command HandPlayer::Ask(const std::string& screen) {
  // The exchange empties the note while reading it, so each message is shown once. If no command
  // is left, Commands::Ask ends the program with this very screen.
  return commands.Ask(Purse() + RulesInForce() + screen + std::exchange(note, ""));
}

void HandPlayer::TellEnd(const QuickRun& run) {
  // The note is read without being emptied, since End doesn't return.
  commands.End((run.IsWon() ? "" : Purse()) + note +
               (run.IsWon() ? "*** YOU HAVE BEATEN THE SHARK ***\n" : "*** GAME OVER ***\n"));
}

// Screens pass on whatever they don't recognise themselves, including their own commands with a
// number out of range. Such a command ends in the last branch here.
void HandPlayer::DoAnywhere(QuickRun& run, const Command& command) {
  if (command.name == "look")
    note = Dice(run, Card, "\n    ");
  else if (command.name == "move" || command.name == "remove")
    Move(run, command);
  else
    note = "You can't do that here.\n";
}

// The numbers are DIE SIDE, then DIE SIDE again for a move: "move 0 2 1 4" takes the face from
// side 2 of die 0 to side 4 of die 1. The source is checked before anything starts, so a refusal
// there leaves no placement open.
void HandPlayer::Move(QuickRun& run, const Command& command) {
  auto& placing = FacePlacementSystem::Instance();
  DiceInstanceData* from = DieOf(run, command.Number(0));
  const int side = command.Number(1);
  // The cast to void lets one statement set the note and leave.
  if (!from || !IsSide(side)) return void(note = "There is no such side.\n");
  if (const std::string reason = placing.WhyNotTake(*from, side); !reason.empty()) return void(note = reason + "\n");
  if (command.name == "remove")
    note = placing.RemoveFace(*from, side) ? "Removed.\n" : "That can't be removed.\n";
  else if (placing.StartMove(*from, side))
    Place(run, command.Number(2), command.Number(3));
  else
    note = "That can't be moved.\n";
}

// Needs a placement already under way, and ends it in either case: a placed face can't be undone
// afterwards, a refused one is cancelled. The answer tells callers such as Buy whether to complete
// their side of the deal.
bool HandPlayer::Place(QuickRun& run, int die, int side) {
  auto& placing = FacePlacementSystem::Instance();
  DiceInstanceData* target = DieOf(run, die);
  const std::string reason = target && IsSide(side) ? placing.WhyNotPlace(*target, side) : "There is no such side";
  // An empty reason also means that the die exists and the side is in range, because the line
  // above gives a text otherwise. Only then may `target` be dereferenced.
  const bool isPlaced = reason.empty() && placing.PlaceFace(*target, side);
  isPlaced ? placing.ForgetUndo() : placing.CancelPlacement();
  note = isPlaced ? "Placed.\n" : reason + ": all is as before.\n";
  return isPlaced;
}

void HandPlayer::PickSides(QuickRun& run) {
  while (true) {
    const auto& rerolling = RerollSystem::Instance();
    // Empty once the roll has had its reroll, so the second PickSides of a roll doesn't offer
    // another.
    const std::string reroll =
        rerolling.HasRerolledThisRoll()
            ? ""
            : format("reroll throws all dice again, reroll DIE ... some ({} pips, once a roll) | ",
                     rerolling.GetRerollCost());
    const Command command =
        Ask(Landed(run) + Preview() + format("[ t DIE SIDE turns a die | ok hands in | {}look ]\n", reroll));
    // Thinking is paid for here and not when leaving for a reroll. A roll that is thrown again is
    // therefore charged once, at its final ok.
    if (command.name == "ok") return PayForThinking();
    if (command.name == "reroll" && !rerolling.HasRerolledThisRoll()) {
      // Nothing is thrown yet. PlayRun calls ThrowAgain next, and comes back to PickSides if dice
      // were thrown.
      if (rerolling.IsRerollAvailable()) return void(rerollWish = command);
      note = "Not enough pips.\n";
      continue;
    }
    if (command.name != "t") {
      DoAnywhere(run, command);
      continue;
    }
    DiceInstanceData* die = DieOf(run, command.Number(0));
    // Turn refuses a side that is out of sight or one turn too many. A missing side number is -1,
    // which is never in sight.
    if (!die || !run.Turn(*die, command.Number(1))) note = "It can't be turned there.\n";
  }
}

bool HandPlayer::ThrowAgain(QuickRun& run) {
  if (!rerollWish) return false;
  // Taking the wish out before acting on it keeps it from being repeated at the next roll.
  const Command wish = *std::exchange(rerollWish, {});
  std::vector<DiceInstanceData*> dice;
  // Numbers that name no die are left out. An empty list, as after a bare "reroll", means all dice
  // to QuickRun::ThrowAgain.
  for (int number : wish.numbers)
    if (DiceInstanceData* die = DieOf(run, number)) dice.push_back(die);
  return run.ThrowAgain(dice);
}

void HandPlayer::VisitShop(QuickRun& run) {
  auto& shop = ShopSystem::Instance();
  while (true) {
    std::string screen = "SHOP:\n";
    // Slots that are no longer offered are hidden but keep their number, since Buy uses it as the
    // index: with slot 1 gone, the list reads 0, 2.
    for (size_t slot = 0; slot < shop.GetCurrentOffers().size(); ++slot)
      if (const ShopOffer& offer = shop.GetCurrentOffers()[slot]; offer.state == ShopOffer::State::Offered)
        screen += format("  {}: {} pips  {}\n", slot, shop.GetFacePipCost(slot), Card(offer.face));
    const Command command = Ask(
        screen + Dice(run) +
        format("[ buy OFFER DIE SIDE | respin ({} pips) | {} | done ]\n", shop.GetCurrentRespinCost(), MovePrices()));
    if (command.name == "done") return;
    if (command.name == "buy")
      Buy(run, command);
    else if (command.name != "respin")
      DoAnywhere(run, command);
    else if (!shop.RequestRespin())
      note = "Not enough pips.\n";
  }
}

void HandPlayer::Buy(QuickRun& run, const Command& command) {
  auto& shop = ShopSystem::Instance();
  const int slot = command.Number(0);
  // The range is tested first, because PurchaseFace already carries out the purchase and must not
  // get a bad index.
  if (slot < 0 || slot >= static_cast<int>(shop.GetCurrentOffers().size()) || !shop.PurchaseFace(slot))
    return void(note = "You can't buy that.\n");
  FacePlacementSystem::Instance().StartPlacement(shop.GetNextPendingFace(), Source::Shop);
  // Both ways settle the purchase: a placed face moves the shop on to the next pending one, a
  // refused place gives the purchase back.
  if (Place(run, command.Number(1), command.Number(2)))
    shop.AdvancePlacementIndex();
  else
    shop.RefundPurchase(slot);
}

void HandPlayer::OpenTable(QuickRun& run) {
  ChooseCurse(run);
  // The back room opens only if no curse is active, so accepting one costs the visit.
  if (!CurseManager::Instance().GetActiveCurse()) VisitBackRoom(run);
}

void HandPlayer::ChooseCurse(QuickRun& run) {
  const auto offers = CurseManager::Instance().GenerateCurseOptions(LoanSharkSystem::Instance().GetCurrentTable());
  if (offers.empty()) return;
  std::string screen = "THIS TABLE IS CURSED for all three debts. Bear a curse for one of its faces, or decline:\n";
  for (size_t i = 0; i < offers.size(); ++i) {
    screen += format("  {}: {}\n", i, Plain(offers[i].curse->Text().description));
    for (const FaceInstancePtr& face : offers[i].rewardFaces) screen += "       " + Card(face) + "\n";
  }
  while (true) {
    const Command command = Ask(screen + "[ accept CURSE | decline | look ]\n");
    if (command.name == "decline") return;
    // A missing number is -1 and fails the range check below, so a bare "accept" goes on to
    // DoAnywhere and the question is asked again.
    const int choice = command.Number(0);
    if (command.name == "accept" && choice >= 0 && choice < static_cast<int>(offers.size())) {
      CurseManager::Instance().AcceptCurse(offers[choice]);
      // The reward is chosen before the table goes on; declining skips it.
      return ChooseReward(run);
    }
    DoAnywhere(run, command);
  }
}

void HandPlayer::VisitBackRoom(QuickRun& run) {
  auto& room = BackRoomManager::Instance();
  const auto offers = room.GenerateBoonOptions(LoanSharkSystem::Instance().GetCurrentTable());
  if (offers.empty()) return;
  std::string screen = "THE BACK ROOM:\n";
  for (size_t i = 0; i < offers.size(); ++i) {
    const TrickText boon = offers[i].boon->Text();
    screen += format("  {}: {} pips  {}\n", i, offers[i].price,
                     offers[i].face ? Card(offers[i].face) : boon.name + ": " + Plain(boon.description));
  }
  while (true) {
    const Command command = Ask(screen + Dice(run) + "[ buy OFFER (a face: DIE SIDE) | pass | look ]\n");
    if (command.name == "pass") return;
    const int choice = command.Number(0);
    // The order of these branches matters: PurchaseBoon is reached only with a valid index, and a
    // place is looked for only after it has succeeded.
    if (command.name != "buy" || choice < 0 || choice >= static_cast<int>(offers.size()))
      DoAnywhere(run, command);
    else if (!room.PurchaseBoon(offers[choice]))
      note = "Not enough pips.\n";
    else if (!offers[choice].face || Place(run, command.Number(1), command.Number(2)))
      return;
  }
}

void HandPlayer::ChooseReward(QuickRun& run) {
  auto& rewards = SkipRewards::Instance();
  // The loop has no exit of its own. It relies on IsWaiting, asked anew after each command, to
  // tell when the choice is settled.
  while (rewards.IsWaiting()) {
    std::string screen = "CHOOSE ONE:\n";
    for (size_t i = 0; i < rewards.GetFaces().size(); ++i)
      screen += format("  {}: {}\n", i, Card(rewards.GetFaces()[i]));
    const Command command = Ask(screen + format("  or {} pips\n", rewards.GetPips()) + Dice(run) +
                                "[ take FACE DIE SIDE | pips | look ]\n");
    const int choice = command.Number(0);
    if (command.name == "pips")
      rewards.ChoosePips();
    else if (command.name != "take" || choice < 0 || choice >= static_cast<int>(rewards.GetFaces().size()))
      DoAnywhere(run, command);
    else if (rewards.ChooseFace(rewards.GetFaces()[choice]))
      Place(run, command.Number(1), command.Number(2));
  }
}

void HandPlayer::VisitTable(QuickRun& run) {
  auto& shark = LoanSharkSystem::Instance();
  while (true) {
    std::string screen = "BETWEEN TWO DEBTS. This table:";
    // The arrow marks the debt that comes next: at the second one, the amounts might read $100
    // >$150 $200.
    for (int debt = 1; debt <= 3; ++debt)
      screen += format(" {}${}", debt == shark.GetCurrentDebtInTable() ? ">" : "", shark.GetDebtOfTable(debt));
    screen +=
        "\nThe collector's trick at the third: " + Plain(BossRoundModifierManager::Instance().GetDescription()) + "\n";
    // Asked anew on each pass, because a skip moves on to the next debt, and that may be the
    // collector's, which can't be skipped.
    const bool canSkip = !shark.IsCollectorsDebt();
    if (canSkip) {
      screen += "Whoever skips this debt may choose among";
      for (const auto& face :
           SkipRewards::Instance().GetFacesFor(shark.GetCurrentTable(), shark.GetCurrentDebtInTable()))
        screen += " " + Card(face) + ";";
      screen += format(" or {} pips.\n", SkipRewards::GetPipsForSkip());
    }
    const std::optional<int> diePrice = ShopDiceManager::Instance().GetCurrentDiceCost();
    const Command command =
        Ask(screen + Dice(run) +
            format("[ next begins the debt | {}die (a blank one, {}) | {}{} ]\n", canSkip ? "skip | " : "",
                   diePrice ? format("{} pips", *diePrice) : "none left", TricksPrice(), MovePrices()));
    // Leaves the debt itself to SitDown, which calls BeginDebt after this returns.
    if (command.name == "next") return;
    if (command.name == "skip" && canSkip)
      SkipDebt(run);
    else if (command.name == "die")
      note = run.BuyDie() ? "A new blank die.\n" : "You can't buy one.\n";
    else if (command.name != "tricks" || !shark.IsCollectorsDebt())
      DoAnywhere(run, command);
    else if (!ShopSystem::Instance().RespinModifiers())
      note = "Not enough pips.\n";
  }
}

void HandPlayer::SkipDebt(QuickRun& run) {
  auto& shark = LoanSharkSystem::Instance();
  // Read before the skip, which moves the shark on. Both the summary and the reward belong to the
  // debt left behind: skipping debt 1 of table 2 is noted as 2.1:skipped.
  const int table = shark.GetCurrentTable(), debt = shark.GetCurrentDebtInTable();
  shark.SkipCurrentDebt();
  commands.summary += format(" {}.{}:skipped", table, debt);
  SkipRewards::Instance().OfferForSkip(table, debt);
  ChooseReward(run);
}

}  // namespace DiceGame
