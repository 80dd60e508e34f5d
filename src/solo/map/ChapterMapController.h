#pragma once

#include "engine/motion/Animator.h"
#include "solo/map/ChapterView.h"
#include "solo/map/MapMode.h"
#include "solo/map/avatar/AvatarSetup.h"
#include "solo/map/bar/HudSetup.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"

namespace vexmo::solo {

// The map of a mode that is played in chapters, on a view that uses the template "ChapterMap". Whenever it shows, the
// avatar catches up with the levels won since; nodes pay as it arrives, and the last one leads to the next chapter.
class ChapterMapController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void Awake() override;
  void Navigateback(bool triggeredByAndroidBack = false) override;  // behind clouds; not while a level covers it

  std::vector<PositionData> GetPlayerPosition() const { return {PositionOf(Mode().Progress().seenCompletedLevels)}; }

  // The parts have their places in "ChapterMap", so a mode's view names only the first two.
  void CompleteTemplate() override;
  static constexpr auto Fields() {
    using M = ChapterMapController;
    return ExtendFields<UIViewController>(
        Field("chapters", &M::_chapters), Field("node", &M::_nodeTemplate),
        Optional("chapterContainer", &M::_chapterContainer), Optional("avatar", &M::_avatarSetup),
        Optional("hud", &M::_hudSetup), Optional("chapterText", &M::_chapterText), Optional("timer", &M::_timerText),
        Optional("transition", &M::_transitionAnimator), Optional("unlockButton", &M::_unlockButton),
        Optional("chapterTitle", &M::_chapterTitle), Field("endPopupDelay", &M::_endPopupDelay));
  }

 protected:
  virtual MapMode& Mode() const = 0;
  virtual bool CanPlay() const { return true; }       // the current level, in a chapter that isn't finished
  virtual void OpenLevel(bool isVideoEntry) = 0;      // it is paid for
  virtual bool IntroduceLevel(int) { return false; }  // on arriving at a node; true keeps the chapter from ending
  virtual void OnRewardPopupShown() {}
  virtual void Closed() {}

  void Shown();  // also for a mode whose levels are played in another scene, when that is gone

 private:
  bool IsOnTop() const;
  bool ShowsCurrentChapter() const;  // else another device has unlocked the next one
  bool LeaveIfEventIsOver();
  void OnLeaveRequested(const LeaveSingleModeMessage&) { Navigateback(); }

  void CreateCurrentChapter();
  PositionData PositionOf(int node) const { return {_chapterView->GetLevelPosition(node), node}; }
  void UpdateVisuals();
  void ShowProgress();
  void FollowProgress();
  void AvatarPositionReached(const AvatarPositionReachedMessage& message) { StartRoutine(Arrive(message)); }
  Routine Arrive(AvatarPositionReachedMessage message);
  Routine ShowReward(int node, Vector2 position);
  void ShowEndPopup();
  void ShowChapterTransition();
  void UnlockChapter();

  void PlayLevel(const PlaySingleModeMessage& message);
  void OnVideoReward(const std::string&);
  void StartLevel(bool isVideoEntry);

  std::vector<Ref<ChapterView>> _chapters;  // for those that name no view of their own, in turn
  Ref<MapLevelView> _nodeTemplate;
  Ref<GameObject> _chapterContainer;
  Ref<AvatarSetup> _avatarSetup;
  Ref<HudSetup> _hudSetup;
  Ref<Text> _chapterText, _chapterTitle;
  Ref<ui::CountdownTimerText> _timerText;
  Ref<vexmo::Animator> _transitionAnimator;
  Ref<ui::VXButton> _unlockButton;
  float _endPopupDelay = 1;

  Ref<ChapterView> _chapterView;
  int _currentEventId = 0;
  int _shownChapter = 0;
  int _avatarNode = 0;             // that it has reached
  std::pair<int, int> _shownWins;  // chapters and levels
  std::string _eventViews;         // the path of the event's own views
  services::AudioEnum _music{};
  Action<> _onVideoEntry;
  RoutineHandle _endPopup;
  bool _isLeaving = false;
  bool _isProgressDue = false;
  bool _awaitsUnlock = false;
};

}  // namespace vexmo::solo
