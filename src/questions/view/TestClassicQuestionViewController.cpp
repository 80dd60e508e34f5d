/*
 * Puts the model's first question on a card and adds its picture once that is downloaded. A model
 * of another type or without questions changes nothing.
 */
#include "questions/view/TestClassicQuestionViewController.h"

namespace vexmo::questions {

void TestClassicQuestionViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<TestQuestionViewModel>(viewModel);
  if (!model || model->Questions.empty()) return;
  _downloads->TryDownloadAllImageQuestionsForRound(model->Questions, "", 0, true);
  _card->SetQuestion(model->Questions.front());
  // A routine still waiting for an earlier model's picture would otherwise put it on the new
  // question.
  StopRoutines();
  if (model->Questions.front().IsImageQuestion()) StartRoutine(ShowPicture());
}

Routine TestClassicQuestionViewController::ShowPicture() {
  co_await _downloads->WaitForDownloadToComplete(0);
  _card->SetPicture(_downloads->GetTextureForQuestionIndex(0));
}

const Register<TestClassicQuestionViewController> registered;

}  // namespace vexmo::questions
