#pragma once

#include "engine/objects/ComponentClass.h"
#include "events/framework/CustomJson.h"
#include "shell/carousel/progression/EventPlaceDisplay.h"

namespace vexmo::shell {

// How far the player has come in an event's meta, on its card.
class VXEventProgression : public EventPlaceDisplay {
 public:
  virtual void Init(const std::shared_ptr<events::EventData>& event) = 0;

  // What would suit it on the card around it.
  virtual bool ShowIcon() const { return false; }
  virtual bool ShowLeaderboardAndPosition() const { return false; }
  virtual bool ShowFlares() const { return false; }

 protected:
  template <class T>
  static std::optional<T> GetCustomConfig(const events::EventData& event) {
    const events::MetaConfig& meta = event.CustomData().MetaConfig;
    return events::ParseCustom<T>(events::ChooseCustom(meta.LocalisedCustoms, meta.Custom, "meta"));
  }
};

}  // namespace vexmo::shell
