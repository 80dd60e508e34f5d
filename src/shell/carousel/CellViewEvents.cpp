#include "backend/HubModules.h"
#include "backend/settings/CommonMethods.h"
#include "engine/core/Clock.h"
#include "engine/core/Guarded.h"
#include "events/model/VexmoEventMethods.h"
#include "shell/carousel/strip/DynamicScrollContent.h"
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {
namespace {

// The home page's row of cards. It keeps nothing: with each rebuild of the page it asks every creator anew.
class CellViewEvents : public ui::CellView<HomeViewEventsData> {
 public:
  void Init() override {
    if (IsWaitingForEvents()) return;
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
    if (!_hasBegun && !IsWaitingForEvents()) Init();
    constexpr double hoursUntilStale = 23;
    auto* common = backend::FindModule<backend::CommonMethods>();
    const bool isStale = common && common->SettingsAge().value_or(TimeSpan()).TotalHours() > hoursUntilStale;
    if (!std::exchange(_wasStale, isStale) && isStale) common->RequestGetSettings();
  }

  static constexpr auto Fields() {
    using C = CellViewEvents;
    return ExtendFields<ListCell>(Field("layout", &C::_dynamicScrollContentData),
                                  Field("strip", &C::_dynamicScrollContent), Field("creators", &C::_dataCreators));
  }

 private:
  // The cards of a start come from left to right: one that is ready sooner would be pushed aside by those before it.
  bool IsWaitingForEvents() {
    constexpr double longest = 2;
    if (!_hasBegun && !events::VexmoEventMethods::Instance().HasEvents() && Clock::SinceStart() < _madeAt + longest) return true;
    _hasBegun = true;
    return false;
  }

  double _madeAt = Clock::SinceStart();
  bool _hasBegun = false;
  DynamicScrollContentData _dynamicScrollContentData;
  Ref<DynamicScrollContent> _dynamicScrollContent;
  std::vector<Ref<DynamicScrollDataCreator>> _dataCreators;
  bool _wasStale = false;
};

}  // namespace

const Register<CellViewEvents> registered;

}  // namespace vexmo::shell
