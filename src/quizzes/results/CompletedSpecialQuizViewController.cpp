/*
 * Shows the results of a special quiz: the player's ranking, a way to the question statistics, and
 * the friends who have and have not played. Open wraps the quiz's id in a model and shows the
 * screen. SetModel draws it at once and then asks for the two lists of friends; each answer is
 * stored in the shared model and the list is built again. A list without a value is still loading,
 * while an empty one has arrived with nobody in it.
 */
#include "quizzes/results/CompletedSpecialQuizViewController.h"

#include "backend/HubModules.h"
#include "quizzes/results/CellQuestionStatisticsButton.h"
#include "quizzes/results/QuestionStatisticsViewController.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/texts/Localisation.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/leaderboards/CellClassicLeaderboardEntry.h"
#include "social/leaderboards/VexmoLeaderboardMethods.h"
#include "social/network/FacebookIntegration.h"
#include "social/profile/cells/CellProfileCountryStats.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::quizzes {

using services::Localisation;
using ui::Colors;
using Model = CompletedSpecialQuizViewModel;
using Users = std::vector<account::VexmoUser>;

namespace {

// Works on a copy, so the model keeps the full list and each rebuild applies the blocks as they
// are then. A list that has not arrived stays without a value.
Model::Friends WithoutBlocked(Model::Friends friends) {
  const auto& methods = social::VexmoFriendMethods::Instance();
  if (friends) std::erase_if(*friends, [&](const account::VexmoUser& user) { return methods.UserIsBlocked(user); });
  return friends;
}

}  // namespace

void CompletedSpecialQuizViewScroller::Awake() {
  ScrollerBase::Awake();
  const auto rebuild = [this] {
    // Before the first Init there is no model, and a refresh then has nothing to build.
    if (_model) Init(_model);
  };
  ui::RefreshWithView(*this, {this, rebuild});
}

void CompletedSpecialQuizViewScroller::AddCells() {
  AddSpaceCell(50);
  // The quiz is looked up at each build and may be missing from the cache. A ranking of 0 counts
  // as none, and the whole section is left out.
  if (const QuizRef quiz = FindCachedQuiz(_model->QuizId); quiz && quiz->ranking != 0) {
    AddSubHeader(Localisation::Text("STATS_YOUR_RANKING_COUNTRY"), Colors::ClearBlueColor);
    AddSpaceCell(50);
    AddCell<social::ProfileViewCountryStatsCellData>(quiz->ranking, quiz->numberOfPlayers);
    AddSpaceCell(50);
  }
  AddCell<QuestionStatisticsButtonCellData>().OnButtonTapped = {
      this, &CompletedSpecialQuizViewScroller::OpenQuestionStatistics};
  AddSpaceCell(50);

  const auto played = WithoutBlocked(_model->FriendsInLeaderboard);
  const auto others = WithoutBlocked(_model->FriendsNotInLeaderboard);
  // Only a list that has arrived empty gets the title about nobody having played. While it loads,
  // the usual title stands above the loader.
  AddFriends(played && played->empty() ? Localisation::Text("STATS_QUIZ_ZERO_FRIENDS_HAVE_PLAYED")
                                       : Localisation::Text("STATS_QUIZ_FRIENDS_LEADERBOARD"),
             played);
  // Shown while loading and when it has names, but not when it arrived empty.
  if (!others || !others->empty()) AddFriends(Localisation::Text("QUIZ_FRIENDS_THAT_HAS_NOT_PLAYED_YET"), others);
  AddSpaceCell(50);
}

void CompletedSpecialQuizViewScroller::AddFriends(const std::string& title, const Model::Friends& friends) {
  AddSubHeader(title, Colors::ClearBlueColor);
  if (!friends) AddCell<ui::LoaderSmallCellData>(Localisation::Text("GENERAL_LOADING_CONTENT"));
  // Places are counted after the blocked users are gone: if the second of three is blocked, the
  // third shows as number 2.
  int position = 0;
  // A missing list becomes an empty one here, so only the loader appears under the title.
  for (const auto& user : friends.value_or(Users()))
    AddCell<social::ClassicLeaderboardEntryCellData>(++position, user.score, user);
  AddSpaceCell(50);
}

void CompletedSpecialQuizViewScroller::OpenQuestionStatistics() {
  const auto model = std::make_shared<QuestionStatisticsViewModel>();
  model->QuizId = _model->QuizId;
  ui::UISystem::Instance()->ShowFullScreen<QuestionStatisticsViewController>(model);
}

void CompletedSpecialQuizViewController::Open(const std::string& quizId) {
  const auto model = std::make_shared<Model>();
  model->QuizId = quizId;
  ui::UISystem::Instance()->ShowFullScreen<CompletedSpecialQuizViewController>(model);
}

void CompletedSpecialQuizViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<Model>(viewModel);
  if (!model) return;
  _heading->Show(model->QuizId);
  // Draws the screen before any answer is in, with loaders for the lists still missing.
  _scroller->Init(model);

  // The member pointer says which of the two lists an answer belongs to, so one function serves
  // both requests.
  const auto showIn = [this, model](Model::Friends Model::*list, const Promise<Users>& answer) {
    // Holds the model it was asked for. If the screen has since been given another quiz, a late
    // answer goes into its own model, and the scroller just redraws the current one.
    const auto show = [this, model, list](const Users& users) {
      (*model).*list = users;
      _scroller->Init(_scroller->GetModel());
    };
    answer.Then(this, show).Catch([](const std::exception& error) { Log::Error(error.what()); });
  };
  // Both requests use the same ids, which are the keys of the Facebook friends.
  std::vector<std::string> networkIds;
  for (const auto& each : social::FacebookIntegration::FacebookFriends()) networkIds.push_back(each.first);
  auto& lists = social::VexmoLeaderboardMethods::Instance();
  // The two answers are independent and may come in either order, as each fills its own list.
  showIn(&Model::FriendsInLeaderboard, lists.GetSpecialQuizFriendsLeaderboard(model->QuizId, networkIds));
  showIn(&Model::FriendsNotInLeaderboard, lists.GetSpecialQuizFriendsNotInLeaderboard(model->QuizId, networkIds));
}

const Register<CompletedSpecialQuizViewScroller, CompletedSpecialQuizViewController> registered;

}  // namespace vexmo::quizzes
