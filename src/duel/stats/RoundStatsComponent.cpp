/*
 * Fills one row from a Data snapshot: number, category, highlight and the two players' halves.
 * SetData stores the snapshot first, because the icon and later taps read it again. A tap on a
 * mark in either half comes back to ShowQuestion, which opens the popup for that question.
 */
#include "duel/stats/RoundStatsComponent.h"

#include "duel/DuelRules.h"
#include "duel/review/QuestionPopup.h"
#include "engine/core/Log.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "services/texts/Localisation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

void RoundStatsComponent::SetData(Data data) {
  _data = std::move(data);
  const bool isUnderWay = _data.IsCurrentRound && _data.IsGameActive;
  // A round without data becomes an empty model, so the lines below need no check for it.
  const FullRoundModel round = _data.Round.value_or(FullRoundModel());
  _roundNumber->Content = std::to_string(_data.RoundIndex + 1);
  _categoryName->Content = round.Category ? round.Category->name : "";
  _numberDisc->SetActive(!round.Category);
  _card->SetActive(_data.Round || isUnderWay);
  _highlight->SetActive(isUnderWay && _data.IsLocalPlayerTurn);
  UpdateCategoryIcon(round);

  const Action<int> review(this, &RoundStatsComponent::ShowQuestion);
  _playerRound->ShowQuestionResults(
      round.playerATurn, DuelRules::QuestionsPerRound, review,
      fmt::format("{} {}", services::Localisation::Text("GENERAL_ROUND"), _data.RoundIndex + 1));
  _opponentRound->ShowQuestionResults(round.playerBTurn, _data.VisibleOpponentAnswers, review);
  // The player's tag marks a turn still to be completed; the opponent's below marks a turn that
  // exists while none of its answers may be seen.
  _playerRound->ShowStatusTag(isUnderWay && _data.IsLocalPlayerTurn &&
                              !(round.playerATurn && round.playerATurn->IsRoundPlayed()));
  _opponentRound->ShowStatusTag(round.playerBTurn && _data.VisibleOpponentAnswers == 0);
}

void RoundStatsComponent::UpdateCategoryIcon(const FullRoundModel& round) {
  // Hidden first, since the row may still hold an earlier icon and the badge arrives through a
  // callback. Without a category or a sprite map it stays hidden.
  _categoryIcon->Object().SetActive(false);
  if (!round.Category) return;
  if (_data.IconKind != duel::GameType::Classic)
    return ShowIcon(_data.IconKind == duel::GameType::Monthly ? _monthlyQuizIcon : _specialQuizIcon);
  if (const auto* map = questions::CategorySpriteMapper::Instance().GetMap(round.Category->id, false))
    map->GetBadge({this, &RoundStatsComponent::ShowIcon});
}

void RoundStatsComponent::ShowIcon(const SpriteRef& icon) {
  _categoryIcon->SetSprite(icon);
  _categoryIcon->Object().SetActive(true);
}

// Needs _data.Round to hold a value. A missing or invalid category, or no question at this
// position, is logged and opens nothing.
void RoundStatsComponent::ShowQuestion(int position) {
  const auto& category = _data.Round->Category;
  const auto* question = category && category->IsValid() ? category->GetQuestion(position) : nullptr;
  if (!question) return Log::Error("Can't show QuestionPopup (categoryModel is null or invalid)'");
  ui::UISystem::Instance()->ShowPopup(
      _questionPopup, std::make_shared<QuestionPopupModel>(position, *question, *category, *_data.Round));
}

const Register<RoundStatsComponent> registered;

}  // namespace vexmo::duel
