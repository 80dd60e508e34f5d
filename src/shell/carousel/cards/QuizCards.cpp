/*
 * Puts special quizzes and quizzes bound to the player's level on the carousel, from choosing them
 * to drawing their cells. Two creators read the same quiz cache, and the special one leaves out
 * whatever IsUnlockable accepts. Both build their cards through CreateCard, which also books a
 * refresh for the quiz's expiry. The cells get the quiz back from the card's data, run the shared
 * Init first and then add their own look according to the state.
 */
#include "account/state/DismissedIdsExtensions.h"
#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "duel/view/OpenGameView.h"
#include "economy/levels/UnlockManager.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "ui/widgets/RemotePicture.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {
namespace {

using enum EventViewEventState;
using quizzes::QuizRef;

quizzes::VexmoSpecialQuizzesMethods& Quizzes() { return *backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>(); }

// A null quiz gives false, since dynamic_cast passes null through; UnlockableQuizEventCreator
// relies on this when the cache has no quiz for an id.
bool IsUnlockable(const QuizRef& quiz) { return dynamic_cast<quizzes::UnlockableQuizDataModel*>(quiz.get()); }

EventViewEventState GetQuizState(const QuizRef& quiz) {
  // An uncompleted quiz that isn't available yet still counts as Active while its publication lies
  // ahead. Upcoming never comes from here: it means a quiz that is still locked, and the
  // unlockable creator sets it itself.
  return !quiz->HasCompleted() && (quiz->IsAvailable() || quiz->publicationDateRange.IsUpcoming()) ? Active : Finished;
}

struct QuizEventCellData : EventsViewScrollItemData {
  QuizRef QuizData;
  int UnlockLevel = 0;  // of one that is still locked

  std::string Identifier() const override { return QuizData->quizId; }
};

class QuizEventCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    // CreateData only reads what is cached, so a later change of the cache has to trigger a
    // rebuild from here.
    Quizzes().RefreshEvent.Add({this, [this] { InvokeDataUpdated(); }});
  }

 protected:
  std::shared_ptr<QuizEventCellData> CreateCard(const QuizRef& quiz, EventViewEventState state,
                                                std::string_view ownKey = {}) {
    // Done for each quiz that gets a card, so that the list is built anew once one of them has run
    // out and the IsExpired filters can drop it.
    RefreshAt(quiz->GetExpireTime());
    const auto card = CreateInstance<QuizEventCellData>(EventViewEventType::SpecialQuiz, state, ownKey);
    card->QuizData = quiz;
    // The lambda keeps its own QuizRef and makes a new view model at each click, so no game starts
    // with the state of the last one.
    card->OnClick = [quiz] { duel::OpenGameView(std::make_shared<quizzes::ClassicSpecialGameViewModel>(*quiz)); };
    return card;
  }
};

class SpecialQuizEventCreator : public QuizEventCreator {
 public:
  CardList CreateData() override {
    auto quizzes = Quizzes().GetCachedQuizzes();
    // Newest publication first; quizzes with equal dates keep the order of the cache.
    std::stable_sort(quizzes.begin(), quizzes.end(), [](const QuizRef& a, const QuizRef& b) {
      return a->publicationDateRange.lower > b->publicationDateRange.lower;
    });
    CardList cards;
    for (const QuizRef& quiz : quizzes)
      if (quiz->IsValid() && !quiz->HasGivenUp() && !quiz->IsExpired() && !IsUnlockable(quiz) &&
          !account::DismissedIdsExtensions::HasDismissed(_userState->ClassicSpecial().DismissedQuizzes, quiz->quizId))
        cards.push_back(CreateCard(quiz, GetQuizState(quiz), quiz->ShowEffect() ? "SpecialQuiz+" : ""));
    return cards;
  }

  static constexpr auto Fields() {
    return ExtendFields<EventsViewDataCreator>(Field("userState", &SpecialQuizEventCreator::_userState));
  }

 private:
  Ref<account::VexmoPersistedUserState> _userState;
};

// The quizzes that the player's level has opened, and the next one.
class UnlockableQuizEventCreator : public QuizEventCreator {
 public:
  CardList CreateData() override {
    CardList cards;
    for (const auto& unlocked : economy::UnlockManager::GetUnlockedQuizzes()) {
      const QuizRef quiz = Quizzes().TryGetQuizFromCache(unlocked.quizId.value_or(""));
      if (IsUnlockable(quiz) && !quiz->IsExpired()) cards.push_back(CreateCard(quiz, GetQuizState(quiz)));
    }
    const auto next = economy::UnlockManager::GetUpcomingQuiz();
    // No next unlock and a quiz that isn't cached both end as a null QuizRef, and neither gets a
    // card.
    if (const QuizRef quiz = next ? Quizzes().TryGetQuizFromCache(next->name) : nullptr) {
      const auto card = CreateCard(quiz, Upcoming);
      card->UnlockLevel = next->unlocksAtLevel;
      cards.push_back(card);
    }
    return cards;
  }
};

class QuizEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    return ExtendFields<EventsViewScrollItem>(Field("icon", &QuizEventCell::_quizIcon));
  }

 protected:
  void Init() override {
    EventsViewScrollItem::Init();
    _showFx = Quiz().ShowEffect();
    _title->Content = EscapeMarkup(Quiz().name);
    ui::ShowRemotePicture(*_quizIcon, Quiz().TryGetOpponentAvatarUrl(),
                          {.placeholder = IsMonthly() ? "Duel/monthly-quiz" : "Duel/special-quiz", .saveToDisk = true});
  }

  // Needs data of type QuizEventCellData whose QuizData isn't null.
  const quizzes::SpecialQuizDataModel& Quiz() const { return *GetData<QuizEventCellData>().QuizData; }
  bool IsMonthly() const { return Quiz().GetSpecialQuizType() == quizzes::SpecialQuizType::Monthly; }

 private:
  Ref<Image> _quizIcon;
};

class SpecialQuizEventCell : public QuizEventCell {
 public:
  static constexpr auto Fields() {
    using C = SpecialQuizEventCell;
    return ExtendFields<QuizEventCell>(Field("ended", &C::_eventEndedLabel), Field("specialColours", &C::_colorSQ),
                                       Field("monthlyColours", &C::_colorMQ));
  }

 private:
  void Init() override {
    QuizEventCell::Init();
    // Both lists must hold at least two colours, as at() throws std::out_of_range for a missing
    // one.
    const auto& colours = IsMonthly() ? _colorMQ : _colorSQ;
    _backgroundGradient->SetGradientColors(colours.at(0), colours.at(1));
    _description->Content = EscapeMarkup(Quiz().subName.value_or(""));
    _eventEndedLabel->SetActive(Is(Finished));
    if (Is(Finished))
      HideTimeLeft();
    else
      ShowTimeLeft(Quiz().GetExpireTime());
  }

  Ref<GameObject> _eventEndedLabel;
  std::vector<Colour> _colorSQ, _colorMQ;  // top and bottom
};

class UnlockableQuizEventCell : public QuizEventCell {
 public:
  static constexpr auto Fields() {
    return ExtendFields<QuizEventCell>(Field("locked", &UnlockableQuizEventCell::_upcomingContent));
  }

 private:
  void Init() override {
    QuizEventCell::Init();
    _comingSoon->Content = FillIn(services::Localisation::Text("progression_feature_locked_message"),
                                  {std::to_string(GetData<QuizEventCellData>().UnlockLevel)});
    _upcomingContent->SetActive(Is(Upcoming));
    // The gradient and the locked content exclude each other: a quiz for level 12 shows the locked
    // content on a button that can't be pressed, an opened one the gradient and its time left.
    _backgroundGradient->Object().SetActive(!Is(Upcoming));
    _data->Button->SetInteractable(!Is(Upcoming));
    if (Is(Upcoming))
      HideTimeLeft();
    else
      ShowTimeLeft(Quiz().GetExpireTime());
  }

  Ref<GameObject> _upcomingContent;
};

// The registered names are given as text, so renaming a class doesn't change the name it is
// registered under.
const RegisterComponent<SpecialQuizEventCreator> specialCreator("SpecialQuizEventCreator");
const RegisterComponent<UnlockableQuizEventCreator> unlockableCreator("UnlockableQuizEventCreator");
const RegisterComponent<SpecialQuizEventCell> specialCell("SpecialQuizEventCell");
const RegisterComponent<UnlockableQuizEventCell> unlockableCell("UnlockableQuizEventCell");

}  // namespace
}  // namespace vexmo::shell
