/*
 * Gives simple popups their common course. A derived class calls Present from SetModel with its
 * own model type, a button leads to Confirm or Answer, and Answer hands the result to the model's
 * callback and closes the popup.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

using PopupResult = ui::GenericPopupData::PopupResult;

struct TextPopupModel : ui::IViewModel {
  std::string TitleText;
  std::string BodyText;
  Action<PopupResult> Callback;  // not for the back key
};

// A title, a text and a button that accepts it, for one kind of model.
class TextPopup : public ui::UIViewController {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("title", &TextPopup::_titleText), Field("body", &TextPopup::_bodyText),
                                          Field("confirm", &TextPopup::_confirmButton));
  }

 protected:
  // Model needs the members of TextPopupModel; a type without them fails to compile.
  template <class Model>
  void Present(const ui::ViewModelRef& viewModel) {
    const auto model = ui::ModelAs<Model>(viewModel);
    // Refuse never returns, so the model is there for the lines below.
    if (!model) Refuse(TypeName<Model>());
    _titleText->Content = model->TitleText;
    _bodyText->Content = model->BodyText;
    _callback = model->Callback;
  }

  // Awake binds this virtual method, so a press reaches an override where there is one.
  virtual void Confirm() { Answer(PopupResult::Accept); }
  void Answer(PopupResult result);

 private:
  [[noreturn]] void Refuse(const std::string& modelName);

  Ref<Text> _titleText, _bodyText;
  Ref<Button> _confirmButton;
  Action<PopupResult> _callback;
};

}  // namespace vexmo::shell
