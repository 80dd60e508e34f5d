#include "engine/objects/Scenes.h"
#include "services/language/FlagsSource.h"
#include "social/settings/SettingCell.h"

namespace vexmo::social {

namespace {

// It shows a flag, since the language is chosen where it leads.
class LogoutSettingCell : public SettingCell {
 public:
  void Init() override { _flag->SetSprite(services::FlagsSource::Instance().GetFlag()); }

  static constexpr auto Fields() { return ExtendFields<SettingCell>(Field("flag", &LogoutSettingCell::_flag)); }

 private:
  void OnClick() override { Scenes::Load("LogoutScene"); }

  Ref<Image> _flag;
};

}  // namespace

const Register<LogoutSettingCell> registered;

}  // namespace vexmo::social
