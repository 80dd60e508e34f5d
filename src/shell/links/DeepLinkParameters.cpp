/*
 * Cuts a link's text into its route and its parameters, after unescaping it as a whole.
 */
#include "shell/links/DeepLinkParameters.h"

#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"

namespace vexmo::shell {

namespace {
constexpr std::string_view WebMark = "/links/vkz/", SchemeMark = "://";
}

std::optional<DeepLinkParameters> DeepLinkParameters::FromUrl(std::string_view url) {
  DeepLinkParameters link;
  link._originalUrl = UnescapeUrl(url);
  // The web mark is tried first because a web link also contains "://", and cutting there would
  // make the host the prefix.
  const auto pieces = Split(link._originalUrl, link._originalUrl.find(WebMark) != url.npos ? WebMark : SchemeMark);
  if (pieces.size() < 2) return std::nullopt;

  // Some campaign tools append their parameters with "&" although the link has none yet.
  std::string target = pieces[1];
  // For example, "duel/123&from=mail&x=1" becomes "duel/123?from=mail&x=1"; a leading "&" is left
  // alone.
  if (const size_t first = target.find('&'); first != target.npos && first > 0 && target.find('?') == target.npos)
    target[first] = '?';

  const auto halves = Split(target, "?");
  link._route = Split(halves[0], "/");
  if (halves.size() > 1) link._rawParameters = halves[1];
  // A piece without "=" stays out of the map but remains in the raw text that HasParameters
  // compares.
  for (const std::string& parameter : Split(link._rawParameters, "&"))
    if (const auto sides = Split(parameter, "="); sides.size() > 1)
      link._parameters.emplace(LowerCase(sides[0]), sides[1]);
  return link;
}

std::string DeepLinkParameters::GetParameterValue(const std::string& key) const {
  const auto found = _parameters.find(key);
  return found == _parameters.end() ? "" : found->second;
}

}  // namespace vexmo::shell
