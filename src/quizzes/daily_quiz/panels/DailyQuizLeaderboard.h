/*
 * Declares the intro's leaderboard, which has a still view and an animated one. Either call also
 * stores the instance that later header refreshes use.
 */
#pragma once

#include "party/leaderboard/ILeaderboardParticipant.h"
#include "party/leaderboard/LeaderboardAnimator.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "quizzes/daily_quiz/panels/DaiyQuizLeaderboardHeader.h"

namespace vexmo::quizzes {

// The streaks of the player's room; before there is one, made-up players behind a veil.
class DailyQuizLeaderboard : public Component {
 public:
  void Show(const std::string& instanceId);
  void ShowClimb(const std::string& instanceId, party::LeaderboardAnimationModel model);  // from its two scores

  // A refresh of the view renews only the header, so it doesn't disturb rows that are being
  // animated.
  void Start() override { ui::RefreshWithView(*this, {this, &DailyQuizLeaderboard::ShowHeader}); }

  static constexpr auto Fields() {
    using L = DailyQuizLeaderboard;
    return FieldTable(Field("header", &L::_header), Field("board", &L::_board), Field("animator", &L::_animator),
                      Field("locked", &L::_lockedOverlay));
  }

 private:
  void ShowHeader();
  // Stands for no forced position.
  static constexpr int AsSorted = -1;

  // Null if there is no event data; callers must check before they use the rows.
  std::shared_ptr<party::PartyEventLeaderboardData> Fill(int forcedPosition);

  Ref<DaiyQuizLeaderboardHeader> _header;
  Ref<party::PartyLeaderBoard> _board;
  Ref<party::LeaderboardAnimator> _animator;
  Ref<GameObject> _lockedOverlay;
  std::string _instanceId;
};

}  // namespace vexmo::quizzes
