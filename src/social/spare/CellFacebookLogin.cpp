#include "engine/core/Strings.h"
#include "services/texts/ScriptLocalization.h"
#include "social/network/FacebookIntegration.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

namespace {

void Inform(const std::string& text) { ui::ShowInformation(Terms::FACEBOOK_DESC(), text); }

// The row that links the account to the social network.
class CellFacebookLogin : public ui::CellView<ui::FacebookLoginCellData> {
 public:
  void Init() override {}
  void Start() override { _button->OnClick.Add({this, &CellFacebookLogin::Connect}); }
  void OnDestroy() override { EndLoading(); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &CellFacebookLogin::_button)); }

 private:
  void Connect() { FacebookIntegration::Init({this, &CellFacebookLogin::LogIn}); }

  void LogIn() {
    if (FacebookIntegration::IsLoggedIn()) return OnLoginComplete(true);
    FacebookIntegration::Login({this, &CellFacebookLogin::OnLoginComplete});
  }

  void OnLoginComplete(bool isLoggedIn) {
    isLoggedIn ? Load() : Inform(Terms::facebook_connect_failed());
    if (_data) _data->OnLoginCompleteCallback(isLoggedIn);
  }

  void Load() {
    EndLoading();
    _overlay.emplace(true, ui::LoadingTextPosition::Bottom);
    FacebookIntegration::OnFacebookReceivedAllDataDone().Add({this, &CellFacebookLogin::EndLoading});
    FacebookIntegration::Load({this, &CellFacebookLogin::OnLoadFailed});
  }

  void EndLoading() {
    FacebookIntegration::OnFacebookReceivedAllDataDone().Remove({this, &CellFacebookLogin::EndLoading});
    _overlay.reset();
  }

  void OnLoadFailed(bool isRefusedLink, const std::string& message) {
    EndLoading();
    if (message.empty())
      Inform(Terms::facebook_connect_failed());
    else if (isRefusedLink)
      Inform(FillIn(Terms::facebook_connect_tied_up(), {EscapeMarkup(message)}));
    else
      Inform(Terms::facebook_connect_failed() + " [" + EscapeMarkup(message) + "]");
  }

  Ref<ui::VXButton> _button;
  std::optional<ui::LoadingOverlay> _overlay;
};

}  // namespace

const Register<CellFacebookLogin> registered;

}  // namespace vexmo::social
