/*
 * Decides which modes the new-game menu offers and in which order. AddCells asks the services what
 * is open at that moment: AddEventCells picks the events and OffersSolo the solo banner. ModeCard
 * asks OffersSolo too, to time its intro. The classic duel and the cell for inviting friends are
 * added whatever the services answer.
 */
#include "shell/newgame/StartNewGameScroller.h"

#include "backend/HubModules.h"
#include "duel/config/SpecialQuizConfig.h"
#include "events/model/VexmoEventMethods.h"
#include "platform/ScreenReader.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::shell {

void StartNewGameScroller::AddCells() {
  using duel::SpecialQuizConfig;
  if (_specialQuizzesView && backend::ClientProperty<SpecialQuizConfig>(SpecialQuizConfig::key).IsBannerShown())
    AddCell<newgame::SpecialQuizBannerCellData>().View = _specialQuizzesView;
  // With a screen reader on, the menu keeps to the banner, the duel and the invitation of friends.
  if (!platform::ScreenReader::Get().IsEnabled()) {
    AddEventCells();
    if (OffersSolo()) AddCell<newgame::SoloBannerCellData>();
  }
  AddCell<newgame::ClassicDuelCellData>();
  AddInviteFriendsCell();
}

void StartNewGameScroller::AddEventCells() {
  const quizzes::DailyQuizService& dailyQuiz = quizzes::DailyQuizService::Instance();
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents()) {
    // These tests come before the type is looked at, so they hold for the daily quiz as well.
    if (event->GetEventState() != ui::EventState::Active || !event->SupportsLocale() || event->RoomIsSet()) continue;
    const std::string& instanceId = event->GetHappeningsInstanceId();
    // An event of the daily quiz's type that fails one of the tests below adds nothing; it doesn't
    // fall back to the cell of an ordinary event.
    if (event->CustomData().EventType != quizzes::DailyQuizService::GetEventType())
      AddCell<newgame::SingleEventCellData>().EventData = event;
    else if (dailyQuiz.WarmedUp() && dailyQuiz.IsEnabledAndOngoing() && dailyQuiz.CanProgressToNewTier(instanceId) &&
             !dailyQuiz.HasPlayedToday(instanceId))
      AddCell<newgame::DailyQuizCellData>().InstanceId = instanceId;
  }
}

bool StartNewGameScroller::OffersSolo() {
  solo::SingleModeService& singleMode = solo::SingleModeService::Instance();
  return singleMode.IsEnabledAndOngoing() && !singleMode.SeenSingleMode();
}

const Register<StartNewGameScroller> registered;

}  // namespace vexmo::shell
