/*
 * Draws one meter and animates it. Show sets the final look at once; AnimateIn then goes back to
 * the earlier score and plays growth, filling and gift up to the same look. Both write only
 * _growth and _share, and Update turns these into sizes and positions, so a resized window is
 * followed even in mid-animation.
 */
#include "events/metas/meters/Meter.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

using social::AvatarAnimationType;

float Meter::ShareOf(int score) const {
  // A target of 0 or less counts as full, which also avoids a division by zero.
  return _meterData.MaxScore > 0 ? Clamp(float(score) / float(_meterData.MaxScore), 0, 1) : 1;
}

float Meter::FullHeight() const {
  // Never below the configured height: 300 designed for a room of 800 becomes 450 in a room of
  // 1200, and stays 300 in one of 600.
  return _meterData.Height * (_designedRoom > 0 ? std::max(1.f, Transform().Size().y / _designedRoom) : 1);
}

void Meter::Update() {
  const float full = FullHeight(), height = _growth * full;
  _frame->Transform.SetHeight(height);
  _top->Transform.AnchoredPosition.y = height;
  _fill->Transform.SetHeight(_share * full);
  _rider->Transform.AnchoredPosition.y = _share * (full - AVATAR_HALF_SIZE);
}

void Meter::SetScore(int score) { _scoreText->Content = fmt::format("{}/{}", score, _meterData.MaxScore); }

void Meter::Show(const Showing& showing) {
  // A running animation would go on writing _growth, _share and the score over what is set below.
  // Its onComplete isn't reached then.
  StopRoutines();
  Tween::StopAllOf(*this);
  _showing = showing;
  _group->Alpha = showing.IsReached ? 1 : 0.5f;
  _rider->SetActive(showing.IsCurrent);
  _scoreText->Object().SetActive(showing.IsCurrent);
  _leaderboardIcon->SetActive(showing.IsLast);
  _maxScoreText->Content = std::to_string(_meterData.MaxScore);
  _giftBox->SetActive(!showing.IsClaimed);
  _giftBox->Transform.Scale = {_meterData.RewardScale, _meterData.RewardScale, 1};
  _checkMark->SetActive(showing.IsClaimed);
  _growth = 1;
  _share = ShareOf(showing.Score);
  SetScore(showing.Score);
  ShowTarget(ShareOf(showing.Score) >= 1);
}

void Meter::AnimateIn(int previousScore, float delay, Action<> onComplete) {
  StartRoutine(Animate(previousScore, delay, std::move(onComplete)));
}

void Meter::PopGift() {
  _giftBox->SetActive(!_showing.IsClaimed);
  Tween::PunchScale(*_giftBox, 0.3f, 0.3);
}

Routine Meter::Animate(int previousScore, float delay, Action<> onComplete) {
  constexpr float startHeight = 20;
  const float from = ShareOf(previousScore), to = ShareOf(_showing.Score);
  // Starts the frame 20 high: a full height of 400 gives 0.05. The max keeps the growth at 1 or
  // less for a meter lower than that.
  _growth = startHeight / std::max(startHeight, FullHeight());
  _share = from;
  SetScore(previousScore);
  ShowTarget(false);
  _giftBox->SetActive(false);
  co_await Tween::Of(*this, &Meter::_growth, 1, 0.2).Delay(delay);
  PopGift();

  if (from != to) co_await AnimateBarTo(from, to);
  // Replaces the text counted up from the share, which can't exceed MaxScore, by the score itself.
  SetScore(_showing.Score);
  _avatar->PlayAnimation(AvatarAnimationType::Wink);
  if (to >= 1) {
    ShowTarget(true);
    co_await Tween::PunchScale(_targetBackground->Object(), 0.3f, 0.4);
  }
  onComplete();
}

Routine Meter::AnimateBarTo(float from, float to) {
  _avatar->PlayAnimation(AvatarAnimationType::Excited);
  co_await Seconds{0.2};
  Tween::InOrder({Tween::Scale(*_frame, 1.05f, 0.2), Tween::Scale(*_frame, 1, 0.35)});
  const auto rise = [this](float share) {
    _share = share;
    SetScore(ToInt(share * float(_meterData.MaxScore)));
  };
  co_await Tween::Value(this, from, to, _barAnimationTime, rise);
  PopGift();
}

const Register<Meter> registered;

}  // namespace vexmo::events
