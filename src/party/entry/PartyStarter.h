#pragma once

#include "economy/currency/Buy.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "party/entry/PartyRewardedVideoButton.h"
#include "tracking/typed/GameMode.h"

namespace vexmo::party {

// The ways into a round: for a ticket, boosted for several, or for a video. The template "PartyStarter".
class PartyStarter : public Component {
 public:
  // The action hears whether the round is boosted. It comes after the popups have closed, so it mustn't belong to one.
  void Init(std::shared_ptr<PartyEventData> event, Action<bool> play);
  static bool WillShowTicketScoreBoostButton();

  void Awake() override;
  void OnEnable() override { _entryLock->IsInteractable = true; }

  static constexpr auto Fields() {
    using S = PartyStarter;
    return FieldTable(Field("play", &S::_playButton), Field("boost", &S::_playButton10x),
                      Field("boostPrice", &S::_boostPrice), Field("video", &S::_adController),
                      Field("layout", &S::_buttonsLayout), Field("group", &S::_entryLock),
                      Field("twoButtonSpacing", &S::_twoButtonLayoutSpacing),
                      Field("threeButtonSpacing", &S::_threeButtonLayoutSpacing));
  }

 private:
  void UpdateState();
  void OnPlayPressed();
  void PlayAsReward();
  void TrackEntry(const char* entryType);
  economy::Offer OfferRound(int tickets, const char* reason, const char* entryType, bool ticketScoreBoost);
  void PlayEvent(bool ticketScoreBoost);

  Ref<ui::VXButton> _playButton, _playButton10x;
  Ref<Text> _boostPrice;
  Ref<PartyRewardedVideoButton> _adController;
  Ref<HorizontalLayoutGroup> _buttonsLayout;
  Ref<CanvasGroup> _entryLock;  // one for all buttons, so that two quick taps pay once
  float _twoButtonLayoutSpacing = 0, _threeButtonLayoutSpacing = 0;

  std::shared_ptr<PartyEventData> _eventData;
  Action<bool> _playCallback;
  economy::Offer _boost;
  tracking::GameMode _gameMode;  // from the entry to the start of the round
};

}  // namespace vexmo::party
