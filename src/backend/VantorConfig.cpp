/*
 * Works out which server, folder, application id and ad entry belong to the configured
 * environment. The server's address goes through two choices: which override applies, then whether
 * it has the form of an address, with the local server as the last resort.
 */
#include "backend/VantorConfig.h"

#include <algorithm>
#include <string_view>

namespace vexmo::backend {

namespace {

constexpr const char* AssetName = "VantorConfig";
constexpr const char* LocalServer = "http://127.0.0.1:8371/api/";
}  // namespace

// The value of scheme is the length of the prefix, so the search for a slash starts at the host.
// With https that is position 8, and a slash found right there means an empty host.
bool VantorConfig::IsApiUrlOverrideValid(std::string_view text) {
  const size_t scheme = text.starts_with("https://") ? 8 : text.starts_with("http://") ? 7 : 0;
  if (scheme == 0 || !text.ends_with("/api/") || text.find_first_of(" \t\r\n") != text.npos) return false;
  return text.find('/', scheme) > scheme;  // there is a host
}

VantorConfig& VantorConfig::Instance() {
  return Assets::Exists(AssetName) ? Assets::Named<VantorConfig>(AssetName) : Assets::Make<VantorConfig>(AssetName);
}

template <class T>
const T& VantorConfig::OfEnvironment(const T& staging, const T& beta, const T& production) const {
  // Staging also serves any value that is neither Beta nor Production.
  return _environment == Environment::Beta ? beta : _environment == Environment::Production ? production : staging;
}

// The text is returned unchecked. A malformed general override still hides the environment's own
// one, and GetServerUrl then uses the local server.
const std::string& VantorConfig::GetApiUrlOverride() const {
  return _apiUrlOverride.empty() ? OfEnvironment(_stagingApiUrlOverride, _betaApiUrlOverride, _productionApiUrlOverride)
                                 : _apiUrlOverride;
}

std::string VantorConfig::GetServerUrl() const {
  return IsApiUrlOverrideValid(GetApiUrlOverride()) ? GetApiUrlOverride() : LocalServer;
}

// The compared part ends with the slash after host and port. Without that slash, a server on port
// 80 would also match an address on port 8080.
bool VantorConfig::IsOnServer(std::string_view address) const {
  const std::string server = GetServerUrl();
  return address.starts_with(std::string_view(server).substr(0, server.find('/', server.find("//") + 2) + 1));
}

std::string VantorConfig::GetEnvironmentDirectoryName() const {
  return _environment == Environment::Production ? "" : std::string(NameOf(_environment));
}

int VantorConfig::GetApplicationId() const {
  return OfEnvironment(_applicationIdStaging, _applicationIdBeta, _applicationIdProduction);
}

const VantorConfig::AdConfig* VantorConfig::GetAdConfig() const {
  const auto found = std::find_if(_adConfigs.begin(), _adConfigs.end(), [this](const AdConfig& each) {
    return each.platform == GetPlatform() && each.environment == _environment;
  });
  return found == _adConfigs.end() ? nullptr : &*found;
}

const Register<VantorConfig> registered;

}  // namespace vexmo::backend
