/*
 * Draws one player's marks for a round and rebinds their taps on each call. Marks without a
 * visible answer are hidden, and those that appear after the first call grow into place.
 */
#include "duel/stats/RoundStatsPlayerRoundComponent.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::duel {

void RoundStatsPlayerRoundComponent::ShowQuestionResults(const std::optional<PlayerTurnModel>& turn, int limit,
                                                         const Action<int>& onTap, const std::string& spokenRound) {
  // With three answers stored and a limit of 1, one mark is visible; without a turn, none.
  const int count = turn ? std::min(limit, int(turn->Answers.size())) : 0;
  for (int place = 0; place < int(_questionResults.size()); ++place) {
    Button& mark = *_questionResults[place];
    const questions::AnswerDataModel answer = place < count ? turn->Answers[place] : questions::AnswerDataModel();
    const bool isGiven = answer.index != questions::AnswerIndex::None;
    Image& sign = *mark.Object().GetComponentInChildren<Image>(true);
    // Has to run before SetActive below, which would hide that the mark is new. The delay grows
    // with the place: 0.25 s for the first mark, 0.45 s for the third.
    if (isGiven && _hasShown && !mark.Object().IsActive())
      Tween::Scale(sign.Object(), 1, 0.35).From(0).Delay(0.25 + 0.1 * place).Ease(Ease::OutBack);

    mark.Object().SetActive(isGiven);
    const bool isCorrect = answer.index == questions::AnswerIndex::Correct;
    sign.SetSprite(isCorrect ? _correctSprite : _wrongSprite);
    if (!spokenRound.empty())
      mark.GetComponent<platform::ScreenReaderElement>()->SpokenText = fmt::format(
          "{}, {}{}", spokenRound, place + 1, isCorrect ? ": " + services::Localisation::Text("GENERAL_CORRECT") : "");
    mark.OnClick.Clear();
    // An answer whose paid retry is pending can't be opened.
    if (answer.questionIndex >= 0 && !answer.pendingPayToRetry) mark.OnClick.Add([onTap, place] { onTap(place); });
  }
  _hasShown = true;
}

const Register<RoundStatsPlayerRoundComponent> registered;

}  // namespace vexmo::duel
