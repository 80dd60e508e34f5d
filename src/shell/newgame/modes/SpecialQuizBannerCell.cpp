#include "shell/newgame/modes/ModeCard.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "ui/lists/CellView.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

class SpecialQuizBannerCell : public ui::CellView<newgame::SpecialQuizBannerCellData> {
 public:
  void Init() override { _card->PlayIntroAboveSolo(); }
  void Awake() override { _card->OnPlay.Add({this, &SpecialQuizBannerCell::OnPlay}); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("card", &SpecialQuizBannerCell::_card)); }

 private:
  // This cell ends with the menu, so it is the view system that waits. Whoever has opened the menu again chooses anew.
  static Routine OpenAfter(Ref<ui::UIViewController> menu, Ref<ui::UIViewController> view) {
    while (menu) co_await NextFrame();
    ui::UISystem& system = *ui::UISystem::Instance();
    if (!system.GetPopupDisplayer()->HasActiveViews()) system.ShowFullScreen(view);
  }

  void OnPlay() {
    ui::UISystem& system = *ui::UISystem::Instance();
    system.StartRoutine(OpenAfter(system.GetCurrentView(), _data->View));
    _card->CloseMenu();
  }

  Ref<ModeCard> _card;
};

const RegisterComponent<SpecialQuizBannerCell> registered("SpecialQuizBannerCell");

}  // namespace

}  // namespace vexmo::shell
