/*
 * Takes a new display name from the player and follows the request until it is accepted or
 * refused. SubmitNameChange checks what it can on its own, then hands the name to
 * PlayerProfileManager, whose events bring the answer back. The status line doubles as the state:
 * while it waits, typing changes no message and a further submit is ignored. Wait and End switch
 * the message and the button together, so requests should pass through these two.
 */
#include "game/ui/online/change_name_panel_ui.h"

#include "engine/text/plain.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/services/online/leaderboard_manager.h"
#include "game/services/online/player_profile_manager.h"
#include "game/ui/main_button.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr const char* Prompt = "Enter your new display name";
// Seconds that the good news stay.
constexpr float GoodNewsSeconds = 1.5f;

double Now() { return World::Current().GameClock().now; }

}  // namespace

void ChangeNamePanelUI::Created() {
  Widget& content = BuildPage("Change Name", Ground::Room);
  Image& panel = AddWidget<Image>(content, "Panel", Place::At({0.5f, 0.5f}, {0, 40}, {900, 460}), Look::Panel());
  currentNameText = &AddWidget<Label>(panel, "Current name", Place::Top(36, 50, 48), "",
                                      TextStyle{.size = 32, .isLiteral = true}, Look::Text);
  currentNameText->SetShrinks(true);
  PlayerProfileManager& profile = PlayerProfileManager::Instance();
  nameInputField =
      &AddWidget<TextField>(panel, "New name", Place::Top(108, 84, 48), "New name", TextField::Lines::One, 38);
  nameInputField->SetMostLetters(profile.maxNameLength);
  nameInputField->OnChanged.Subscribe(this, &ChangeNamePanelUI::OnNameInputChanged);
  nameInputField->OnEntered.Subscribe(this, &ChangeNamePanelUI::SubmitNameChange);
  status = &AddStatusLine(panel, Place::Top(206, 90, 48));
  submitButton =
      &AddButton(panel, "Submit", Place::At({0.5f, 0}, {0, 48}, {360, 88}), Look::ButtonKind::Brass, "Submit");
  submitButton->OnClick.Subscribe(this, &ChangeNamePanelUI::SubmitNameChange);
  submitButton->GetObject().Add<MainButton>();

  // The check is only the first half. The panel goes on waiting, with another message, until the
  // name is changed or refused.
  profile.OnNameChecked.Subscribe(this, [this] { Wait("Updating name..."); });
  profile.OnPlayerNameRefused.Subscribe(this, [this](const std::string& text) { End(text, Look::Bad); });
  profile.OnPlayerNameChanged.Subscribe(this, [this](const std::string&) {
    // After a login the service may also name a player who hasn't asked for it.
    if (!status->IsWaiting()) return;
    // Set only on success, so a refused name costs no waiting time.
    lastNameChangeTime = Now();
    // Rankings fetched earlier may still carry the old name.
    LeaderboardManager::Instance().InvalidateCache();
    nameInputField->SetText("");
    LoadCurrentName();
    End("✓ Name updated successfully!", Look::Good);
    closing = CallLater(this, GoodNewsSeconds, [this] { Hide(); });
  });
}

void ChangeNamePanelUI::Refresh() {
  // The good news of the last time no longer close anything.
  CancelCall(closing);
  nameInputField->SetText("");
  LoadCurrentName();
  // A request may still be under way when the page is opened again; its message then stays until
  // the answer comes.
  if (!status->IsWaiting()) End(Prompt, Look::QuietText);
}

void ChangeNamePanelUI::LoadCurrentName() {
  PlayFabManager& playFab = PlayFabManager::Instance();
  if (!playFab.IsAvailable()) return currentNameText->SetText("Current Name: Not connected");
  // Written before the request, so that it can't overwrite an answer that comes at once.
  currentNameText->SetText("Current Name: Loading...");
  playFab.GetPlayerDisplayName(
      this, [this](const std::string& name) { currentNameText->SetText("Current Name: " + name); },
      [this](const std::string&) { currentNameText->SetText("Current Name: Unknown"); });
}

void ChangeNamePanelUI::OnNameInputChanged(const std::string& newName) {
  // What was submitted goes its way, whatever is written meanwhile.
  if (status->IsWaiting()) return;
  const std::string fault = PlayerProfileManager::Instance().NameFault(newName);
  status->Tell(Stripped(newName).empty() ? Prompt : fault.empty() ? "Ready to submit" : fault);
}

void ChangeNamePanelUI::SubmitNameChange() {
  if (status->IsWaiting()) return;
  Play(&SoundManager::PlayDialogConfirmSound);
  // A change at 100 with a cooldown of 15 leaves 8.5 seconds at 106.5, which is rounded up to 9 so
  // that the message never says 0. The starting value of -999 lets the first change through.
  if (const double left = lastNameChangeTime + nameChangeCooldown - Now(); left > 0)
    return End(fmt::format("Please wait {:.0f}s before changing name again", std::ceil(left)), Look::Bad);
  const std::string name = nameInputField->Text();
  // From here on the tests run from the text itself to the connection. Each failure leaves through
  // End, which keeps the button usable and returns to the field.
  if (Stripped(name).empty()) return End("Please enter a name", Look::Bad);
  if (const std::string fault = PlayerProfileManager::Instance().NameFault(Stripped(name)); !fault.empty())
    return End(fault, Look::Bad);
  if (!PlayFabManager::Instance().IsAvailable()) return End("Not connected to PlayFab", Look::Bad);
  // The panel has to wait before the request starts, because the handler for a changed name
  // ignores answers while nothing is waited for.
  Wait("Checking name...");
  PlayerProfileManager::Instance().SetPlayerName(name);
}

void ChangeNamePanelUI::End(const std::string& message, Color color) {
  status->Tell(message, color);
  submitButton->SetInteractable(true);
  // An answer may arrive after the page was closed, and then the field must not take the focus.
  if (IsShowing()) nameInputField->Focus();
}

void ChangeNamePanelUI::Wait(const std::string& message) {
  status->TellWaiting(message);
  submitButton->SetInteractable(false);
}

}  // namespace DiceGame
