/*
 * Lists the special quizzes that still concern the player, newest first. Each CreateData asks for
 * successors and then copies, sorts and filters what the cache holds. Quizzes of the unlockable
 * kind are left out here.
 */
#include "account/state/DismissedIdsExtensions.h"
#include "account/state/PersistedState.h"
#include "shell/carousel/cards/QuizEventCreator.h"

namespace vexmo::shell {

namespace {

using quizzes::QuizRef;

class SpecialQuizEventCreator : public QuizEventCreator {
 public:
  CardList CreateData() override {
    Quizzes().RequestSuccessors();
    auto quizzes = Quizzes().GetCachedQuizzes();
    // Sorts a copy, so the cache keeps its own order, which also decides between equal dates.
    std::stable_sort(quizzes.begin(), quizzes.end(), [](const QuizRef& a, const QuizRef& b) {
      return a->publicationDateRange.lower > b->publicationDateRange.lower;
    });
    CardList cards;
    for (const QuizRef& quiz : quizzes)
      if (quiz->IsValid() && !quiz->HasGivenUp() && !quiz->IsExpired() && !IsUnlockable(quiz) && !IsDismissed(*quiz))
        cards.push_back(CreateCard(quiz, GetQuizState(quiz), quiz->ShowEffect() ? "SpecialQuiz+" : ""));
    return cards;
  }

  static constexpr auto Fields() {
    return ExtendFields<EventsViewDataCreator>(Field("userState", &SpecialQuizEventCreator::_userState));
  }

 private:
  // Only finished quizzes are dismissed: one that isn't has come round again.
  bool IsDismissed(const quizzes::SpecialQuizDataModel& quiz) const {
    // With its id among the dismissed ones, a completed quiz stays hidden, while an uncompleted
    // one gets its card again because && stops before the lookup.
    return quiz.HasCompleted() &&
           account::DismissedIdsExtensions::HasDismissed(_userState->ClassicSpecial().DismissedQuizzes, quiz.quizId);
  }

  Ref<account::VexmoPersistedUserState> _userState;
};

}  // namespace

const Register<SpecialQuizEventCreator> registered;

}  // namespace vexmo::shell
