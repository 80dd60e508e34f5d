#pragma once

#include "party/medals/BadgesViewScroller.h"
#include "party/model/ArenaEventRenamings.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::party {

// A player's medals by category, with buttons that jump to a section.
class BadgesViewController : public ui::BaseScrollerViewController<BadgesViewModel, BadgesViewScroller> {
 public:
  // Folds the medals of categories whose key has changed into the new key. False when there were none.
  static bool TryMergeMedals(PartyProgressions& progressions, const ArenaEventRenamings& renamings);

  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    using B = BadgesViewController;
    return ExtendFields<BaseScrollerViewController>(Field("sections", &B::_sectionSelectors),
                                                    Field("sectionBar", &B::_sectionBar),
                                                    Field("marker", &B::_sectionMarker), Field("title", &B::_title));
  }

 private:
  struct SectionSelector {
    Ref<ui::VXButton> button;
    std::string id;

    static constexpr auto Fields() {
      return FieldTable(Field("button", &SectionSelector::button), Field("id", &SectionSelector::id));
    }
  };

  void WillShow();
  void MoveMarkerTo(const SectionSelector& selector, double seconds);

  std::vector<SectionSelector> _sectionSelectors;
  Ref<GameObject> _sectionBar, _sectionMarker;
  Ref<Text> _title;
  std::shared_ptr<BadgesViewModel> _model = std::make_shared<BadgesViewModel>();
};

}  // namespace vexmo::party
