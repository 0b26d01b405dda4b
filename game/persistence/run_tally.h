#pragma once

#include "engine/storage/saved_record.h"

// What is counted of the run that is being played. It lies in the player's records like everything else, but belongs to
// this copy of the game alone. Each part starts anew with what it is named after.
namespace DiceGame {

using Count = std::int64_t;

struct SessionTally : Engine::SavedRecord {
  Count pipsUnspent = Keep(&pipsUnspent, "currentSessionPipsUnspent");
  Count pipsFromPipGain = Keep(&pipsFromPipGain, "currentSessionPipsFromPipGain");
  Count comebackActivations = Keep(&comebackActivations, "currentSessionComebackActivations");
  Count yinYangLandings = Keep(&yinYangLandings, "currentSessionYinYangLandings");
  Count etchedFaces = Keep(&etchedFaces, "currentSessionEtchedFaces");
  Count maxEtchedFaces = Keep(&maxEtchedFaces, "currentSessionMaxEtchedFaces");
  Count rotations = Keep(&rotations, "currentSessionRotations");
  Count shopRerolls = Keep(&shopRerolls, "currentSessionShopRerolls");
  Count facesPurchased = Keep(&facesPurchased, "currentSessionFacesPurchased");
  bool openedShop = Keep(&openedShop, "currentSessionOpenedShop");
  bool purchasedAnything = Keep(&purchasedAnything, "currentSessionPurchasedAnything");
  Count diceCount = Keep(&diceCount, "currentSessionDiceCount");
  Count maxDiceCount = Keep(&maxDiceCount, "currentSessionMaxDiceCount");
  Count debtsInRound1 = Keep(&debtsInRound1, "currentSessionDebtsInRound1");
  Count debtsInRound2 = Keep(&debtsInRound2, "currentSessionDebtsInRound2");
  Count debtsInRound3 = Keep(&debtsInRound3, "currentSessionDebtsInRound3");
  Count debtsInRound4 = Keep(&debtsInRound4, "currentSessionDebtsInRound4");
  Count maxFacesOnDie = Keep(&maxFacesOnDie, "currentSessionMaxFacesOnDie");
};

struct DebtTally : Engine::SavedRecord {
  Count pipsSpent = Keep(&pipsSpent, "currentDebtPipsSpent");
  Count diceCount = Keep(&diceCount, "currentDebtDiceCount");
  Count facesPurchased = Keep(&facesPurchased, "currentDebtFacesPurchased");
  // In which the debt was covered.
  Count round = Keep(&round, "currentDebtRound");
  bool hadComebackOnFinalRound = Keep(&hadComebackOnFinalRound, "currentDebtHadComebackOnFinalRound");
};

struct TableTally : Engine::SavedRecord {
  Count pipsSpent = Keep(&pipsSpent, "currentTablePipsSpent");
  Count rotations = Keep(&rotations, "currentTableRotations");
  Count diceCount = Keep(&diceCount, "currentTableDiceCount");
  Count totalRounds = Keep(&totalRounds, "currentTableTotalRounds");
  Count maxRound = Keep(&maxRound, "currentTableMaxRound");
  bool shopOpened = Keep(&shopOpened, "currentTableShopOpened");
  // In which each debt was covered; a skipped debt leaves none.
  std::vector<Count> debtRounds = Keep(&debtRounds, "currentTableDebtRounds");
  Count facesPurchasedInRound1 = Keep(&facesPurchasedInRound1, "currentTableFacesPurchasedInRound1");
};

struct ShopVisitTally : Engine::SavedRecord {
  bool purchasedAnything = Keep(&purchasedAnything, "currentShopSessionPurchasedAnything");
  Count facesPurchased = Keep(&facesPurchased, "currentShopSessionFacesPurchased");
  Count pipsSpent = Keep(&pipsSpent, "currentShopSessionPipsSpent");
};

struct RunTally : Engine::SavedRecord {
  Count score = Keep(&score, "currentScore");
  // Never counted, but part of the file.
  Count currentTable = Keep(&currentTable, "currentTable", 1);
  Count currentDebt = Keep(&currentDebt, "currentDebt", 1);
  Count currentRound = Keep(&currentRound, "currentRound");
  SessionTally session = Keep(&session, "");
  DebtTally debt = Keep(&debt, "");
  TableTally table = Keep(&table, "");
  std::string lastRefundedFaceID = Keep(&lastRefundedFaceID, "lastRefundedFaceID");
  // Times in a row that a face was given back and bought again.
  Count sameFaceRefundRepurchaseCount = Keep(&sameFaceRefundRepurchaseCount, "sameFaceRefundRepurchaseCount");
  ShopVisitTally shopVisit = Keep(&shopVisit, "");
};

}  // namespace DiceGame
