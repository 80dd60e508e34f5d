/*
 * Shows an event's league badge and, once the player has played in an active event, the place in
 * the ranking.
 */
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/views/leagues/LeagueDataSource.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {
namespace {

class LeaguesEventProgression : public VXEventProgression {
 public:
  void Init(const std::shared_ptr<events::EventData>& event) override {
    const std::string league = events::SlottedLeagueHelpers::GetRoomLeagueOrDefault(*event).value_or("");
    // Without a sprite for the league, the badge keeps the picture it had.
    if (const SpriteRef badge = events::LeagueDataSource::Instance().LeagueOfId(league).Sprite)
      _badge->SetSprite(badge);
    // Runs whether or not the panel is shown, so the text is already being filled when a later
    // Init reveals it.
    ShowPlace(event, *_rankingText);
    _rankingPanel->SetActive(event->GetEventState() == ui::EventState::Active && event->UserHasPlayed());
  }

  static constexpr auto Fields() {
    using P = LeaguesEventProgression;
    return FieldTable(Field("badge", &P::_badge), Field("ranking", &P::_rankingPanel),
                      Field("place", &P::_rankingText));
  }

 private:
  Ref<Image> _badge;
  Ref<GameObject> _rankingPanel;
  Ref<Text> _rankingText;
};

}  // namespace

// Being const at namespace scope, this name is private to its source file, so other files can use
// it too.
const Register<LeaguesEventProgression> registered;

}  // namespace vexmo::shell
