/*
 * Declares the results screen of one special quiz: a model, a scroller that builds its cells, and
 * a controller that takes the model and holds the heading. The model names the quiz by its id, so
 * the quiz itself has to be looked up by that id.
 */
#pragma once

#include "quizzes/results/QuizHeading.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::quizzes {

struct CompletedSpecialQuizViewModel : ui::IViewModel {
  using Friends = std::optional<std::vector<account::VexmoUser>>;  // none until they have come

  std::string QuizId;
  // Either list can be missing while the other is there. An empty one has come and holds no
  // friends.
  Friends FriendsInLeaderboard, FriendsNotInLeaderboard;
};

class CompletedSpecialQuizViewScroller : public ui::BaseScroller<CompletedSpecialQuizViewModel> {
 public:
  void Awake() override;

 protected:
  void AddCells() override;

 private:
  void AddFriends(const std::string& title, const CompletedSpecialQuizViewModel::Friends& friends);
  void OpenQuestionStatistics();
};

// How the player did in a special quiz, beside the country and their friends.
class CompletedSpecialQuizViewController
    : public ui::BaseScrollerViewController<CompletedSpecialQuizViewModel, CompletedSpecialQuizViewScroller> {
 public:
  static void Open(const std::string& quizId);

  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("heading", &CompletedSpecialQuizViewController::_heading));
  }

 private:
  Ref<QuizHeading> _heading;
};

}  // namespace vexmo::quizzes
