#include "backend/VantorConfig.h"

#include <algorithm>

namespace vexmo::backend {

namespace {
const RegisterAsset<VantorConfig> registration("VantorConfig");

constexpr const char* AssetName = "VantorConfig";
constexpr const char* LocalServer = "http://127.0.0.1:8371/api/";

bool IsApiUrl(const std::string& text) {
  const size_t host = text.find("://") + 3;
  return (text.starts_with("http://") || text.starts_with("https://")) && text.ends_with("/api/") &&
         text.find('/', host) > host && text.find(' ') == text.npos;
}
}  // namespace

VantorConfig& VantorConfig::Instance() {
  return Assets::Exists(AssetName) ? Assets::Named<VantorConfig>(AssetName) : Assets::Make<VantorConfig>(AssetName);
}

template <class T>
const T& VantorConfig::OfEnvironment(const T& staging, const T& beta, const T& production) const {
  return _environment == Environment::Beta ? beta : _environment == Environment::Production ? production : staging;
}

std::string VantorConfig::GetServerUrl() const {
  const std::string& chosen =
      _apiUrlOverride.empty() ? OfEnvironment(_stagingApiUrlOverride, _betaApiUrlOverride, _productionApiUrlOverride)
                              : _apiUrlOverride;
  return IsApiUrl(chosen) ? chosen : LocalServer;
}

std::string VantorConfig::GetEnvironmentDirectoryName() const {
  return _environment == Environment::Production ? "" : std::string(NameOf(_environment));
}

int VantorConfig::GetApplicationId() const {
  return OfEnvironment(_applicationIdStaging, _applicationIdBeta, _applicationIdProduction);
}

const VantorConfig::AdConfig* VantorConfig::GetAdConfig() const {
  const auto found = std::find_if(_adConfigs.begin(), _adConfigs.end(),
                                  [this](const AdConfig& each) { return each.environment == _environment; });
  return found == _adConfigs.end() ? nullptr : &*found;
}

}  // namespace vexmo::backend
