#include "app/Neighbours.h"

#include "account/HubModules.h"
#include "account/VexmoUserMethods.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/VantorConfig.h"
#include "platform/Device.h"
#include "privacy/Seams.h"
#include "services/seams/Account.h"
#include "services/seams/GameSettings.h"
#include "services/seams/ServerSettings.h"
#include "ui/seams/BackendInfo.h"

namespace vexmo::app {

namespace {

using services::Seam;

// Holds the place of the shop in the hub while there is none.
class NoCommerce : public backend::VantorMethods {};
const RegisterAsset<NoCommerce> noCommerce("NoCommerce");

// Its events come after the hub has heard them, so whoever listens may ask the server.
class Account : public services::Account, public Owner {
 public:
  bool HasLocalUserData() const override { return Module().HasLocalUserData(); }
  std::string GetLocale() const override { return Module().UserData().GetLocale(); }
  Event<>& OnLoginSuccess() override {
    Listen();
    return _onLoginSuccess;
  }
  Event<>& OnLogoutCompleted() override { return Module().OnLogoutCompleted; }

 private:
  static account::VexmoUserMethods& Module() { return Assets::Named<account::VexmoUserMethods>("VexmoUserMethods"); }
  void Listen() {
    if (std::exchange(_listens, true)) return;
    backend::Vantor::Instance();
    Module().OnLoginSuccess.Add({this, [this](const backend::LoginResult&) { _onLoginSuccess(); }});
  }

  Event<> _onLoginSuccess;
  bool _listens = false;
};

class ServerSettings : public services::ServerSettings, public Owner {
 public:
  ServerSettings() {
    Assets::Named<backend::CommonMethods>("CommonMethods")
        .OnSettingsUpdated.Add({this, [this](const backend::SettingsData&) { OnReceived(); }});
  }
  std::optional<int64_t> Timestamp() const override {
    const auto* common = account::FindModule<backend::CommonMethods>();
    return common && common->SettingsAge() ? std::optional(common->Timestamp()) : std::nullopt;
  }
};

class GameSettings : public services::GameSettings {
 public:
  bool IsSfxEnabled() const override {
    const auto* states = account::FindModule<account::VexmoUserStateMethods>();
    return !states || states->PrivateClientOnlyReadWriteTypeData().Settings().sfxEnabled;
  }
};

class BackendInfo : public ui::BackendInfo {
 public:
  std::string ClientVersion() const override { return platform::Device::Get().AppVersion(); }
  ui::BackendEnvironment Environment() const override {
    return static_cast<ui::BackendEnvironment>(backend::VantorConfig::Instance().GetEnvironment());
  }
};

}  // namespace

void FillSeams() {
  Seam<services::Account>::Fill(std::make_unique<Account>());
  Seam<services::ServerSettings>::Fill(std::make_unique<ServerSettings>());
  Seam<services::GameSettings>::Fill(std::make_unique<GameSettings>());
  Seam<ui::BackendInfo>::Fill(std::make_unique<BackendInfo>());
  privacy::FillSeams();
}

}  // namespace vexmo::app
