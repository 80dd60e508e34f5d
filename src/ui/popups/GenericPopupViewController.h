/*
 * The view of a popup described by GenericPopupData. Three small handlers each turn their event
 * into one PopupResult and pass it to HandleResult, so an answer takes the same path whichever
 * handler got it. Fields() ties the names used in templates to the members, on top of those of
 * UIViewController.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/CustomTintedButton.h"

namespace vexmo::ui {

class GenericPopupViewController : public UIViewController {
 public:
  using PopupResult = GenericPopupData::PopupResult;

  // False on a fresh view, since the member starts that way.
  bool IsDismissable() const { return _isDismissable; }

  void SetModel(const ViewModelRef& viewModel) override;
  std::string GetTrackingValue() const override;

  void Awake() override;

  static constexpr auto Fields() {
    using P = GenericPopupViewController;
    // The strings are what templates refer to: a member can be renamed freely, a string can't
    // without changing the templates too. The tint is the one Optional entry, so code that uses
    // _buttonAcceptTinted must reckon with an empty reference.
    return ExtendFields<UIViewController>(
        Field("panel", &P::_layoutRectTransform), Field("picture", &P::_picture), Field("headerText", &P::_headerText),
        Field("bodyText", &P::_bodyText), Field("okButton", &P::_buttonOk), Field("acceptButton", &P::_buttonAccept),
        Field("declineButton", &P::_buttonDecline), Field("dismissButton", &P::_buttonDismiss),
        Field("choiceButtons", &P::_choiceButtonContainer), Field("opaqueBackground", &P::_opaqueBackground),
        Field("overlayBackground", &P::_overlayBackground), Field("redChoiceColor", &P::_redChoiceColor),
        Optional("acceptButtonTint", &P::_buttonAcceptTinted), Field("maxRowsBeforeExpand", &P::_maxRowsBeforeExpand));
  }

 private:
  void TintAcceptButton(TwoColorTintedColor* colour);
  void SetUpOk();
  void SetUpChoice();
  void SetUpDismiss();
  void OnAccept() { HandleResult(PopupResult::Accept); }
  void OnDecline() { HandleResult(PopupResult::Decline); }
  void OnDismiss() { HandleResult(PopupResult::Dismiss); }
  void HandleResult(PopupResult result);
  void SetHeaderText(const GenericPopupData::OptionalText& text);
  void SetBodyText(const GenericPopupData::OptionalText& text);
  void SetBackground(GenericPopupData::BackgroundType type);
  void TryExpandPopupToMatchText();
  VXButton* BlurButton() const;

  Ref<GameObject> _layoutRectTransform;
  Ref<Image> _picture;
  Ref<Text> _headerText, _bodyText;
  Ref<VXButton> _buttonOk, _buttonAccept, _buttonDecline, _buttonDismiss;
  Ref<GameObject> _choiceButtonContainer;
  Ref<VXButton> _opaqueBackground, _overlayBackground;
  Ref<TwoColorTintedColor> _redChoiceColor;
  Ref<CustomTintedButton> _buttonAcceptTinted;
  int _maxRowsBeforeExpand = 5;
  // Shared ownership: the data stays alive as long as this view holds it, even if the caller lets
  // go of it.
  std::shared_ptr<GenericPopupData> _data;
  bool _isDismissable = false;
};

}  // namespace vexmo::ui
