/*
 * Runs the screen that lists a player's medals by section. For the local user, SetModel first
 * moves medals from renamed categories to their new keys, saves if that changed something, and
 * gives the result to the model. WillShow then decides which sections can be chosen, and a tap on
 * one scrolls the list and moves the marker. A model must be set before the view is shown or
 * refreshed.
 */
#include "party/medals/BadgesViewController.h"

#include "backend/HubModules.h"
#include "party/model/PartyProgressionManager.h"

namespace vexmo::party {

using account::PartyProgressionData;

// If "a" is renamed "b" and both exist with 1, 0, 2 and 2, 1, 0 medals, "b" ends with 3, 1, 2 and
// "a" is erased. If just "a" exists, its key changes and its medals stay.
bool BadgesViewController::TryMergeMedals(PartyProgressions& progressions, const ArenaEventRenamings& renamings) {
  const auto find = [&](const std::string& key) {
    return std::ranges::find_if(progressions, [&](const PartyProgressionData& each) { return each.Key == key; });
  };
  bool hasMerged = false;
  for (const auto& [oldKey, newKey] : renamings.renamings) {
    const auto old = find(oldKey), renamed = find(newKey);
    // A missing old key means nothing is left to move, so a second run adds nothing twice. A key
    // renamed to itself would be doubled and then erased.
    if (old == progressions.end() || old == renamed) continue;
    hasMerged = true;
    if (renamed == progressions.end()) {
      old->Key = newKey;
      continue;
    }
    for (size_t place = 0; place < std::min(old->Medals.size(), renamed->Medals.size()); ++place)
      renamed->Medals[place] += old->Medals[place];
    // Erasing can invalidate iterators, so both keys are looked up anew for each renaming.
    progressions.erase(old);
  }
  return hasMerged;
}

void BadgesViewController::Awake() {
  OnWillShow.Add({this, &BadgesViewController::WillShow});
  OnRefresh.Add({this, [this] { _scroller->Init(_model); }});  // parties begin and end
  for (const SectionSelector& selector : _sectionSelectors) {
    const auto select = [this, selector] {
      _scroller->OnSectionSelected(selector.id);
      MoveMarkerTo(selector, 0.5);
    };
    selector.button->OnClick.Add({this, select});
  }
}

void BadgesViewController::SetModel(const ui::ViewModelRef& viewModel) {
  // A model of another type leaves the former one in use.
  if (const auto model = ui::ModelAs<BadgesViewModel>(viewModel)) _model = model;
  _title->Content =
      "<sprite=\"medal-sprite\"> " + (_model->IsLocalUser ? Terms::party_medals_view_title() : Terms::STATS_MEDALS());
  if (!_model->IsLocalUser) return;
  auto& manager = PartyProgressionManager::Instance();
  if (TryMergeMedals(manager.GetCategoryProgressions(),
                     backend::ClientProperty<ArenaEventRenamings>("ArenaEventRenamings")))
    manager.Save(true, "renamed");
  // Taken after the merge, so the view shows the same medals that were saved.
  _model->Progression = manager.GetCategoryProgressions();
}

void BadgesViewController::WillShow() {
  const std::vector<PartyBadgeData> badges = BadgesViewScroller::Merge(_model->Progression);
  int withMedals = 0;
  for (const SectionSelector& selector : _sectionSelectors) {
    const bool isSpecial = selector.id == BadgesViewScroller::SpecialCategoriesUniqueId;
    // The special section counts special categories, and any other section counts the rest.
    const bool hasMedals = std::ranges::count(badges, isSpecial, &PartyBadgeData::SpecialCategory) > 0;
    selector.button->SetInteractable(hasMedals);
    selector.button->Text->SetAlpha(hasMedals ? 1 : 0.75f);
    withMedals += hasMedals;
  }
  _sectionBar->SetActive(withMedals > 0);
  // With a single section there is nothing to choose between, so the bar shows without its marker.
  _sectionMarker->SetActive(withMedals > 1);
  if (!_sectionSelectors.empty()) MoveMarkerTo(_sectionSelectors.front(), 0);
}

void BadgesViewController::MoveMarkerTo(const SectionSelector& selector, double seconds) {
  Tween::LocalPosition(*_sectionMarker, OnlyX(selector.button->Transform().LocalPosition().x), seconds);
}

const Register<BadgesViewController> registered;

}  // namespace vexmo::party
