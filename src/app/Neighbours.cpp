/*
 * Connects the folders of the program before the first scene. Two small adapters put backend data
 * behind interfaces of the services and the ui, and FillSeams installs them between the Start
 * calls of the other folders, in one fixed order. Push messages are connected last, to the
 * configured server.
 */
#include "app/Neighbours.h"

#include "account/Start.h"
#include "backend/HubModules.h"
#include "backend/VantorConfig.h"
#include "economy/Start.h"
#include "multiplayer/Start.h"
#include "platform/Device.h"
#include "platform/PushMessaging.h"
#include "privacy/Start.h"
#include "services/seams/ServerSettings.h"
#include "shell/Start.h"
#include "social/Start.h"
#include "tracking/Start.h"
#include "ui/seams/BackendInfo.h"

namespace vexmo::app {

namespace {

using services::Seam;

class ServerSettings : public services::ServerSettings, public Owner {
 public:
  ServerSettings() {
    Assets::Named<backend::CommonMethods>("CommonMethods")
        .OnSettingsUpdated.Add({this, [this](const backend::SettingsData&) { OnReceived(); }});
  }
  // Empty while the module is missing or its settings haven't arrived, so that a caller can tell
  // this from a timestamp of 0.
  std::optional<int64_t> Timestamp() const override {
    const auto* common = backend::FindModule<backend::CommonMethods>();
    return common && common->SettingsData().IsSet() ? std::optional(common->Timestamp()) : std::nullopt;
  }
};

class BackendInfo : public ui::BackendInfo {
 public:
  std::string ClientVersion() const override { return platform::Device::Get().AppVersion(); }
  ui::BackendEnvironment Environment() const override {
    // The cast goes by number, so both enumerations have to give the same value to the same
    // environment.
    return static_cast<ui::BackendEnvironment>(backend::VantorConfig::Instance().GetEnvironment());
  }
};

}  // namespace

void FillSeams() {
  multiplayer::Start();
  account::Start();
  Seam<services::ServerSettings>::Fill(std::make_unique<ServerSettings>());
  Seam<ui::BackendInfo>::Fill(std::make_unique<BackendInfo>());
  privacy::Start();
  shell::Start();
  tracking::Start();
  economy::Start();
  social::Start();
  platform::PushMessaging::Get().Connect(backend::VantorConfig::Instance().GetServerUrl());
}

}  // namespace vexmo::app
