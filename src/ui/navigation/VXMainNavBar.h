#pragma once

#include "ui/navigation/UINavBar.h"

namespace vexmo::ui {

// The bar of the home screen. The server's settings decide which pages it shows.
class VXMainNavBar : public UINavBar {
 public:
  void Start() override;

 private:
  void OnSettingsReceived() { Refresh(); }
};

}  // namespace vexmo::ui
