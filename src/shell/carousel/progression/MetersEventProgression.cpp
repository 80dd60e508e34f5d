/*
 * Fills an event's card from its meter configuration and the player's saved state. Init sets
 * emblem and note first, so they stand even if it returns early for lack of a configuration or
 * state. It then ends in ShowMeter, with bar and score, or in ShowRanking, with the note and
 * perhaps the player's place. Both go through ShowBar, which keeps bar and note from showing
 * together.
 */
#include "events/metas/meters/MetersConfig.h"
#include "events/metas/tiles/TilesScoreBar.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {
namespace {

// The present meter; on the last one the player's place instead. What has no meter says what it is.
class MetersEventProgression : public VXEventProgression {
 public:
  void Init(const std::shared_ptr<events::EventData>& event) override {
    if (const auto art = _emblems.find(event->CustomData().GlobalGameModeConfig.ComponentName); art != _emblems.end())
      _emblem->SetSprite(art->second);
    _note->Content = event->GetDisplayDescription();
    const auto config = GetCustomConfig<events::MetersConfig>(*event);
    if (!config) return;
    const auto player = event->State();
    // Without meters a player still has a place to show; with neither, the note stands alone. This
    // return also makes front() below valid.
    if (config->Meters.empty()) return player ? ShowRanking(event) : ShowBar(false);
    if (!player) return ShowMeter(0, config->Meters.front());
    const auto state = events::ParseCustom<events::MetersCustomPlayerState>(player->CustomState);
    if (!state) return;
    // The last meter has no bar of its own: with a MeterCount of 3, indices 0 and 1 show theirs,
    // and 2 or more shows the ranking.
    if (state->CurrentMeterIndex >= config->MeterCount() - 1) return ShowRanking(event);
    // A negative index is raised to 0 before the cast, which would turn -1 into a huge one.
    ShowMeter(state->CurrentMeterScore, config->Meters[size_t(std::max(state->CurrentMeterIndex, 0))]);
  }

  bool ShowIcon() const override { return true; }
  bool ShowFlares() const override { return true; }

  static constexpr auto Fields() {
    using P = MetersEventProgression;
    return FieldTable(Field("bar", &P::_bar), Field("score", &P::_scoreText), Field("note", &P::_note),
                      Field("ranking", &P::_leaderboard), Field("place", &P::_leaderboardPositionText),
                      Field("emblem", &P::_emblem), Field("emblems", &P::_emblems));
  }

 private:
  void ShowBar(bool isShown) {
    _bar->Object().SetActive(isShown);
    _note->Object().SetActive(!isShown);
  }

  void ShowMeter(int score, const events::MeterData& meter) {
    ShowBar(true);
    _leaderboard->SetActive(false);
    // A score of 30 out of 120 gives 0.25; a maximum of 0 gives an empty bar instead of a division
    // by zero.
    const float share = meter.MaxScore > 0 ? float(score) / float(meter.MaxScore) : 0;
    _bar->UpdateUI({.From = share, .To = share}, false);
    _scoreText->Content = fmt::format("{}/{}", score, meter.MaxScore);
  }

  void ShowRanking(const std::shared_ptr<events::EventData>& event) {
    ShowBar(false);
    _leaderboard->SetActive(event->CustomData().ShowLeaderboardPositionOnHeroCard);
    if (_leaderboard->IsActive()) ShowPlace(event, *_leaderboardPositionText);
  }

  Ref<events::TilesScoreBar> _bar;
  Ref<Text> _scoreText, _note, _leaderboardPositionText;
  Ref<GameObject> _leaderboard;
  Ref<Image> _emblem;
  std::map<std::string, SpriteRef> _emblems;  // of the game modes that have their own
};

}  // namespace

const Register<MetersEventProgression> registered;

}  // namespace vexmo::shell
