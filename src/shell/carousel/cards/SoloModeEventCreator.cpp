/*
 * Makes the one card for solo mode: the shared base decides whether there is a card, and this
 * class adds effect and click.
 */
#include "shell/carousel/cards/ChapterModeCreator.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::shell {

namespace {

class SoloModeEventCreator : public ChapterModeCreator<solo::SingleModeService> {
 public:
  CardList CreateData() override {
    const auto card = CreateCard(EventViewEventType::SoloMode);
    if (!card) return {};
    // Stays behind the early return, so the config is dereferenced only when there is a card to
    // fill.
    card->ShowEffect = solo::SingleModeService::Instance().EventConfig()->ShowEffect;
    card->OnClick = [] { solo::SingleModeService::Instance().StartSingleMode("HomeScreen"); };
    return {card};
  }
};

}  // namespace

const Register<SoloModeEventCreator> registered;

}  // namespace vexmo::shell
