/*
 * Describes one round's row and the plain data it is drawn from. The owner hands over a complete
 * Data with each SetData call, and the row keeps it until the next, so there are no partial
 * updates.
 */
#pragma once

#include "duel/GameType.h"
#include "duel/stats/RoundStatsPlayerRoundComponent.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "ui/views/UIViewController.h"

namespace vexmo::duel {

// One round's row of the overview: the template "RoundStats".
class RoundStatsComponent : public Component {
 public:
  struct Data {
    // Counted from zero; the row displays it plus one.
    int RoundIndex = 0;
    std::optional<FullRoundModel> Round;
    // Classic takes the badge of the category, Monthly and the other kinds a fixed quiz icon.
    duel::GameType IconKind = duel::GameType::Classic;
    bool IsCurrentRound = false;
    bool IsGameActive = false;
    bool IsLocalPlayerTurn = false;
    // Upper limit for the opponent's marks. At 0 the opponent's status tag appears instead,
    // provided that they have a turn in this round.
    int VisibleOpponentAnswers = 0;
  };

  void SetData(Data data);
  // Reads the label itself, so it is empty for a round without a category.
  const std::string& CategoryName() const { return _categoryName->Content; }

  static constexpr auto Fields() {
    using R = RoundStatsComponent;
    return FieldTable(
        Field("number", &R::_roundNumber), Field("numberDisc", &R::_numberDisc), Field("icon", &R::_categoryIcon),
        Field("category", &R::_categoryName), Field("player", &R::_playerRound), Field("opponent", &R::_opponentRound),
        Field("card", &R::_card), Field("highlight", &R::_highlight), Field("specialQuizIcon", &R::_specialQuizIcon),
        Field("monthlyQuizIcon", &R::_monthlyQuizIcon), Field("questionPopup", &R::_questionPopup));
  }

 private:
  void UpdateCategoryIcon(const FullRoundModel& round);
  void ShowIcon(const SpriteRef& icon);
  void ShowQuestion(int position);

  Ref<Text> _roundNumber, _categoryName;
  Ref<Image> _categoryIcon;
  Ref<RoundStatsPlayerRoundComponent> _playerRound, _opponentRound;
  Ref<GameObject> _card;  // a round that is still to come has none
  Ref<GameObject> _highlight;
  Ref<GameObject> _numberDisc;  // gives way to the category
  SpriteRef _specialQuizIcon, _monthlyQuizIcon;
  Ref<ui::UIViewController> _questionPopup;
  // Kept because ShowQuestion runs on a tap, after SetData has returned.
  Data _data;
};

}  // namespace vexmo::duel
