#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"

namespace Engine {

// A button that shows the chosen one of several options and opens the list of them. AddDropDown makes it.
class DropDown : public Button {
 public:
  explicit DropDown(std::vector<std::string> options);

  // The index of the chosen option; -1 for none.
  int Chosen() const { return chosen; }
  void Choose(int index);
  Event<int> OnChanged;

  bool IsOpen() const { return static_cast<bool>(list); }
  void Click() override;
  void Close();

  void Deactivated() override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  void Open();
  void AddRows(const Widget& panel);
  void ChooseByHand(int index);

  std::vector<std::string> options;
  int chosen = 0;
  // Covers the screen while it is open, so that a click anywhere closes it.
  Ref<Widget> list;
  InputAction closeAction{{"<Keyboard>/escape"}};
};

}  // namespace Engine
