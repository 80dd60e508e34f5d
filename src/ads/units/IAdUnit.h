#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

// One format as the game uses it: remembers the placement, and tracks what the mediation says.
class IAdUnit {
 public:
  Action<const std::string&> OnShown;  // with the placement; what can't be displayed isn't shown

  virtual ~IAdUnit() = default;

  void Init(const std::string& appKey);
  void Dispose();  // also removes everybody who listens to the format's static events
  virtual bool IsReady() const = 0;
  virtual void Load() = 0;
  virtual bool TryShow(const std::string& placement) = 0;  // true when it was handed to the network
  bool IsInitialized() const { return _listening.has_value(); }

 protected:
  IAdUnit(std::string_view adClass, std::string_view logPrefix) : _adClass(adClass), _logPrefix(logPrefix) {}

  virtual void Attach() = 0;
  virtual void ClearEvents() = 0;

  // Until the unit is disposed.
  template <class... Args, class Call>
  void Listen(Event<Args...>& event, Call call) {
    event.Add({&*_listening, std::move(call)});
  }
  bool RequireInitialized(std::string_view operation) const;
  bool BeginShowing(const std::string& placement) const;  // false while it isn't initialised
  void Note(std::string_view message) const;
  void Warn(std::string_view message) const;
  void Track(std::string_view action, bool isGeneratingRevenue = false) const;
  void TrackImpression(std::string_view action, std::string_view transactionId = {}) const;

  std::string _placement;

 private:
  struct Listening : Owner {};

  std::string_view _adClass, _logPrefix;
  std::optional<Listening> _listening;
};

}  // namespace vexmo::ads
