#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/InputField.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

struct ReportUserModel : ui::IViewModel {
  account::VexmoUser Opponent;
  int64_t ChatID = 0;  // of the most recent thread with them; 0 for none

  bool IsValid() const { return true; }
};

// Blocks, unblocks or reports another player. A report blocks them too.
class ReportUserPopup : public ui::UIViewController {
 public:
  // For the button of another view that leads here.
  static void Open(const account::VexmoUser& opponent, int64_t chatId, const UIViewController& from,
                   const Component& button);
  static std::string ButtonLabel(const account::VexmoUser& opponent);

  void SetModel(const ui::ViewModelRef& viewModel) override;
  std::string GetTrackingValue() const override { return std::to_string(_opponent.userId); }

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    using P = ReportUserPopup;
    return ExtendFields<UIViewController>(
        Field("avatar", &P::_opponentAvatar), Field("name", &P::_opponentName), Field("link", &P::_linkButton),
        Field("block", &P::_blockButton), Field("unblock", &P::_unblockButton),
        Field("reportAndBlock", &P::_reportAndBlockButton), Field("report", &P::_reportButton),
        Field("submit", &P::_submitReportButton), Field("close", &P::_closeButton),
        Field("reason", &P::_reportReasonDropdown), Field("message", &P::_reportMessageInputField),
        Field("messageField", &P::_reportMessageField), Field("reportOrBlockGroup", &P::_reportOrBlockUIGroup),
        Field("notBlockedGroup", &P::_notBlockedUIGroup), Field("blockedGroup", &P::_blockedUIGroup),
        Field("reasonGroup", &P::_reportReasonUIGroup), Field("confirmGroup", &P::_confirmUIGroup));
  }

 private:
  enum Reason { NoReason, ChatAbuse, BadUsername, Other };  // in the order of the list

  void OnLink();
  void OnBlock();
  void OnUnblock();
  void OnReport();
  void OnSubmit();
  void RefreshForm();
  void ReportUser(int reason, const std::string& message);
  void FollowBlock();
  void ShowBlockState();
  void SetNewUIGroupActive(GameObject& group);
  void Track(const Component& element, std::string_view deed) const;

  Ref<UserAvatar> _opponentAvatar;
  Ref<Text> _opponentName;
  Ref<ui::VXButton> _linkButton, _blockButton, _unblockButton, _reportAndBlockButton, _reportButton;
  Ref<ui::VXButton> _submitReportButton, _closeButton;
  Ref<Dropdown> _reportReasonDropdown;
  Ref<InputField> _reportMessageInputField;
  Ref<GameObject> _reportMessageField;  // with its frame
  Ref<GameObject> _reportOrBlockUIGroup, _notBlockedUIGroup, _blockedUIGroup, _reportReasonUIGroup, _confirmUIGroup;
  Ref<GameObject> _currentUIGroup;
  account::VexmoUser _opponent;
  int64_t _chatID = 0;
};

}  // namespace vexmo::social
