#include "backend/HubModules.h"
#include "backend/settings/CommonMethods.h"
#include "engine/core/Clock.h"
#include "engine/core/Guarded.h"
#include "engine/motion/Tween.h"
#include "shell/carousel/strip/DynamicScrollContent.h"
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::shell {
namespace {

// The home page's row of cards. It keeps nothing: with each rebuild of the page it asks every creator anew.
class CellViewEvents : public ui::CellView<HomeViewEventsData> {
 public:
  void Init() override {
    if (!_hasBegun && !MayBegin()) return;
    if (!std::exchange(_hasBegun, true)) Tween::Alpha(*_placeholders, 0, 0.3).Delay(1);  // the cards lie over them
    CardList cards;
    // A feature with broken data loses its own cards only.
    for (const auto& creator : _dataCreators)
      Guarded([&] { return creator->Origin("CreateData"); },
              [&] {
                for (auto& card : creator->CreateData()) cards.push_back(std::move(card));
              });
    _dynamicScrollContent->Init(_dynamicScrollContentData, cards);
  }

  // The events come with the settings, for two days, and a window that never loses the focus asks for neither.
  void Update() override {
    if (!_hasBegun) Init();
    constexpr double hoursUntilStale = 23;
    auto* common = backend::FindModule<backend::CommonMethods>();
    const bool isStale = common && common->SettingsAge().value_or(TimeSpan()).TotalHours() > hoursUntilStale;
    if (!std::exchange(_wasStale, isStale) && isStale) common->RequestGetSettings();
  }

  static constexpr auto Fields() {
    using C = CellViewEvents;
    return ExtendFields<ListCell>(Field("layout", &C::_dynamicScrollContentData),
                                  Field("strip", &C::_dynamicScrollContent), Field("creators", &C::_dataCreators),
                                  Field("placeholders", &C::_placeholders));
  }

 private:
  // What comes late may belong before the other cards, and would push them aside.
  bool MayBegin() {
    constexpr double longestWait = 2;
    if (ui::LoadingIndicatorFullscreen::IsVisible()) _coveredUntil = Clock::SinceStart();
    return std::ranges::all_of(_dataCreators, [](const auto& creator) { return creator->HasData(); }) ||
           Clock::SinceStart() > _coveredUntil + longestWait;
  }

  bool _hasBegun = false;
  double _coveredUntil = Clock::SinceStart();
  DynamicScrollContentData _dynamicScrollContentData;
  Ref<DynamicScrollContent> _dynamicScrollContent;
  std::vector<Ref<DynamicScrollDataCreator>> _dataCreators;
  Ref<CanvasGroup> _placeholders;
  bool _wasStale = false;
};

}  // namespace

const Register<CellViewEvents> registered;

}  // namespace vexmo::shell
