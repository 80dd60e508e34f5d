/*
 * Makes a card for each usable quiz among the player's unlocks and one for the next unlock, all
 * looked up in the quiz cache.
 */
#include "economy/levels/UnlockManager.h"
#include "shell/carousel/cards/QuizEventCreator.h"

namespace vexmo::shell {

namespace {

using quizzes::QuizRef;

// The quizzes that the player's level has opened, and the next one.
class UnlockableQuizEventCreator : public QuizEventCreator {
 public:
  CardList CreateData() override {
    CardList cards;
    for (const auto& unlocked : economy::UnlockManager::GetUnlockedQuizzes()) {
      const QuizRef quiz = Quizzes().TryGetQuizFromCache(unlocked.quizId.value_or(""));
      // IsUnlockable has to come first: it is false for a null quiz and so keeps the calls after
      // it off a null pointer.
      if (IsUnlockable(quiz) && !quiz->IsExpired() && !quiz->HasGivenUp())
        cards.push_back(CreateCard(quiz, GetQuizState(quiz), "UnlockedQuiz"));
    }
    const auto next = economy::UnlockManager::GetUpcomingQuiz();
    if (const QuizRef quiz = next ? Quizzes().TryGetQuizFromCache(next->name) : nullptr) {
      const auto card = CreateCard(quiz, EventViewEventState::Upcoming);
      card->UnlockLevel = next->unlocksAtLevel;
      cards.push_back(card);
    }
    return cards;
  }
  bool HasData() const override {
    // An empty list gives true, as there is no quiz to wait for. The upcoming quiz isn't part of
    // the test.
    return std::ranges::all_of(economy::UnlockManager::GetUnlockedQuizzes(), [](const auto& unlocked) {
      return Quizzes().HasQuizInCache(unlocked.quizId.value_or(""));
    });
  }
};

}  // namespace

const Register<UnlockableQuizEventCreator> registered;

}  // namespace vexmo::shell
