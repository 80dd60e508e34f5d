#include "backend/HubModules.h"
#include "backend/settings/CommonMethods.h"
#include "engine/core/Guarded.h"
#include "shell/carousel/strip/DynamicScrollContent.h"
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {
namespace {

// The home page's row of cards. It keeps nothing: with each rebuild of the page it asks every creator anew.
class CellViewEvents : public ui::CellView<HomeViewEventsData> {
 public:
  void Init() override {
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
  DynamicScrollContentData _dynamicScrollContentData;
  Ref<DynamicScrollContent> _dynamicScrollContent;
  std::vector<Ref<DynamicScrollDataCreator>> _dataCreators;
  bool _wasStale = false;
};

}  // namespace

const Register<CellViewEvents> registered;

}  // namespace vexmo::shell
