#pragma once

#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/PopupDisplayerHelper.h"

namespace vexmo::login {

// The loading overlay of the login. Requests wait for their server as long as it takes, so when nothing comes of them
// a message takes the overlay's place, until the player tries again or the answer has come after all.
class LoginWait : public Component {
 public:
  Event<> OnTryAgain;

  void Begin(ui::LoadingTextPosition textPosition = ui::LoadingTextPosition::Top);
  void End();
  void TellOfRefusal();

  void Update() override;

  static constexpr auto Fields() { return FieldTable(Field("popups", &LoginWait::_popupHelper)); }

 private:
  void Tell(const std::string& header, const std::string& body);
  void CloseMessage();
  void TryAgain(ui::GenericPopupData::PopupResult);

  Ref<ui::PopupDisplayerHelper> _popupHelper;
  Ref<ui::UIViewController> _message;
  ui::LoadingTextPosition _textPosition = ui::LoadingTextPosition::Top;
  bool _isWaiting = false;
  double _waited = 0;   // seconds
  double _stalled = 0;  // the last of them, in which no request was under way
};

}  // namespace vexmo::login
