/*
 * Offers a component whose one method, listed by name in its method table, opens a generic popup
 * with the feature's name, its explanation and a ticket picture.
 */
#include "services/texts/ScriptLocalization.h"
#include "ui/system/UISystem.h"

namespace vexmo::party {

namespace {

// For a button that explains the mode.
class PartyHowItWorks : public Component {
 public:
  void ShowPopup() {
    ui::UISystem::Instance()->ShowPopup(
        std::make_shared<ui::GenericPopupData>()
            ->SetInformation(Terms::party_feature_name(), Terms::party_how_it_works_popup())
            ->SetPicture("Pictures/ticket"));
  }

  static constexpr auto Methods() { return MethodTable(Method("ShowPopup", &PartyHowItWorks::ShowPopup)); }
};

}  // namespace

const Register<PartyHowItWorks> registered;

}  // namespace vexmo::party
