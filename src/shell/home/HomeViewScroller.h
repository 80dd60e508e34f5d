#pragma once

#include "shell/home/ClassicGames.h"
#include "shell/home/ClassicGamesSorter.h"
#include "shell/home/HomeViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::shell {

// The list of the home page: the player, the ways to start a game, and the duels in five sections.
class HomeViewScroller : public ui::BaseScroller<HomeViewModel> {
 public:
  void Init(const std::shared_ptr<HomeViewModel>& model) override;
  const ClassicGames& Games() const { return _classicGames; }

  void OnCellTapped(const std::string& roomId);
  void ToggleCollapseInvites();
  void DismissCompletedGames();
  void BringDuelsIntoSight();                // at once, for a page that is still covered
  void ShowDuel(const std::string& roomId);  // as soon as it is there
  void OnSwipeDown() { ScrollBy(-500); }
  void OnSwipeUp() { ScrollBy(500); }

  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<ScrollerBase>(Field("loadDotColor", &HomeViewScroller::_loadDotColor),
                                      Field("duelHeight", &HomeViewScroller::_duelHeight),
                                      Field("heightToDuels", &HomeViewScroller::_heightToDuels));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("OnSwipeDown", &HomeViewScroller::OnSwipeDown),
                       Method("OnSwipeUp", &HomeViewScroller::OnSwipeUp));
  }

 protected:
  void AddCells() override;
  void TryAddLoader() override;

 private:
  void AddHead();
  int AddGameGroup(const std::string& title, const GameList& games,
                   duel::ClassicCellType kind);  // the number of its rows
  void AddButtonHeader(const std::string& title, std::string buttonText, Action<> onClick, bool showIcon);
  void ScrollBy(float distance);
  void ShowAwaitedDuel();
  bool BringIntoSight(const std::string& roomId, double seconds);
  void ShowSentInvite(const multiplayer::IRoom& room);
  void OnAccessibilityChanged(bool isEnabled);

  Colour _loadDotColor;
  float _duelHeight = 0;     // what of a row of duels has to be seen
  float _heightToDuels = 0;  // from the page's header over the level's bar to the end of the first ones
  ClassicGamesSorter _sorter;
  ClassicGames _classicGames;
  std::string _awaitedDuel;
  bool _hasLevel = false;  // a row of its own
  bool _collapseInvites = true;
};

}  // namespace vexmo::shell
