/*
 * Shows the explanation of an answer and opens its link on request.
 */
#include "duel/review/ReportQuestionExplanationPopup.h"

#include "engine/objects/ComponentClass.h"
#include "platform/AddressOpener.h"

namespace vexmo::duel {

void ReportQuestionExplanationPopup::Awake() {
  // Reads _linkUrl at the click, so one handler serves whichever model was set last.
  _actionButton->OnClick.Add({this, [this] { platform::AddressOpener::Get().Open(_linkUrl); }});
}

void ReportQuestionExplanationPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto data = ui::ModelAs<ReportQuestionExplanationPopupData>(viewModel);
  if (!data) return;
  _body->Content = data->model.explanation;
  _linkUrl = data->model.linkUrl;
}

const Register<ReportQuestionExplanationPopup> registered;

}  // namespace vexmo::duel
