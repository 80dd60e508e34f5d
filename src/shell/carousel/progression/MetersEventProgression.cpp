#include "events/metas/meters/MetersConfig.h"
#include "events/metas/tiles/TilesScoreBar.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {
namespace {

// The present meter; on the last one the player's place instead.
class MetersEventProgression : public VXEventProgression {
 public:
  void Init(const std::shared_ptr<events::EventData>& event) override {
    if (const auto art = _emblems.find(event->CustomData().GlobalGameModeConfig.ComponentName); art != _emblems.end())
      _emblem->SetSprite(art->second);
    const auto config = GetCustomConfig<events::MetersConfig>(*event);
    if (!config) return;
    const auto player = event->State();
    if (config->Meters.empty()) return player ? ShowRanking(event) : _bar->Object().SetActive(false);
    if (!player) return ShowMeter(0, config->Meters.front());
    const auto state = events::ParseCustom<events::MetersCustomPlayerState>(player->CustomState);
    if (!state) return;
    if (state->CurrentMeterIndex >= config->MeterCount() - 1) return ShowRanking(event);
    ShowMeter(state->CurrentMeterScore, config->Meters[size_t(std::max(state->CurrentMeterIndex, 0))]);
  }

  bool ShowIcon() const override { return true; }
  bool ShowFlares() const override { return true; }

  static constexpr auto Fields() {
    using P = MetersEventProgression;
    return FieldTable(Field("bar", &P::_bar), Field("score", &P::_scoreText), Field("ranking", &P::_leaderboard),
                      Field("place", &P::_leaderboardPositionText), Field("emblem", &P::_emblem),
                      Field("emblems", &P::_emblems));
  }

 private:
  void ShowMeter(int score, const events::MeterData& meter) {
    _bar->Object().SetActive(true);
    _leaderboard->SetActive(false);
    const float share = meter.MaxScore > 0 ? float(score) / float(meter.MaxScore) : 0;
    _bar->UpdateUI({.From = share, .To = share}, false);
    _scoreText->Content = fmt::format("{}/{}", score, meter.MaxScore);
  }

  void ShowRanking(const std::shared_ptr<events::EventData>& event) {
    _bar->Object().SetActive(false);
    _leaderboard->SetActive(event->CustomData().ShowLeaderboardPositionOnHeroCard);
    if (_leaderboard->IsActive()) ShowPlace(event, *_leaderboardPositionText);
  }

  Ref<events::TilesScoreBar> _bar;
  Ref<Text> _scoreText, _leaderboardPositionText;
  Ref<GameObject> _leaderboard;
  Ref<Image> _emblem;
  std::map<std::string, SpriteRef> _emblems;  // of the game modes that have their own
};

}  // namespace

const Register<MetersEventProgression> registered;

}  // namespace vexmo::shell
