/*
 * Sets a popup up from its GenericPopupData and turns taps into results. SetModel picks buttons,
 * picture, texts and background by the popup's type. Each button leads to HandleResult, which lets
 * the data's callback refuse before the popup leaves. Everything after SetModel relies on the data
 * it has stored.
 */
#include "ui/popups/GenericPopupViewController.h"

#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "services/texts/LocalisedText.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::ui {

namespace {
constexpr int UnitsInRow = 30;
constexpr int RowsAround = 3;

// An empty label keeps the template's text. For any other, the localising component is switched
// off first, so that it can't write its own text over the label.
void SetLabel(const VXButton& button, const std::string& label) {
  if (label.empty()) return;
  if (auto* usual = button.Text->GetComponent<services::LocalisedText>()) usual->SetEnabled(false);
  button.Text->Content = label;
}

// A picture named in the data wins, then the warning for critical choices, then one for questions
// or plain information.
std::string PictureOf(const GenericPopupData& data, bool isChoice) {
  if (!data.Picture.empty()) return data.Picture;
  if (data.PopupType == GenericPopupData::Type::ChoiceCritical) return "Popups/warning";
  return isChoice ? "Popups/question" : "Popups/info";
}
}  // namespace

void GenericPopupViewController::Awake() {
  UIViewController::Awake();
  _opaqueBackground->Object().SetActive(false);
  _overlayBackground->Object().SetActive(false);
}

void GenericPopupViewController::SetModel(const ViewModelRef& viewModel) {
  using enum GenericPopupData::Type;
  _data = ModelAs<GenericPopupData>(viewModel);
  // Off before the check, so that a popup without data offers no OK button; SetUpOk switches it on
  // again.
  _buttonOk->Object().SetActive(false);
  if (!_data || _data->PopupType == None) return Log::Error("Error showing Generic Popup - Data has not been set.");

  if (_data->ButtonAcceptOverrideColor) TintAcceptButton(_data->ButtonAcceptOverrideColor);
  // Comes after the override, so a critical choice is red whatever colour the data asks for.
  if (_data->PopupType == ChoiceCritical) TintAcceptButton(_redChoiceColor);
  const bool isChoice = _data->PopupType != Information && _data->PopupType != ForcedAccept;
  isChoice ? SetUpChoice() : SetUpOk();
  // The forced kinds get no dismiss handlers at all, so only their buttons can answer.
  _isDismissable = _data->PopupType != ChoiceForced && _data->PopupType != ForcedAccept;
  if (_isDismissable) SetUpDismiss();
  _picture->SetSprite(PictureOf(*_data, isChoice));
  SetHeaderText(_data->HeaderText);
  SetBodyText(_data->BodyText);
  SetBackground(_data->Background);
}

void GenericPopupViewController::TintAcceptButton(TwoColorTintedColor* colour) {
  if (!_buttonAcceptTinted)
    return Log::Error(
        "You're trying to override the ok buttons target graphics with a sprite but it does not use a sprite.");
  _buttonAcceptTinted->SetOverrideColor(colour);
}

void GenericPopupViewController::SetUpOk() {
  SetLabel(*_buttonOk, _data->ButtonOkText);
  _buttonOk->Object().SetActive(true);
  _buttonOk->OnClick.Add({this, &GenericPopupViewController::OnAccept});
}

void GenericPopupViewController::SetUpChoice() {
  SetLabel(*_buttonAccept, _data->ButtonAcceptText);
  SetLabel(*_buttonDecline, _data->ButtonDeclineText);
  _choiceButtonContainer->SetActive(true);
  _buttonAccept->OnClick.Add({this, &GenericPopupViewController::OnAccept});
  _buttonDecline->OnClick.Add({this, &GenericPopupViewController::OnDecline});
}

void GenericPopupViewController::SetUpDismiss() {
  _buttonDismiss->Object().SetActive(true);
  // Both backgrounds are wired although at most one of them is active; whatever is absent is
  // skipped.
  for (VXButton* button : {_buttonDismiss.Get(), _opaqueBackground.Get(), _overlayBackground.Get(), BlurButton()})
    if (button) button->OnClick.Add({this, &GenericPopupViewController::OnDismiss});
}

// The blur belongs to the popup layer, not to the popup, so under another displayer, or one
// without a blur, there is no button to wire.
VXButton* GenericPopupViewController::BlurButton() const {
  const auto* layer = dynamic_cast<UIPopupDisplayer*>(ParentDisplayer());
  return layer && layer->GetBlur() ? &layer->GetBlur()->Button() : nullptr;
}

void GenericPopupViewController::SetHeaderText(const GenericPopupData::OptionalText& text) {
  if (!text) return Log::Error("GenericPopupData.KeyHeader was null, could not set header Key.");
  _headerText->Content = *text;
}

void GenericPopupViewController::SetBodyText(const GenericPopupData::OptionalText& text) {
  if (!text) return Log::Error("GenericPopupData.KeyBody was null, could not set body Key.");
  _bodyText->Content = *text;
  // Measures the content that has just been set, so it has to come after it.
  TryExpandPopupToMatchText();
}

// Estimates the rows from the length of the text instead of measuring them. 200 units give 200 /
// 30 = 6, and 3 more make 9; with a limit of 7 the panel grows by two line heights. It never
// shrinks.
void GenericPopupViewController::TryExpandPopupToMatchText() {
  const int rows = int(Utf16Length(_bodyText->Content)) / UnitsInRow + RowsAround;
  const int extra = rows - _maxRowsBeforeExpand;
  if (extra < 1) return;
  RectTransform& panel = _layoutRectTransform->Transform;
  panel.SetHeight(panel.Size().y + float(extra) * _bodyText->LineHeight());
  panel.SetLocalPosition({});
}

// The other two kinds leave both of these off.
void GenericPopupViewController::SetBackground(GenericPopupData::BackgroundType type) {
  _overlayBackground->Object().SetActive(type == GenericPopupData::BackgroundType::DarkOverlay);
  _opaqueBackground->Object().SetActive(type == GenericPopupData::BackgroundType::Opaque);
}

// The buttons still react while the popup leaves, or below another one: an answer is taken from the top one only.
void GenericPopupViewController::HandleResult(PopupResult result) {
  // Without a displayer there is no order to check, and the answer is taken.
  if (ParentDisplayer() && ParentDisplayer()->GetCurrentView() != this) return;
  const auto& isAgreed = _data->ResultCallback;
  // No callback, or one whose owner is gone, counts as agreement. Only a false from a living one
  // keeps the popup open.
  if (isAgreed && !isAgreed.IsGone() && !isAgreed(result)) return;
  Navigateback();
  // Told only of a result that was agreed to, once leaving has been asked for.
  _data->OnPopupClosedCallback(result);
}

// The header stands for the popup in tracking; it is empty without data or header.
std::string GenericPopupViewController::GetTrackingValue() const { return _data ? _data->HeaderText.value_or("") : ""; }

const Register<GenericPopupViewController> registered;

}  // namespace vexmo::ui
