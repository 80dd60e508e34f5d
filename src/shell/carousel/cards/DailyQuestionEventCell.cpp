#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/DailyQuestionEventCellData.h"

namespace vexmo::shell {

namespace {

class DailyQuestionEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = DailyQuestionEventCell;
    return ExtendFields<EventsViewScrollItem>(
        Field("open", &C::_contentActive), Field("played", &C::_contentDisabled), Field("claim", &C::_contentClaim),
        Field("art", &C::_art), Field("openColour", &C::_colorActive), Field("playedColour", &C::_colorDisabled));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const bool hasPlayed = GetData<DailyQuestionEventCellData>().HasPlayedToday;
    _title->Content = services::Localisation::Text("daily_question_name");
    _contentClaim->SetActive(Is(EventViewEventState::Claim));
    _contentActive->SetActive(!hasPlayed);
    _contentDisabled->SetActive(hasPlayed);
    _art->SetColour(hasPlayed ? _colorDisabled : _colorActive);
    ShowTimeLeft(NextLocalMidnight());
  }

  Ref<GameObject> _contentActive, _contentDisabled, _contentClaim;
  Ref<Image> _art;
  Colour _colorActive, _colorDisabled;
};

}  // namespace

const Register<DailyQuestionEventCell> registered;

}  // namespace vexmo::shell
