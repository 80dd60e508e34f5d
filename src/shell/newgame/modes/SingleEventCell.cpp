/*
 * Shows one event in the new-game menu, and joins and opens it on a tap. Init takes the title from
 * the event itself, but the description, the colours and the icon from a config that the event may
 * lack. OnPlay hands the same shared event on to GameEventService and then closes the menu.
 */
#include "engine/canvas/Text.h"
#include "engine/objects/Palette.h"
#include "events/framework/GameEventService.h"
#include "events/model/EventData.h"
#include "services/texts/Localisation.h"
#include "shell/newgame/modes/ModeCard.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/RemotePicture.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::shell {

namespace {

class SingleEventCell : public ui::CellView<newgame::SingleEventCellData> {
 public:
  void Init() override {
    using services::Localisation;
    const events::EventData& event = *_data->EventData;
    _title->Content = Localisation::Text(event.GetEventName());
    // Without a config only the title's text is set; description, gradient, icon and text colours
    // are left as they are.
    if (const auto& look = event.CustomData().StartNewGameCellConfig) {
      // Fully transparent: a colour that can't be parsed leaves its side of the gradient clear
      // instead of stopping the cell.
      const Colour none{0, 0, 0, 0};
      _description->Content = Localisation::Text(look->DescKey);
      _gradient->SetGradientColors(ParseColour(look->ColorLeft).value_or(none),
                                   ParseColour(look->ColorRight).value_or(none));
      // The colour of the words has to suit the background, so it is derived from a mix of both
      // ends of the gradient. It reads them back from the gradient, hence this comes after
      // SetGradientColors.
      const Colour words = Palette::TextOn(Mix(_gradient->Color1(), _gradient->Color2(), 0.4f));
      _title->SetColour(words);
      _description->SetColour(words);
      ui::ShowRemotePicture(*_icon, look->Icon, {.placeholder = _defaultIcon});
    }
    // Starts sooner when no solo banner is on offer.
    _card->PlayIntroAboveSolo();
  }
  void Awake() override { _card->OnPlay.Add({this, &SingleEventCell::OnPlay}); }

  static constexpr auto Fields() {
    using C = SingleEventCell;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("title", &C::_title),
                                  Field("description", &C::_description), Field("icon", &C::_icon),
                                  Field("defaultIcon", &C::_defaultIcon), Field("gradient", &C::_gradient));
  }

 private:
  void OnPlay() {
    events::GameEventService::Instance().JoinAndOpenEvent(_data->EventData, events::EventEntryPoint::NewGameMenu);
    _card->CloseMenu();
  }

  Ref<ModeCard> _card;
  Ref<Text> _title, _description;
  Ref<Image> _icon;
  std::string _defaultIcon;
  Ref<ui::UIGradient> _gradient;
};

}  // namespace

const Register<SingleEventCell> registered;

}  // namespace vexmo::shell
