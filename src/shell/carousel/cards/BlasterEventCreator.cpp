/*
 * Offers one card for Blaster through the base's CreateCard, or an empty list when that returns
 * null; the click is added here, as it differs by mode.
 */
#include "shell/carousel/cards/ChapterModeCreator.h"
#include "solo/blaster/BlasterModeService.h"

namespace vexmo::shell {

namespace {

class BlasterEventCreator : public ChapterModeCreator<solo::BlasterModeService> {
 public:
  CardList CreateData() override {
    const auto card = CreateCard(EventViewEventType::BlasterMode);
    if (!card) return {};
    card->OnClick = [] { solo::BlasterModeService::Instance().StartBlasterMode("HomeScreen"); };
    return {card};
  }
};

}  // namespace

const Register<BlasterEventCreator> registered;

}  // namespace vexmo::shell
