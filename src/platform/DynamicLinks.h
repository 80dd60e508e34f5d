#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Enumeration.h"
#include "engine/core/Event.h"
#include "engine/core/Promise.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// How sure it is that this player opened the link, and not another one on the same network.
enum class LinkMatch { None, Weak, Strong, Perfect };
constexpr auto Enumerators(LinkMatch) {
  return std::to_array<std::pair<std::string_view, LinkMatch>>({{"None", LinkMatch::None},
                                                                {"Weak", LinkMatch::Weak},
                                                                {"Strong", LinkMatch::Strong},
                                                                {"Perfect", LinkMatch::Perfect}});
}

struct DynamicLink {
  std::string url;
  LinkMatch match = LinkMatch::None;
};

struct DynamicLinkDescription {
  std::string target;
  std::string prefix;  // that the short link begins with
  std::string androidPackage, iosBundle, iosStoreId;
};

struct ShortLink {
  std::string url;
  std::vector<std::string> warnings;
};

// Links that lead into the game also when it has to be installed first.
class DynamicLinks : public Replaceable<DynamicLinks> {
 public:
  Event<const DynamicLink&> Received;  // a link waits until somebody listens
  virtual Promise<ShortLink> CreateShortLink(const DynamicLinkDescription& description) = 0;

  // Takes a link that reached the game; false when it is none of these.
  virtual bool Open(const std::string& link) = 0;

  static std::unique_ptr<DynamicLinks> Make();
};

}  // namespace vexmo::platform
