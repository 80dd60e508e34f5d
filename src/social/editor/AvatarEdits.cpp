/*
 * Works out what differs between the avatar that the editor began with and the one now worn, and
 * which part of that the player may keep. Begin sets the baseline, Wear rebuilds the list of
 * changed items against it, and PickTheme replaces the chosen theme. The questions about
 * requirements look at all of these together, while ApplyTo and UnlockedThemeId judge each choice
 * by itself, so one locked item does not hold back the others.
 */
#include "social/editor/AvatarEdits.h"

#include "social/avatar/catalogue/AvatarSource.h"
#include "social/themes/ThemeData.h"

namespace vexmo::social {

void AvatarEdits::Begin(CosmeticsAvatarPublicData baseline) {
  _baseline = std::move(baseline);
  _items.clear();
  _theme.reset();
}

void AvatarEdits::Wear(const CosmeticsAvatarPublicData& avatar) {
  // Built anew each time, so an item that the player tried and then swapped back for the
  // baseline's drops out.
  _items.clear();
  for (const CosmeticComponentPublicData& entry : avatar.Components) {
    if (std::ranges::count(_baseline.Components, entry) > 0) continue;
    const auto model = AvatarSource::Instance().GetAvatarComponent(entry);
    // An entry that the catalogue can't resolve is not listed, so it neither counts as a change
    // nor reaches ApplyTo.
    if (!model || !model->Component) continue;
    CosmeticUIData item{.Id = model->Component->Name(), .Type = model->ComponentType->Name()};
    if (model->Color) {
      item.ColorId = model->Color->Name();
      item.Requirements = model->Color->Requirements();
    }
    // Joined to the colour's requirements: an item counts as unlocked only when both it and its
    // colour are.
    std::ranges::copy(model->Component->Requirements(), std::back_inserter(item.Requirements));
    _items.push_back(std::move(item));
  }
}

void AvatarEdits::PickTheme(const ThemeData& theme) {
  _theme = {.Id = theme.Id(), .Type = std::string(CosmeticUIData::ThemeType), .Requirements = theme.Requirements()};
}

bool AvatarEdits::HasUnsavedChanges(const std::string& storedThemeId) const {
  // Picking the stored theme again is no change.
  return !_items.empty() || (_theme && _theme->Id != storedThemeId);
}

std::vector<Requirement> AvatarEdits::Requirements() const {
  std::vector<Requirement> all = _theme ? _theme->Requirements : std::vector<Requirement>();
  for (const CosmeticUIData& item : _items) std::ranges::copy(item.Requirements, std::back_inserter(all));
  return all;
}

bool AvatarEdits::MeetRequirements() const { return Requirement::MeetRequirements(Requirements()); }

std::optional<int> AvatarEdits::MissingArenaLevel() const {
  const auto all = Requirements();
  if (Requirement::MeetRequirements(all, Condition::ArenaLevel)) return std::nullopt;
  int highest = 0;
  for (const Requirement& each : all) highest = std::max(highest, each.ArenaLevel().value_or(0));
  // Levels are stored from 0: requirements of 2 and 6 give 6 + 1 = 7. A requirement without an
  // arena level counts as 0.
  return highest + 1;
}

bool AvatarEdits::HasProduct(const std::string& productName) const {
  return std::ranges::count(Requirements(), productName, &Requirement::ProductName) > 0;
}

void AvatarEdits::ApplyTo(CosmeticsAvatarPublicData& avatar) const {
  for (const CosmeticUIData& item : _items)
    if (Requirement::MeetRequirements(item.Requirements))
      Add(avatar, CosmeticComponentPublicData{item.Type, item.Id, item.ColorId});
}

std::optional<std::string> AvatarEdits::UnlockedThemeId() const {
  return _theme && Requirement::MeetRequirements(_theme->Requirements) ? std::optional(_theme->Id) : std::nullopt;
}

}  // namespace vexmo::social
