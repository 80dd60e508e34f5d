#pragma once

#include "login/languages/FlagGridComponent.h"
#include "ui/views/UIViewController.h"

namespace vexmo::login {

// The game's language, chosen by its flag. All texts follow at once, and turn back when the player doesn't save.
class ChooseCountryViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    using V = ChooseCountryViewController;
    return ExtendFields<UIViewController>(Field("flagGrid", &V::_flagGrid), Field("saveButton", &V::_saveButton));
  }

 private:
  void Preview(services::VXLanguage language);
  void AnimateGrid() { StartRoutine(_flagGrid->AnimateInGrid()); }
  void ResetGrid();
  void RestoreLanguage();
  void Save();

  Ref<FlagGridComponent> _flagGrid;
  Ref<ui::VXButton> _saveButton;
  std::string _persistedLanguage;  // of the texts, once this closes
};

}  // namespace vexmo::login
