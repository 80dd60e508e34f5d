/*
 * Lists the sounds of the game once and makes two things of the list: the enumerators of AudioEnum
 * and a table that pairs each of them with its name as text. EACH_SOUND applies the macro it is
 * given to every entry, and SOUND is defined anew before each use, so one list yields both. The
 * names matter elsewhere too, as AudioManager looks up the data of a sound by them.
 */
#pragma once

#include <array>

#include "engine/core/Enumeration.h"

namespace vexmo::services {

// In this order for good: view files and the server's data hold the numbers.
// clang-format off
#define EACH_SOUND(SOUND) \
  SOUND(None) SOUND(ArenaQuestionCountDown) SOUND(ArenaSubjectSwooshUp) SOUND(ChooseCategoryIn)                    \
  SOUND(ChooseCategoryOut) SOUND(CorrectAnswer) SOUND(Music_RoundOver) SOUND(NewQuestion) SOUND(NextQCard)         \
  SOUND(PinOnPlayerPopup) SOUND(PlayerAddedToArena) SOUND(ScorePopup) SOUND(ScoreUpCounter) SOUND(ScoreUpSweep)    \
  SOUND(SubjectCardDrops) SOUND(Timer) SOUND(TimerPreDrop) SOUND(WhoStartsSlidesAway) SOUND(WrongAnswer)           \
  SOUND(ArenaTicketScoreBoostMultiply) SOUND(ArenaLeaderboardAnimateUp) SOUND(ArenaLeaderboardAnimateDown)         \
  SOUND(ArenaLeaderboardOpponentPassed) SOUND(ChangeExtras) SOUND(ChangeEyes) SOUND(ChangeHair)                    \
  SOUND(ChangeMouth) SOUND(ChangeRandom) SOUND(ChangeSkin) SOUND(ChangeSaved) SOUND(ContinueButtonDown)            \
  SOUND(ContinueButtonUp) SOUND(DefaultButtonBackward) SOUND(DefaultButtonForward)                                 \
  SOUND(FindPlayerToWhoStartsScreen) SOUND(Music_FindPlayerHit) SOUND(PlayerFound) SOUND(StartGameScreenSwipe)     \
  SOUND(StartNewGamePlayerSearch) SOUND(TicketFlyToStash) SOUND(TicketCountIncrease) SOUND(ArenaRoundXSwoosh)      \
  SOUND(SoundOn) SOUND(TicketCollectSpawn) SOUND(TicketCollectReward) SOUND(PopupWindow) SOUND(MessageSend)        \
  SOUND(VuduredQuestionCorrect) SOUND(VuduredQuestionWrong) SOUND(MusicWorldMap) SOUND(MusicMatchStart)            \
  SOUND(MusicOneHit) SOUND(MusicMatchWon) SOUND(AvatarJump) SOUND(MusicMatchBossStart) SOUND(MusicMatchBossWon)    \
  SOUND(MusicMatchLost) SOUND(BoxIdle) SOUND(BoxOpen) SOUND(LockLocks) SOUND(LockUnlocks) SOUND(MusicBoxOpen)      \
  SOUND(ScoreViewIn) SOUND(NewGameMenu) SOUND(NewGameMenuPlop) SOUND(ChooseCategoryCakeIn)                         \
  SOUND(ChooseCategoryCakeOut) SOUND(MusicWorldMapWinterEvent) SOUND(MusicWorldMapValentineEvent)                  \
  SOUND(MusicWorldMapSummerEvent) SOUND(MusicWorldMapHimalayanEvent) SOUND(StreakLockUnlocks)                      \
  SOUND(StreakComplete) SOUND(MusicStreakComplete) SOUND(MusicWorldMapMixedEvent)                                  \
  SOUND(MusicWorldMapHalloweenEvent) SOUND(MusicWorldMapEasterEvent) SOUND(MusicWorldMapLuckyCharmEvent)           \
  SOUND(Frog) SOUND(MusicWorldMapAlpEvent) SOUND(Goat) SOUND(Sheep)
// clang-format on

enum class AudioEnum {
// Numbers follow from the place in the list: None is 0, ArenaQuestionCountDown 1. An entry put in
// between would shift all that come after it, so a new one belongs at the end.
#define SOUND(name) name,
  EACH_SOUND(SOUND)
#undef SOUND
};
constexpr auto Enumerators(AudioEnum) {
// Timer becomes {"Timer", AudioEnum::Timer}. Renaming an entry changes its text as well, and with
// it the name under which its data is sought.
#define SOUND(name) {#name, AudioEnum::name},
  return std::to_array<std::pair<std::string_view, AudioEnum>>({EACH_SOUND(SOUND)});
#undef SOUND
}
#undef EACH_SOUND

}  // namespace vexmo::services
