/*
 * Fills in what the cells of special and unlockable quizzes share: effect, title and the
 * opponent's picture with its placeholder.
 */
#include "shell/carousel/cards/QuizEventCell.h"

#include "ui/widgets/RemotePicture.h"

namespace vexmo::shell {

void QuizEventCell::Init() {
  EventsViewScrollItem::Init();
  _showFx = Quiz().ShowEffect();
  _title->Content = EscapeMarkup(Quiz().name);
  ui::ShowRemotePicture(*_quizIcon, Quiz().TryGetOpponentAvatarUrl(),
                        {.placeholder = IsMonthly() ? "Duel/monthly-quiz" : "Duel/special-quiz", .saveToDisk = true});
}

}  // namespace vexmo::shell
