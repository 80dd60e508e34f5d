/*
 * Lets the player collect tickets for party levels, which wait in the saved private state until
 * they are paid. SaveLevelUp puts a level there, and UpdateUI shows whether any wait. Holding the
 * box makes it grow in Update until it pops, then a theme icon may fly, and PayTickets pays every
 * waiting level. Three flags steer this: a reward is there, the box is held, or a reward is being
 * given. While the last is set, UpdateUI and clicks do nothing, so each way through the payment
 * has to end by clearing it.
 */
#include "party/progress/LevelUpRewardController.h"

#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/input/Input.h"
#include "party/model/ArenaConfigCommon.h"
#include "party/model/PartyProgressionManager.h"
#include "platform/ScreenReader.h"
#include "platform/Vibration.h"
#include "services/audio/AudioManager.h"
#include "social/themes/ThemeSource.h"
#include "tracking/AttributionEventTracking.h"

namespace vexmo::party {

using services::AudioManager;
namespace {
// Growing by 1% a frame from size 1, the box passes 3 after 111 frames, a little under two
// seconds.
constexpr float PopScale = 3;
constexpr double FramesASecond = 60;  // that the factors of growing and shrinking are meant for
constexpr double VibrationInterval = 0.2;

// Null when no theme belongs to the current level. The tickets are then paid without a flight.
const social::ThemeData* ThemeOfCurrentLevel() {
  const int level = PartyProgressionManager::Instance().GetMainProgressionData().Level;
  for (const auto* theme : social::ThemeSource::Instance().GetThemesAll(false))
    if (theme->RequiredArenaLevel() == level) return theme;
  return nullptr;
}

void MarkCollected(int level) {
  // Saves only if the level was still waiting, so a repeated call costs no write.
  if (std::erase(account::PrivateState().PartyRewardLevelsToClaim(), level) > 0) account::PrivateState().Save(true);
}
}  // namespace

void LevelUpRewardController::SaveLevelUp(int level) {
  std::vector<int>& pending = account::PrivateState().PartyRewardLevelsToClaim();
  if (std::ranges::count(pending, level) > 0) return;
  pending.push_back(level);
  account::PrivateState().Save(true);
}

bool LevelUpRewardController::HasRewardToCollect() {
  const auto* common = backend::FindModule<backend::CommonMethods>();
  // Before the settings have arrived the box stays closed, even if levels wait.
  return common && common->SettingsData().IsSet() && !account::PrivateState().PartyRewardLevelsToClaim().empty();
}

int LevelUpRewardController::GetTicketRewardForLevel(int level) {
  const ArenaConfigCommon config = ArenaConfigCommon::Read();
  const float xp = float(PartyProgressionManager::GetTotalRequiredMainXpForLevel(level));
  // Rounded up, then capped: at 0.5 tickets per XP, 125 XP give 62.5 and so 63, or 50 if that is
  // the cap.
  return ToInt(Clamp(std::ceil(config.LevelUpRewardPerXP * xp), 0, config.LevelUpTicketRewardCap));
}

int LevelUpRewardController::GetLevelAllUpTicketReward() {
  int tickets = 0;
  for (const int level : account::PrivateState().PartyRewardLevelsToClaim()) tickets += GetTicketRewardForLevel(level);
  return tickets;
}

// The level waits since its experience was credited; by now the box may have paid it.
void LevelUpRewardController::DoLevelUp() {
  tracking::AttributionEventTracking::TrackPartyLevelUp();
  UpdateUI();
}

void LevelUpRewardController::UpdateUI() {
  // A change now would disturb the hold or the flight. PayTickets calls this again once it has
  // cleared its flag.
  if (_isAnimatingReward || _isHolding) return;
  _hasActiveReward = HasRewardToCollect();
  _flare->SetActive(_hasActiveReward);
  _levelUpBoxImage->SetMaterial(_hasActiveReward ? nullptr : _materialDisabled);
  if (_hasActiveReward) return ShakeEvery(1.8);
  StopShaking();
  _holdTutorial->Object().SetActive(false);
}

void LevelUpRewardController::ShakeEvery(double seconds) {
  const auto shake = [this] {
    Tween::ShakeRotation(_levelUpBoxImage->Object(), 45, 0.5, {.vibrato = 8, .randomness = 45});
  };
  // The old timer is cancelled first, so that only one keeps shaking the box.
  StopShaking();
  _shaking = DelayedCall::Every(0, seconds, {this, shake});
}

void LevelUpRewardController::StopShaking() {
  _shaking.Cancel();
  Tween::StopAllOf(_levelUpBoxImage->Object());
  // A shake that is stopped halfway would leave the box tilted.
  _levelUpBoxImage->Transform().Rotation = {};
}

void LevelUpRewardController::Update() {
  if (!_hasActiveReward) return;
  const float frames = float(Clock::DeltaTime() * FramesASecond);
  // The input is asked as well, so a hold also ends when no pointer-up reaches the box.
  _isHolding = _isHolding && Input::IsHeld();
  if (_isHolding) return Grow(frames);
  // The power makes the speed independent of the frame rate: at 30 frames a second, frames is 2
  // and the factor 0.81, the same as two steps of 0.9. The box never gets smaller than 1.
  const float scale = std::max(1.f, _levelUpBoxImage->Transform().Scale.x * std::pow(0.9f, frames));
  _levelUpBoxImage->Transform().Scale = {scale, scale, 1};
  _holdTutorial->Alpha = std::min(1.f, _holdTutorial->Alpha + 0.05f * frames);
}

void LevelUpRewardController::Grow(float frames) {
  const float scale = _levelUpBoxImage->Transform().Scale.x * std::pow(1.01f, frames);
  if (scale > PopScale) return PopAndGiveReward();
  _levelUpBoxImage->Transform().Scale = {scale, scale, 1};
  // The hint fades as the box grows: half visible at size 1, gone from 1.5 on.
  _holdTutorial->Alpha = Clamp(1.5f - scale, 0, 1);

  // The pitch follows the size, from 0.5 at the start to 1.5 just before the pop.
  _growAudio->Pitch = scale * 0.5f;
  const AudioManager* audio = AudioManager::Instance();
  // Asked every frame, so a sound that has run out starts again while the hold lasts.
  if (!_growAudio->IsPlaying() && audio && audio->IsAudioEnabled()) _growAudio->Play();

  _timeSinceLastVibration += Clock::DeltaTime();
  if (_timeSinceLastVibration < VibrationInterval) return;
  _timeSinceLastVibration = 0;
  if (account::PrivateState().Settings().vibrationsEnabled) platform::Vibration::Get().Vibrate();
}

void LevelUpRewardController::OnPointerDown(const PointerEvent&) {
  // Without a reward a press doesn't count as a hold, and the box won't grow.
  _isHolding = _hasActiveReward;
  StopShaking();
}

void LevelUpRewardController::OnPointerUp(const PointerEvent&) {
  _isHolding = false;
  _growAudio->Stop();
  if (_hasActiveReward) ShakeEvery(2);
}

void LevelUpRewardController::OnPointerClick(const PointerEvent&) {
  if (_isAnimatingReward) return;  // the finger that popped the box lets go
  if (_hasActiveReward && platform::ScreenReader::Get().IsEnabled()) return PopAndGiveReward();
  // A short tap pops nothing; it only points to the hint that the box must be held.
  if (_hasActiveReward) {
    _holdTutorial->Object().SetActive(true);
    Tween::ShakeScale(_holdTutorial->Object(), 0.1f, 0.3);
    return;
  }
  ui::UISystem::Instance()->ShowPopup(
      std::make_shared<ui::GenericPopupData>()
          ->SetInformation(Terms::arena_levelup_disabled_header(), Terms::arena_levelup_disabled_text())
          ->SetPicture("Pictures/gift"));
}

std::string LevelUpRewardController::State() const {
  return _hasActiveReward ? Terms::party_reward_collect() : Terms::arena_levelup_disabled_header();
}

void LevelUpRewardController::PopAndGiveReward() {
  // Cleared before anything else, so that the next Update neither grows the box nor pops it a
  // second time.
  _hasActiveReward = _isHolding = false;
  Input::CancelClick(0);
  _ps->Play();
  if (auto* audio = AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::BoxOpen);
  _growAudio->Stop();
  _flare->SetActive(false);
  _holdTutorial->Object().SetActive(false);
  _levelUpBoxImage->Transform().Scale = {1, 1, 1};
  Tween::Alpha(*_levelUpBoxImage, 1, 0.5).From(0).Delay(2);
  GiveRewards();
}

void LevelUpRewardController::GiveRewards() {
  // Stays set through the flight and the payment, until the promise in PayTickets is resolved.
  _isAnimatingReward = true;
  const auto* theme = ThemeOfCurrentLevel();
  if (!theme) return PayTickets();
  const auto& [first, second] = theme->Colors().BackgroundGradient;
  _themeIconTemplate->ApplyGradient(first, second);
  // The tickets are paid by the callback, when the icon's flight is over.
  _rewardAnimator->AnimateTo(_themeIconTemplate->Object(), 1, 1.8f, *_themeIconTarget, Object(),
                             {this, &LevelUpRewardController::PayTickets});
}

// Each level is a claim of its own, which the server pays once, whatever other devices claim together. Levels that are
// reached while the tickets fly wait for the next box.
void LevelUpRewardController::PayTickets() {
  const Promise<> paid;
  paid.Then(this, [this] {
    _isAnimatingReward = false;
    UpdateUI();
  });
  // A copy, because MarkCollected removes levels from the saved list while this loop may still be
  // running.
  const std::vector<int> levels = account::PrivateState().PartyRewardLevelsToClaim();
  // Nothing may be left to pay by now. Resolving still matters: it clears the flag and brings the
  // box up to date.
  if (levels.empty()) return paid.Resolve();
  // A level waits only once, so just one payment matches the last level, and its completion
  // resolves the promise.
  for (const int level : levels)
    economy::RewardPayer::Instance().Pay(
        {.Id = fmt::format("party-level:{}", level),
         .Items = {{economy::PartyRewardItemType::Tickets, GetTicketRewardForLevel(level)}},
         .Reason = economy::ChangeTicketBalanceData::ReasonArenaLevelUp,
         .Record = [level] { MarkCollected(level); }},
        {}, [paid, isLast = level == levels.back()] {
          if (isLast) paid.Resolve();
        });
}

const Register<LevelUpRewardController> registered;

}  // namespace vexmo::party
