/*
 * Gives moments of the game functions of their own, so that callers need neither AudioEnum nor the
 * manager. Each passes one or two sounds to the private Play or Stop, which look for the
 * AudioManager on every call and do nothing without one. Functions with a delay return without
 * waiting for it, as the manager waits in a routine. All are static, so no object is needed to
 * call them.
 */
#pragma once

#include "services/audio/AudioEnum.h"

namespace vexmo::services {

// What each moment of the game sounds like. Delays are in seconds. Without an audio manager all is silent.
class GameSounds {
 public:
  // Both sounds get the same delay, so they are due together and not one after the other.
  static void PlayQuestionCategoryCardDrop(float delay) {
    Play(AudioEnum::WhoStartsSlidesAway, delay);
    Play(AudioEnum::SubjectCardDrops, delay);
  }
  static void PlayQuestionAnswerCorrect() { Play(AudioEnum::CorrectAnswer); }
  static void PlayQuestionAnswerWrong() { Play(AudioEnum::WrongAnswer); }
  static void PlayQuestionCardFlip(float delay) { Play(AudioEnum::TimerPreDrop, delay); }
  static void PlayQuestionTimerCountdown() { Play(AudioEnum::Timer); }
  // The only stop offered here. It ends every pooled source that plays Timer, however often it was
  // started.
  static void StopQuestionTimerCountdown() { Stop(AudioEnum::Timer); }
  // Easily mixed up: this one plays NewQuestion, while NextQCard belongs to PlayQuestionCardOut.
  static void PlayQuestionNextQuestionCard() { Play(AudioEnum::NewQuestion); }
  static void PlayQuestionCardOut() { Play(AudioEnum::NextQCard); }
  static void PlayQuestionContinueButtonAnimateIn() { Play(AudioEnum::ContinueButtonUp); }
  static void PlayQuestionContinueButtonAnimateOut() { Play(AudioEnum::ContinueButtonDown); }
  static void PlayQuestionRoundOver() { Play(AudioEnum::Music_RoundOver); }
  // Asks for both sounds at once. PlayStartGameScreenSwipe plays the second alone.
  static void PlayRandomGameSearchStartNew() {
    Play(AudioEnum::StartNewGamePlayerSearch);
    Play(AudioEnum::StartGameScreenSwipe);
  }
  static void PlayStartGameScreenSwipe() { Play(AudioEnum::StartGameScreenSwipe); }
  // Not the same as PlayRandomGameSearchPlayerFound, in spite of the name: this plays PlayerFound,
  // the other Music_FindPlayerHit.
  static void PlayRandomGameSearchFoundPlayer() { Play(AudioEnum::PlayerFound); }
  static void PlayRandomGameSearchPlayerFound() { Play(AudioEnum::Music_FindPlayerHit); }
  static void PlayRandomGameSearchToStatsView(float delay) { Play(AudioEnum::FindPlayerToWhoStartsScreen, delay); }
  static void PlayPartyScoreBarAnimateToCurrentPosition(float delay) { Play(AudioEnum::ScoreUpSweep, delay); }
  // If the last tick still sounds, the settings of its data decide whether another joins it,
  // replaces it or is left out.
  static void PlayPartyScoreTick() { Play(AudioEnum::ScoreUpCounter); }
  static void PlayPartyScoreBarDisplayScore() { Play(AudioEnum::ScorePopup); }
  static void PlayPartyPlayerAdded(float delay) { Play(AudioEnum::PlayerAddedToArena, delay); }
  static void PlayPartyPositionTagUpdated(float delay) { Play(AudioEnum::PinOnPlayerPopup, delay); }
  static void PlayPartyLeaderboardAnimateUp() { Play(AudioEnum::ArenaLeaderboardAnimateUp); }
  static void PlayPartyLeaderboardAnimateDown() { Play(AudioEnum::ArenaLeaderboardAnimateDown); }
  static void PlayPartyLeaderboardOpponentPassed() { Play(AudioEnum::ArenaLeaderboardOpponentPassed); }
  static void PlayPartyCategoryIntro() { Play(AudioEnum::ArenaSubjectSwooshUp); }
  static void PlayPartyQuestionCountdown() { Play(AudioEnum::ArenaQuestionCountDown); }
  static void PlayArenaRewardTicketSpawn() { Play(AudioEnum::TicketCollectSpawn); }
  static void PlayArenaRewardTicketCollect(float delay) { Play(AudioEnum::TicketCollectReward, delay); }
  static void PlayArenaRoundXSwoosh() { Play(AudioEnum::ArenaRoundXSwoosh); }
  // The single mode pair plays the Cake sounds, the pair after it ChooseCategoryIn and
  // ChooseCategoryOut.
  static void PlayChooseCategorySingleModeIn(float delay) { Play(AudioEnum::ChooseCategoryCakeIn, delay); }
  static void PlayChooseCategorySingleModeOut(float delay) { Play(AudioEnum::ChooseCategoryCakeOut, delay); }
  static void PlayChooseCategoryIn(float delay) { Play(AudioEnum::ChooseCategoryIn, delay); }
  static void PlayChooseCategoryOut(float delay) { Play(AudioEnum::ChooseCategoryOut, delay); }
  static void PlayAvatarChangeSkin() { Play(AudioEnum::ChangeSkin); }
  static void PlayAvatarChangeRandom() { Play(AudioEnum::ChangeRandom); }
  static void PlayAvatarChangeMouth() { Play(AudioEnum::ChangeMouth); }
  static void PlayAvatarChangeHair() { Play(AudioEnum::ChangeHair); }
  static void PlayAvatarChangeEyes() { Play(AudioEnum::ChangeEyes); }
  static void PlayAvatarChangeExtras() { Play(AudioEnum::ChangeExtras); }
  static void PlayAvatarSave() { Play(AudioEnum::ChangeSaved); }
  static void PlayBossStart() { Play(AudioEnum::MusicMatchBossStart); }
  static void PlayBossWon() { Play(AudioEnum::MusicMatchBossWon); }
  // Plays MusicWorldMap whatever event is on; the event maps have entries in AudioEnum but no
  // function here.
  static void PlayWorldMap() { Play(AudioEnum::MusicWorldMap); }
  static void PlayMusicOneHit() { Play(AudioEnum::MusicOneHit); }
  static void PlayMusicMatchWon() { Play(AudioEnum::MusicMatchWon); }
  static void PlayAvatarJump() { Play(AudioEnum::AvatarJump); }
  static void PlayButtonDefault() { Play(AudioEnum::DefaultButtonForward); }
  static void PlayTicketFreeAnimation() { Play(AudioEnum::TicketFlyToStash); }
  static void PlayTicketFreeCountIncrease() { Play(AudioEnum::TicketCountIncrease); }
  static void PlaySoundOn() { Play(AudioEnum::SoundOn); }
  static void PlayShowPopup() { Play(AudioEnum::PopupWindow); }
  static void PlayMessageSend() { Play(AudioEnum::MessageSend); }

 private:
  // Defined in AudioManager.cpp, since AudioManager.h includes this header and can't be included
  // by it in turn.
  static void Play(AudioEnum sound);
  // Any delay, even 0, picks this overload and so goes through a routine with a wait.
  static void Play(AudioEnum sound, float delay);
  static void Stop(AudioEnum sound);
};

}  // namespace vexmo::services
