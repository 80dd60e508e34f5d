#pragma once

#include "social/avatar/AvatarRecord.h"
#include "social/avatar/CosmeticUIData.h"

namespace vexmo::social {

class ThemeData;

// What the player has tried on in the editor, against the look that they came with.
class AvatarEdits {
 public:
  void Begin(CosmeticsAvatarPublicData baseline);
  void Wear(const CosmeticsAvatarPublicData& avatar);
  void PickTheme(const ThemeData& theme);

  const CosmeticsAvatarPublicData& Baseline() const { return _baseline; }
  bool HasUnsavedChanges(const std::string& storedThemeId) const;
  bool MeetRequirements() const;
  std::optional<int> MissingArenaLevel() const;  // the highest that is needed, counted from 1 as the player reads it
  bool HasProduct(const std::string& productName) const;

  // What is still locked is left out, so the item that was there stays.
  void ApplyTo(CosmeticsAvatarPublicData& avatar) const;
  std::optional<std::string> UnlockedThemeId() const;

 private:
  std::vector<Requirement> Requirements() const;

  CosmeticsAvatarPublicData _baseline;
  std::vector<CosmeticUIData> _items;
  std::optional<CosmeticUIData> _theme;
};

}  // namespace vexmo::social
