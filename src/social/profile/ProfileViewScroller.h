/*
 * Declares the list behind the profile, whose three view-file flags and the loaded model together
 * decide which sections AddCells builds.
 */
#pragma once

#include "social/profile/ProfileViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::social {

class ProfileViewScroller : public ui::BaseScroller<ProfileViewModel> {
 public:
  static constexpr auto Fields() {
    using S = ProfileViewScroller;
    return ExtendFields<ScrollerBase>(Field("showCategories", &S::showCategories),
                                      Field("showCountryStats", &S::showCountryStats),
                                      Field("showEmptyMedals", &S::showEmptyMedals));
  }

 protected:
  void AddCells() override;

 private:
  // Goes by the count in the model, not by the PartyProgression that the cell adds up, so whoever
  // fills the model sets both. A count of 0 hides heading and cell unless showEmptyMedals is on.
  bool ShowMedals() const { return showEmptyMedals || _model->TotalMedalsCount > 0; }
  void AddArenaMedalsStats();
  void AddPlayerStats();
  void AddCategoryStats();
  void AddCountryStats();
  void AddSection(const std::string& title);

  bool showCategories = true;
  bool showCountryStats = true;
  bool showEmptyMedals = false;
};

}  // namespace vexmo::social
