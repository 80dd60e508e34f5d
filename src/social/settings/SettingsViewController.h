#pragma once

#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::social {

struct SettingsViewModel : ui::IViewModel {};

class SettingsViewScroller : public ui::BaseScroller<SettingsViewModel> {
 protected:
  void AddCells() override;

 private:
  void AddGroup(std::initializer_list<const char*> cells);
};

// What the player switches reaches the server when this screen is left.
class SettingsViewController : public ui::BaseScrollerViewController<SettingsViewModel, SettingsViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void Awake() override;

 private:
  void Refresh() { _scroller->Init(std::make_shared<SettingsViewModel>()); }
};

}  // namespace vexmo::social
