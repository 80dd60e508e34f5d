#pragma once

#include "privacy/consent/PrivacyManager.h"
#include "privacy/elements/ButtonElement.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

// A card over the page of the player's data. It shows what the server has answered.
class AbstractDataManagementView : public Component {
 public:
  virtual void Open();
  virtual void Dismiss() { Object().SetActive(false); }  // by its close button or the back key
  virtual void Close() { Object().SetActive(false); }    // with the page
  bool IsOpen() const { return Object().IsActive(); }
  void Awake() override;

  static constexpr auto Fields() {
    using V = AbstractDataManagementView;
    return FieldTable(Field("title", &V::_title), Field("description", &V::_description),
                      Optional("status", &V::_status), Field("close", &V::_closeButton));
  }

 protected:
  virtual PrivacyManager::Change Subject() const { return {}; }
  virtual void OnDataRequestStatusResponse(const PrivacyResponseModel&) {}
  virtual void ShowUnanswered() {}
  virtual void ShowUnknown() {}  // whether something was asked for
  void FollowStatus();           // for as long as it is open
  void ShowStatus();

  // The receiver of a request that changes the status. What the server tells of the time before it is passed over.
  PrivacyManager::Receiver AwaitChange();
  void Complain(std::string_view key);
  static PrivacyManager& Privacy();
  static void Report(std::string_view interaction);

  Ref<TextElement> _title, _description, _status;

 private:
  Routine AskRepeatedly();

  Ref<ButtonElement> _closeButton;
  RoutineHandle _asking;
};

}  // namespace vexmo::privacy
