/*
 * Reads the credits from a content file and lists them on a page that scrolls, one heading and one
 * text for each section.
 */
#include "game/ui/settings/credits_panel_ui.h"

#include "engine/storage/content_file.h"
#include "engine/widgets/scroll_view.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Each field gives Bind its own address and its key in the file. A key changed here must change in
// the file, too.
struct CreditsSection final : Record {
  std::string title = Bind(&title, "title");
  std::string text = Bind(&text, "text");
};

// content/credits.json
struct Credits final : Record {
  std::vector<CreditsSection> sections = Bind(&sections, "sections");
};

}  // namespace

void CreditsPanelUI::Created() {
  Widget& content = BuildPage("Credits", Ground::Room);
  Image& panel = AddWidget<Image>(content, "Panel", Place::Fill({Margin, Margin, 196, 80}), Look::Panel());
  auto& list = AddWidget<ScrollView>(panel, "Credits list", Place::Fill(Insets::All(44)),
                                     Layout{.kind = Layout::Kind::Column, .spacing = 12, .stretches = true});
  Credits credits;
  ReadContent("credits.json", credits);
  for (const CreditsSection& section : credits.sections) {
    AddWidget<Label>(list, "Heading", Place{}, section.title, TextStyle{.font = Font::Display, .size = 40},
                     Look::Coins);
    // The added line break sets a section apart from the next heading, beyond the spacing of the
    // list.
    AddWidget<Label>(list, "Text", Place{}, section.text + "\n", TextStyle{.size = 30}).SetWraps(true);
  }
}

}  // namespace DiceGame
