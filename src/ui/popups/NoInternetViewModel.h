#pragma once

#include "ui/popups/GenericPopupData.h"

namespace vexmo::ui {

// For the view named NoInternetPopup.
struct NoInternetViewModel : IViewModel {
  std::string TitleText;
  std::string BodyText;
  Action<GenericPopupData::PopupResult> Callback;

  bool IsValid() const { return bool(Callback); }
};

}  // namespace vexmo::ui
