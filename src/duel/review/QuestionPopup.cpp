/*
 * Shows a question with its right answer marked, and leads from there to a report. One class
 * drives two views, told apart by _isFullScreen: the full-screen one sends the form, while the
 * other marks both players' answers and leads on to the next popup. SetModel must come before a
 * report, and the button handlers check IsOnTop first, since a click can reach a popup that is not
 * the current one.
 */
#include "duel/review/QuestionPopup.h"

#include "account/LocalPlayer.h"
#include "duel/review/ReportQuestionExplanationPopup.h"
#include "engine/core/Log.h"
#include "platform/Device.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "services/images/CloudImageCache.h"
#include "services/texts/Localisation.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/ShowInformation.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using questions::AnswerIndex;
using services::Localisation;

namespace {

// Both text and link are needed, because the explanation popup has a button that opens the link.
bool HasExplanation(const questions::QuestionDataModel& question) {
  const auto& explanation = question.questionExplanation;
  return explanation && !explanation->explanation.empty() && !explanation->linkUrl.empty();
}

}  // namespace

void QuestionPopup::Awake() {
  _closeButton->OnClick.Add({this, &QuestionPopup::OnDismiss});
  _reportButton->OnClick.Add({this, &QuestionPopup::ReportQuestion});
  // The blur belongs to the displayer, so its button can be reached once the parents are set.
  // Popups on one displayer share it and hear the same click, so OnDismiss lets through just the
  // current view.
  OnParentsSet.Add({this, [this] {
                      if (auto* popups = dynamic_cast<ui::UIPopupDisplayer*>(ParentDisplayer()))
                        popups->GetBlur()->Button().OnClick.Add({this, &QuestionPopup::OnDismiss});
                    }});
}

void QuestionPopup::SetModel(const ui::ViewModelRef& viewModel) {
  // SendReport switches the button off, so a view that is used again needs it back.
  _reportButton->SetInteractable(true);
  _model = ui::ModelAs<QuestionPopupModel>(viewModel);
  if (!_model) return Log::Error("[QuestionPopup] view model was null");

  const auto& category = _model->CategoryModel;
  _categoryHeader->Show(category.name, category.GetColor());
  _badge->SetSprite(questions::CategorySpriteMapper::Instance().GetMap(category.id)->GetBadge());

  const auto& question = _model->QuestionModel;
  _card->SetQuestion(question);
  if (question.IsImageQuestion() && question.image)
    services::CloudImageCache::Instance().Get(question.image->GetUriForResolution(questions::ImageQuality::LDPI),
                                              {this, &QuestionPopup::ShowPicture});

  Object().SetActive(true);  // one that has waited is still off, and the buttons' looks are clips
  int answerIndex = 0;
  for (const auto& button : _answers->Buttons()) {
    button->Init(answerIndex, question.GetAnswerOptionByIndex(answerIndex), nullptr);
    // The old value is compared before the increment, so the button just set up at answerIndex is
    // the one marked.
    answerIndex++ == AnswerIndex::Correct ? button->SetAsCorrect() : button->SetAsDefault();
  }
  if (_isFullScreen) return;
  MarkAnswer(_model->FullRoundModel.playerATurn);
  MarkAnswer(_model->FullRoundModel.playerBTurn);
}

void QuestionPopup::ShowPicture(const SpriteRef& picture) {
  if (!picture) return Log::Error("Failed to download questionpopup sprite.");
  _card->SetPicture(picture);
}

void QuestionPopup::MarkAnswer(std::optional<PlayerTurnModel> turn) {
  // A turn may stop short of this question: with two answers and index 2 nothing is marked.
  if (!turn || size_t(_model->RoundQuestionIndex) >= turn->Answers.size()) return;
  const int answerIndex = turn->Answers[_model->RoundQuestionIndex].index;
  if (auto* button = _answers->ButtonOf(answerIndex))
    button->MarkUserAnswer(turn->User.GetCosmeticsData(), answerIndex == AnswerIndex::Correct, 0);
}

bool QuestionPopup::IsOnTop() const { return ParentDisplayer() && ParentDisplayer()->GetCurrentView() == this; }

void QuestionPopup::ReportQuestion() {
  if (!_model || !IsOnTop()) return;
  if (_isFullScreen) return SendReport();

  auto& screens = *ui::UISystem::Instance();
  // This popup goes before the next one is shown, and the blur stays on for it.
  screens.GetPopupDisplayer()->NavigateBackAndKeepBlur();
  if (HasExplanation(_model->QuestionModel))
    screens.ShowPopup(_explanationPopup,
                      std::make_shared<ReportQuestionExplanationPopupData>(*_model->QuestionModel.questionExplanation),
                      true);
  else
    screens.ShowPopup(_reportPopup, _model, true);
}

void QuestionPopup::SendReport() {
  // Checked before the button is switched off, so that the player can try again once online.
  if (!platform::Device::Get().IsOnline()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  _reportButton->SetInteractable(false);
  account::UserMethods()
      .RequestReportQuestion({.questionId = std::to_string(_model->QuestionModel.id),
                              .factual = _toggleFacts->GetValue(),
                              .spelling = _toggleSpelling->GetValue(),
                              .wrongCategory = _toggleCategory->GetValue(),
                              .badContent = _toggleInapropriate->GetValue(),
                              .comment = _comment->Value()})
      .Then([](const connector::Response&) {
        ui::ShowNotice(Localisation::Text("WORKSHOP_REVIEW_COMPLETE_TITLE") + " " +
                       Localisation::Text("QUESTION_REPORTED_MESS"));
      })
      .Catch([](const std::exception&) { ui::ShowNotice(Localisation::Text("ERROR_OOPS_MESS")); });
  // The view closes without waiting for the server. The callbacks above capture nothing, so they
  // can still show their notice when it is gone.
  Navigateback();
}

void QuestionPopup::OnDismiss() {
  if (!IsOnTop()) return;
  Navigateback();
  // Listeners run after the popup has been told to go.
  OnDismissed();
}

const Register<QuestionPopup> registered;

}  // namespace vexmo::duel
