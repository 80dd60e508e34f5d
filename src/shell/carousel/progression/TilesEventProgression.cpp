/*
 * Shows an event's categories as small tiles, coloured by whether the player has unlocked them,
 * with a bar for the way to the next unlock. Init takes the configuration from the app settings or
 * from the event itself, then the unlocked tiles and the score from the player's state. Whether
 * there is such a state also decides if the card shows the icon or the leaderboard.
 */
#include "events/metas/tiles/TilesHelpers.h"
#include "events/metas/tiles/TilesScoreBar.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {
namespace {

using events::TilesHelpers;

// The board in small, and the way to the next key.
class TilesEventProgression : public VXEventProgression {
 public:
  void Init(const std::shared_ptr<events::EventData>& event) override {
    // Set before the early returns below, since ShowIcon and ShowLeaderboardAndPosition answer
    // from it even when there is no configuration.
    _hasPlayed = event->State() != nullptr;
    const auto config = event->CustomData().UseAppSettings ? TilesHelpers::ApplyOverridesAndGetConfig(*event)
                                                           : GetCustomConfig<events::TilesConfig>(*event);
    if (!config) return;
    // The smaller number counts: 6 tiles and 4 categories leave the last 2 tiles hidden.
    const size_t count = std::min(_tiles.size(), config->Categories.size());
    for (size_t i = 0; i < _tiles.size(); ++i) _tiles[i]->Object().SetActive(i < count);
    const auto player = event->State();
    if (!player) return _bar->UpdateUI({}, false);

    const auto state = events::TilesCustomPlayerState::Parse(player->CustomState);
    for (size_t i = 0; i < _tiles.size(); ++i)
      _tiles[i]->SetColour(state.IsUnlocked(int(i)) ? _colorCompleted : _colorDefault);
    const float share = TilesHelpers::GetPercentageToNextUnlock(*config, state, player->Score);
    // Once as many are unlocked as there are tiles in use, the bar has no target left.
    _bar->UpdateUI({.From = share, .To = share, .TargetExists = state.UnlockedCount() < int(count)}, false);
  }

  bool ShowIcon() const override { return !_hasPlayed; }
  bool ShowLeaderboardAndPosition() const override { return _hasPlayed; }

  static constexpr auto Fields() {
    using P = TilesEventProgression;
    return FieldTable(Field("bar", &P::_bar), Field("tiles", &P::_tiles), Field("lockedColour", &P::_colorDefault),
                      Field("unlockedColour", &P::_colorCompleted));
  }

 private:
  Ref<events::TilesScoreBar> _bar;
  std::vector<Ref<Image>> _tiles;
  Colour _colorDefault, _colorCompleted;
  bool _hasPlayed = false;
};

}  // namespace

const Register<TilesEventProgression> registered;

}  // namespace vexmo::shell
