#pragma once

#include "engine/objects/DataAsset.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

class Sharing;

// Opens the device's share sheet for whoever invites friends.
class SharingHelper : public DataAsset {
 public:
  // The callback hears whether the player shared it, and with which app.
  void ShareText(const std::string& subject, const std::string& text, const std::string& url,
                 Action<bool, const std::string&> callback);

  void Set(Sharing* sharing) { _sharing = sharing; }
  Sharing* Get();

 private:
  Ref<Sharing> _sharing;
};

// A simpler way to it, which counts as done as soon as the sheet is open.
class Sharing : public PersistentSingleton<Sharing> {
 public:
  void ShareText(const std::string& title, const std::string& message, Action<bool> callback);

  void Awake() override;

  static constexpr auto Fields() { return FieldTable(Field("helper", &Sharing::_helper)); }

 private:
  Ref<SharingHelper> _helper;
};

}  // namespace vexmo::services
