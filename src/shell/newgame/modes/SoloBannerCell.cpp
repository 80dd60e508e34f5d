/*
 * Shows the banner of the solo mode with the time until it ends, and starts the mode on a tap. The
 * time is written at Init and again when the view refreshes. The card keeps its full start delay,
 * whereas the event and special quiz cells shorten theirs when this banner isn't offered.
 */
#include "engine/canvas/Text.h"
#include "services/time/TimeExtensions.h"
#include "shell/newgame/modes/ModeCard.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "solo/single/SingleModeService.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

using solo::SingleModeService;

class SoloBannerCell : public ui::CellView<newgame::SoloBannerCellData> {
 public:
  void Init() override {
    ShowTimeLeft();
    _card->PlayIntro();
  }
  void Awake() override {
    _card->OnPlay.Add({this, &SoloBannerCell::OnPlay});
    ui::RefreshWithView(*this, {this, &SoloBannerCell::ShowTimeLeft});
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("card", &SoloBannerCell::_card), Field("timeLeft", &SoloBannerCell::_timeLeft));
  }

 private:
  void ShowTimeLeft() {
    // The banner can still be on show when the config is gone; the text then stays as it was, and
    // the end isn't asked for.
    if (!SingleModeService::Instance().EventConfig()) return;  // it has just ended
    _timeLeft->Content = services::TimeExtensions::GetExpiresInShortText(SingleModeService::Instance().GetEventEnd());
  }

  void OnPlay() {
    SingleModeService::Instance().StartSingleMode("StartNewGame");
    _card->CloseMenu();
  }

  Ref<ModeCard> _card;
  Ref<Text> _timeLeft;
};

}  // namespace

const Register<SoloBannerCell> registered;

}  // namespace vexmo::shell
