/*
 * Lets a player report, block or unblock an opponent in one popup. Open wraps the opponent and the
 * chat in a model, and SetModel copies both and shows the matching block state. From there the
 * buttons switch between groups of controls, of which _currentUIGroup remembers the visible one.
 * Requests go out without waiting, and the popup follows the block state when it is refreshed.
 */
#include "social/report/ReportUserPopup.h"

#include "account/LocalPlayer.h"
#include "engine/core/Strings.h"
#include "privacy/hub/ZephCenter.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using connector::ReportContext;
using services::Localisation;
using tracking::Tracking;

namespace {
// Takes every failed request of the popup, so the player gets no message about it.
void LogFailure(const std::exception& error) { Log::Warning(error.what()); }
}  // namespace

void ReportUserPopup::Open(const VexmoUser& opponent, int64_t chatId, const UIViewController& from,
                           const Component& button) {
  const auto model = std::make_shared<ReportUserModel>();
  model->Opponent = opponent;
  model->ChatID = chatId;
  ui::UISystem::Instance()->ShowPopup<ReportUserPopup>(model);
  Tracking::TrackGuiInteraction(from.GetTag(), from.GetTrackingValue(), button.Name(),
                                fmt::format("open {}", opponent.userId));
}

std::string ReportUserPopup::ButtonLabel(const VexmoUser& opponent) {
  return VexmoFriendMethods::Instance().UserIsBlocked(opponent) ? Terms::UNBLOCK_PLAYER_DESC()
                                                                : Terms::report_or_block_button();
}

void ReportUserPopup::Awake() {
  using P = ReportUserPopup;
  _linkButton->OnClick.Add({this, &P::OnLink});
  _blockButton->OnClick.Add({this, &P::OnBlock});
  _unblockButton->OnClick.Add({this, &P::OnUnblock});
  _reportButton->OnClick.Add({this, &P::OnReport});
  _reportAndBlockButton->OnClick.Add({this, &P::OnReport});
  _submitReportButton->OnClick.Add({this, &P::OnSubmit});
  // Goes back to the block or unblock group and doesn't close the popup.
  _closeButton->OnClick.Add({this, &P::ShowBlockState});
  _reportReasonDropdown->OnValueChanged.Add({this, [this](int) { RefreshForm(); }});
  _reportMessageInputField->OnValueChanged.Add({this, [this](std::string) { RefreshForm(); }});
  // A block is confirmed after the click has been handled, so the group is chosen anew on each
  // refresh.
  OnRefresh.Add({this, &P::FollowBlock});
}

void ReportUserPopup::Start() {
  UIViewController::Start();
  _linkButton->Text->Content =
      FillIn(Terms::policy_center_description_text(), {"<color=#0070C8>" + Terms::policy_center_button() + "</color>"});
  // The order must match the constants that the index is compared with: NoReason, ChatAbuse,
  // BadUsername and Other.
  _reportReasonDropdown->SetOptions({Localisation::Text("report_reason_none"), Localisation::Text("report_reason_chat"),
                                     Localisation::Text("report_reason_name"),
                                     Localisation::Text("report_reason_other")});
}

void ReportUserPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<ReportUserModel>(viewModel);
  // A model of another type leaves the popup as it was.
  if (!model) return;
  _opponent = model->Opponent;
  _chatID = model->ChatID;
  _opponentAvatar->SetAvatar(_opponent.GetCosmeticsData());
  _opponentName->Content = _opponent.username.value_or("");
  // Both groups are hidden first, as either may be active in the view. ShowBlockState then turns
  // one back on.
  _notBlockedUIGroup->SetActive(false);
  _blockedUIGroup->SetActive(false);
  _reportOrBlockUIGroup->SetActive(true);
  ShowBlockState();
  RefreshForm();
}

void ReportUserPopup::OnLink() {
  auto& terms = privacy::ZephCenter::TermsOfService();
  // Terms already accepted open as a web page, otherwise they open in the current language within
  // the centre.
  terms.HasBeenAccepted() ? terms.OpenTermsPageUrl() : terms.Open(services::CurrentCentreLanguage());
  Tracking::TrackGuiInteraction(GetTag(), GetTrackingValue(), _linkButton->Name(), "open");
}

void ReportUserPopup::OnBlock() {
  // Doesn't switch the group itself. FollowBlock does so once the block shows in the friend data.
  VexmoFriendMethods::Instance().BlockUser(_opponent).Catch(LogFailure);
  Track(*_blockButton, "blocked");
}

void ReportUserPopup::OnUnblock() {
  VexmoFriendMethods::Instance().UnblockUser(_opponent).Catch(LogFailure);
  Track(*_unblockButton, "unblocked");
}

void ReportUserPopup::OnReport() {
  Track(*_reportButton, "report");
  SetNewUIGroupActive(*_reportReasonUIGroup);
}

void ReportUserPopup::OnSubmit() {
  // Reads the form before the reason is reset below, since with NoReason nothing would be sent.
  ReportUser(_reportReasonDropdown->Index(), _reportMessageInputField->Value());
  Track(*_submitReportButton, "report");
  _reportReasonDropdown->SetIndex(NoReason);
  SetNewUIGroupActive(*_confirmUIGroup);
}

void ReportUserPopup::RefreshForm() {
  const int reason = _reportReasonDropdown->Index();
  // Only Other asks for a text, and it can't be submitted while that is empty. ChatAbuse can be
  // submitted at once, and NoReason not at all.
  _reportMessageField->SetActive(reason == Other);
  _submitReportButton->SetInteractable(reason == Other ? !_reportMessageInputField->Value().empty()
                                                       : reason != NoReason);
}

void ReportUserPopup::ReportUser(int reason, const std::string& message) {
  // An opponent without a valid ID, such as 0, is neither reported nor blocked.
  if (reason == NoReason || _opponent.userId < 1) return;
  // The typed message goes only into the generic report. A chat report carries the chat ID
  // instead, which is 0 if Open was given no thread.
  const ReportContext context = reason == ChatAbuse     ? ReportContext::createChatReport(_chatID)
                                : reason == BadUsername ? ReportContext::cretaeBadUsernameReport()
                                                        : ReportContext::createGenericReport(message);
  account::UserMethods().ReportUser({}, _opponent.userId, context).Catch(LogFailure);
  auto& friends = VexmoFriendMethods::Instance();
  // A report also blocks the opponent, without waiting for the report to succeed. Someone already
  // blocked isn't blocked twice.
  if (!friends.UserIsBlocked(_opponent)) friends.BlockUser(_opponent).Catch(LogFailure);
}

// The server may refuse a block, too.
void ReportUserPopup::FollowBlock() {
  // Acts only while one of the two block groups is showing, so a refresh doesn't pull the player
  // out of the report form or away from the confirmation.
  if (_currentUIGroup == _blockedUIGroup || _currentUIGroup == _notBlockedUIGroup) ShowBlockState();
}

void ReportUserPopup::ShowBlockState() {
  SetNewUIGroupActive(VexmoFriendMethods::Instance().UserIsBlocked(_opponent) ? *_blockedUIGroup : *_notBlockedUIGroup);
}

void ReportUserPopup::SetNewUIGroupActive(GameObject& group) {
  // The old group is hidden before the new one is shown. If both are the same, as when FollowBlock
  // finds no change, the reverse order would leave it hidden.
  if (_currentUIGroup) _currentUIGroup->SetActive(false);
  _currentUIGroup = group;
  group.SetActive(true);
}

// Puts the deed and the opponent's ID into one value, such as "blocked 42" for user 42.
void ReportUserPopup::Track(const Component& element, std::string_view deed) const {
  Tracking::TrackGuiInteraction(GetTag(), GetTrackingValue(), element.Name(),
                                fmt::format("{} {}", deed, _opponent.userId));
}

const Register<ReportUserPopup> registered;

}  // namespace vexmo::social
