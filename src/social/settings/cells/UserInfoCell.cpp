#include "backend/Vantor.h"
#include "engine/core/Strings.h"
#include "platform/Clipboard.h"
#include "services/texts/Localisation.h"
#include "social/settings/SettingCell.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::social {

namespace {

using services::Localisation;

class UserInfoCell : public SettingCell {
 public:
  void Init() override {
    SetLabel(FillIn(Localisation::Text("label_and_value"), {Localisation::Text("USER_ID_LABEL"), UserId()}));
  }

 private:
  static std::string UserId() { return std::to_string(backend::Vantor::Instance()->QueueExecutor().UserId); }

  void OnClick() override {
    platform::Clipboard::Get().SetText(UserId());
    ui::ShowNotice(Localisation::Text("NOTIFICATION_TEXT_COPIED"), true);
  }
};

}  // namespace

const Register<UserInfoCell> registered;

}  // namespace vexmo::social
