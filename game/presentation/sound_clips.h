/*
 * Looks up the clip for each of the game's sounds by name and keeps it under the moment it belongs
 * to. SoundManager inherits these fields, so its play methods use them directly and add volume and
 * pitch. The lookups run as default member initialisers whenever a SoundClips is built, in order
 * of declaration; a field may be given another clip afterwards, and the next sound takes it.
 */
#pragma once

#include <array>
#include <vector>

#include "engine/sound/clip.h"

namespace DiceGame {

// Which sound stands for what. Any may be absent, and then plays nothing.
struct SoundClips {
  using Clip = const Engine::Clip*;
  // An absent sound is a null pointer, which SoundManager skips or replaces by a related one.
  static Clip Named(const char* name) { return Engine::Clip::Find(name); }

  Clip menuButtonClickSound = Named("button_click");
  Clip menuButtonHoverSound = Named("button_hover");
  Clip menuNavigationSound = Named("navigation");
  Clip dialogConfirmSound = Named("dialog_confirm");
  Clip dialogOpenSound = Named("dialog_open");
  Clip dialogCloseSound = Named("dialog_close");

  Clip gameplaySubmitSound = Named("submit");
  Clip diceSelectionPlaySound = Named("run_start");
  Clip diceSelectionNavigationSound = Named("profile_step");
  Clip gameplayButtonHoverSound = Named("button_hover");
  Clip tooltipOpenSound = Named("tooltip");
  Clip sharkVoiceSound = Named("shark_voice");

  Clip shopButtonClickSound = Named("shop_click");
  Clip shopOfferHoverSound = Named("offer_hover");
  Clip shopOfferPurchaseSound = Named("offer_taken");
  Clip shopOfferDeselectedSound = Named("offer_returned");
  Clip slotMachineSwitchSound = Named("reel_step");
  Clip slotMachineStopSound = Named("reel_stop");
  Clip dicePurchaseSound = Named("die_bought");
  Clip shopPurchaseConfirmSound = Named("shop_leave");

  Clip diceRollSound = Named("dice_roll");
  Clip diceSettledSound = Named("die_settled");
  Clip allDiceSettledSound = Named("all_dice_settled");
  Clip diceRevealSound = Named("die_reveal");
  Clip diceRevealScaleSound = Named("die_reveal_pop");
  // One of these is drawn at random for each impact, nulls left out; a clip listed twice comes up
  // twice as often as the others.
  std::vector<Clip> diceGroundImpactSounds{Named("die_on_felt")};
  // Without it, dice that meet sound as if they hit the ground.
  Clip diceToDiceImpactSound = Named("die_on_die");

  Clip faceSelectedGameplaySound = Named("face_selected");
  Clip faceDeselectedGameplaySound = Named("face_deselected");
  Clip faceHoverGameplaySound = Named("face_hover");
  Clip facePlacedSound = Named("face_placed");
  Clip faceRemovedSound = Named("face_removed");
  Clip faceEvolutionSound = Named("face_evolution");
  Clip faceBreakSound = Named("face_break");
  Clip diceFaceHighlightSound = Named("face_highlight");

  Clip pointsUpSound = Named("points_up");
  Clip pointsDownSound = Named("points_down");
  // Must stay above totalSounds, which copies it as its first entry during construction.
  Clip totalRevealSound = Named("total_reveal");
  // For less than 40 %, 70 % or all of the debt, and for more.
  std::array<Clip, 4> totalSounds{totalRevealSound, Named("total_bigger"), Named("total_massive"), Named("total_epic")};
  // Graded by the same shares as the totals; the first also stands in for a missing richer one.
  std::array<Clip, 4> coinSounds{Named("coin_normal"), Named("coin_bigger"), Named("coin_massive"), Named("coin_epic")};
  Clip scoreIncreaseSound = Named("score_increase");
  Clip landedNaturallyBonusSound = Named("landed_naturally");

  Clip newTableSound = Named("new_table");
  Clip debtClearedSound = Named("debt_cleared");
  Clip debtActiveSound = Named("debt_active");
  Clip bossRoundSound = Named("boss_round");
  Clip tableCompletedSound = Named("table_completed");
  Clip modifierRevealSound = Named("modifier_reveal");
  Clip curseDialogOpenSound = Named("curse_offered");
  Clip curseAcceptedSound = Named("curse_accepted");
  Clip backRoomOpenSound = Named("back_room");
  Clip boonPurchaseSound = Named("boon_bought");

  Clip gameOverSound = Named("game_over");
  Clip achievementUnlockedSound = Named("achievement");

  // Also heard for the two below where they are absent.
  Clip cantAffordSound = Named("cant_afford");
  Clip cantRotateSound = Named("cant_rotate");
  Clip errorSound = Named("error");

  Clip backgroundMusic = Named("music/table");
  Clip finalRoundMusic = Named("music/final-round");
  // While this is the piece of the moment, plain buttons make the menu's hover sound.
  Clip menuMusic = Named("music/menu");
};

}  // namespace DiceGame
