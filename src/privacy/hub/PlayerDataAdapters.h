#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace vexmo::privacy {

// The player, as far as the centre needs to know. These know nobody.
class ICorePlayerPersistedDataAdapter {
 public:
  virtual ~ICorePlayerPersistedDataAdapter() = default;

  virtual int64_t GetUserId() const { return 0; }
  virtual std::string GetUsername() const { return ""; }
  virtual std::string GetEmail() const { return ""; }
};

// What the server sorted the player into.
class ISegmentationPersistedDataAdapter {
 public:
  virtual ~ISegmentationPersistedDataAdapter() = default;

  virtual bool ContainsTag(std::string_view) const { return false; }
  virtual bool AnyTagEndsWith(std::string_view) const { return false; }
  virtual void Set(const std::vector<std::string>&) {}
};

}  // namespace vexmo::privacy
