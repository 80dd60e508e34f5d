#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vexmo::shell {

// A link, cut up: "https://host/links/vkz/duel/sv_SE/123?from=mail" or "app://duel/sv_SE/123?from=mail" has the route
// duel, sv_SE, 123 and one parameter. Anybody can write a link, so whoever reads these checks them.
class DeepLinkParameters {
 public:
  static std::optional<DeepLinkParameters> FromUrl(std::string_view url);  // none for a text that is no link

  int Postponed = 0;  // how often, to the next login

  const std::string& OriginalUrl() const { return _originalUrl; }  // unescaped
  const std::vector<std::string>& Route() const { return _route; }
  const std::string& Prefix() const { return _route.front(); }  // which picks the actions
  // Keys are in lower case. Of two equal ones the first counts.
  const std::map<std::string, std::string>& GetAllParameters() const { return _parameters; }
  std::string GetParameterValue(const std::string& key) const;  // empty when absent
  bool HasParameters(const DeepLinkParameters& other) const { return _rawParameters == other._rawParameters; }

 private:
  DeepLinkParameters() = default;

  std::string _originalUrl;
  std::vector<std::string> _route;
  std::string _rawParameters;
  std::map<std::string, std::string> _parameters;
};

}  // namespace vexmo::shell
