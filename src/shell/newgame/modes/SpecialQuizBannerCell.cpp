/*
 * Shows the banner of the special quiz and, on a tap, opens its view full screen once the menu and
 * the popups are gone. OnPlay gives the waiting to a routine on the view system, which looks again
 * in each frame.
 */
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
  // This cell ends with the menu, so it is the view system that waits.
  static Routine OpenAfterPopups(Ref<ui::UIViewController> menu, Ref<ui::UIViewController> view) {
    ui::UISystem& system = *ui::UISystem::Instance();
    // Copied while the menu still exists, since a menu opened again later can only be known by its
    // name.
    const std::string nameOfMenu = menu->Name();
    // Nothing here assigns menu: it turns false once the view it refers to is gone.
    while (menu || system.GetPopupDisplayer()->HasActiveViews()) {
      const ui::UIViewController* const shown = system.GetCurrentView();
      if (!menu && shown && shown->Name() == nameOfMenu) co_return;  // opened again, to choose anew
      co_await NextFrame();
    }
    system.ShowFullScreen(view);
  }

  void OnPlay() {
    ui::UISystem& system = *ui::UISystem::Instance();
    // The current view is read before CloseMenu, while it is still the menu that was tapped.
    system.StartRoutine(OpenAfterPopups(system.GetCurrentView(), _data->View));
    _card->CloseMenu();
  }

  Ref<ModeCard> _card;
};

}  // namespace

const Register<SpecialQuizBannerCell> registered;

}  // namespace vexmo::shell
