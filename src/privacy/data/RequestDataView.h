#pragma once

#include "privacy/data/AbstractDataManagementView.h"
#include "privacy/elements/InputTextElement.h"

namespace vexmo::privacy {

// Asks for a copy of the player's data by mail, and shows the password that opens it.
class RequestDataView : public AbstractDataManagementView {
 public:
  void Open() override;
  void Awake() override;

  static constexpr auto Fields() {
    using V = RequestDataView;
    return ExtendFields<AbstractDataManagementView>(Field("email", &V::_emailInput), Field("send", &V::_sendButton));
  }

 protected:
  void OnDataRequestStatusResponse(const PrivacyResponseModel& answer) override;
  void ShowUnanswered() override;

 private:
  void OnEmailChanged(std::string text);
  void Send();
  void ShowDefault();
  void Show(std::string_view descriptionKey, const std::string& status, bool canSend);

  Ref<InputTextElement> _emailInput;
  Ref<ButtonElement> _sendButton;
};

}  // namespace vexmo::privacy
