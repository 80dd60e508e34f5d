/*
 * Works out how the game names its platform and itself, fetches the advertising id and takes the
 * parameters out of a web address. Whichever store isn't Amazon counts as plain Android.
 */
#include "backend/Utils.h"

#include "backend/VantorConfig.h"
#include "engine/core/Strings.h"
#include "platform/Device.h"

namespace vexmo::backend {

using platform::Device;

namespace {
bool IsForAmazon() { return VantorConfig::Instance().GetAndroidStore() == AndroidStore::Amazon; }
}  // namespace

std::string Utils::GetPlatform() { return IsForAmazon() ? "amazon" : "android"; }

std::string Utils::GetUserAgent() {
  std::string platform = GetPlatform();
  platform[0] = UpperCase(platform.substr(0, 1))[0];
  return fmt::format("{}/{}/{}", platform, VantorConfig::Instance().GetApplicationName(), Device::Get().AppVersion());
}

Promise<std::string> Utils::GetAdvertisingId() {
  if (IsForAmazon()) return Promise<std::string>::Resolved("");
  return Device::Get().AdvertisingId().Then(
      [](const std::string& id) { return id == "00000000-0000-0000-0000-000000000000" ? "" : id; });
}

// For "?a=1&a=2;b=x=y#top" this gives a = "1,2" and b = "x=y": the fragment is cut off, semicolons
// separate like ampersands, and repeated names join their values with commas.
std::map<std::string, std::string> GetQueryParameters(std::string_view address) {
  std::map<std::string, std::string> parameters;
  address = address.substr(0, address.find('#'));
  // Without a question mark both searches end in npos, and the map stays empty.
  const size_t start = address.find_first_not_of('?', address.find('?'));
  if (start == address.npos) return parameters;
  for (const std::string& piece : Split(Replace(address.substr(start), ";", "&"), "&")) {
    std::vector<std::string> parts = Split(piece, "=");
    // Empty parts go, so "c==d" gives c = "d", and a piece of nothing but equals signs is skipped.
    std::erase(parts, "");
    if (parts.empty()) continue;
    const std::string value = fmt::format("{}", fmt::join(parts.begin() + 1, parts.end(), "="));
    const auto [known, isNew] = parameters.emplace(parts.front(), value);
    if (!isNew) known->second += "," + value;
  }
  return parameters;
}

}  // namespace vexmo::backend
