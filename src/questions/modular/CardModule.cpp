/*
 * Moves the question card from one question to the next: wait for the picture, fill in category
 * and question, then flip. State changes only prepare the card and its number; the routine itself
 * is started by the container.
 */
#include "questions/modular/CardModule.h"

#include <fmt/format.h>

namespace vexmo::questions {

void CardModule::SetQuestion(const QuestionDataModel& question, int index) {
  _card->Back().SetQuestion(question);
  if (question.IsImageQuestion()) SetImageQuestionTexture(_card->Downloads().GetTextureForQuestionIndex(index));
}

void CardModule::AnimateHideQuestion(bool fromBehind, Action<> onHidden, const BaseCategoryDataModel* category,
                                     bool last) {
  // A category goes along only when the next card comes from behind and there is a next one;
  // otherwise the card gets null.
  _card->HideQuestion(fromBehind && !last ? category : nullptr, std::move(onHidden));
}

Routine CardModule::NextGameStateRoutine(QuestionDataModel question, int index,
                                         std::optional<BaseCategoryDataModel> category, Action<> onFlipStart,
                                         Action<> onFlipComplete) {
  const Action<bool, const std::string&> showWaiting(this, &CardModule::SetLoadingTextureUIEnabled);
  // Waiting comes before any change to the card, so the header and the texts are replaced only
  // afterwards.
  co_await _card->WaitForPicture(question.IsImageQuestion(), index, showWaiting);
  if (category) {
    ShowHeader(*category);
    _card->Front().SetContent(*category);
  }
  _card->ResetQuestionCardTransform();
  SetQuestion(question, index);
  // A delay of 0 skips the suspension entirely, so the flip follows at once.
  if (_hideQuestionAnimationDelay != 0) co_await Seconds{_hideQuestionAnimationDelay};
  _card->Flip(std::move(onFlipStart), std::move(onFlipComplete));
}

void CardModule::ResetModule() {
  _card->Back().NumberText().Object().SetActive(_showQuestionNumber);
  _card->ResetQuestionCardTransform();
}

void CardModule::OnStateChange(const QuestionData& data) {
  if (data.State == QuestionContainerState::PreGame) {
    ResetModule();
    AnimateHideQuestion(true, {}, data.Category ? &*data.Category : nullptr, false);
  } else if (data.State == QuestionContainerState::TransitionIn) {
    // The counter starts at 0, so counter 0 with a limit of 7 reads "1/7".
    _card->Back().NumberText().Content = fmt::format("{}/{}", data.QuestionCounter + 1, data.QuestionLimit);
  }
}

const Register<CardModule> registered;

}  // namespace vexmo::questions
