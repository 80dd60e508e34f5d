#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Promise.h"
#include "engine/data/Fields.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// The part of a message that the phone itself shows to the player.
struct PushNotification {
  std::string title, body;
  std::string titleLocKey, bodyLocKey;
  std::vector<std::string> titleLocArgs, bodyLocArgs;

  static constexpr auto Fields() {
    return FieldTable(
        Field("title", &PushNotification::title), Field("body", &PushNotification::body),
        Field("titleLocKey", &PushNotification::titleLocKey), Field("bodyLocKey", &PushNotification::bodyLocKey),
        Field("titleLocArgs", &PushNotification::titleLocArgs), Field("bodyLocArgs", &PushNotification::bodyLocArgs));
  }
};

struct PushMessage {
  int64_t number = 0;
  std::string id;
  std::string type;
  std::map<std::string, std::string> data;
  std::string rawData;
  std::string error, errorDescription;
  std::optional<PushNotification> notification;

  static constexpr auto Fields() {
    return FieldTable(
        Field("number", &PushMessage::number), Field("id", &PushMessage::id), Field("type", &PushMessage::type),
        Field("data", &PushMessage::data), Field("rawData", &PushMessage::rawData), Field("error", &PushMessage::error),
        Field("errorDescription", &PushMessage::errorDescription), Field("notification", &PushMessage::notification));
  }
};

// Messages of the game server to this device, also to all devices that subscribed to a topic.
//
// On a desktop they come from the game server itself, by one request that is always open while somebody listens:
//   GET <API base>push/poll?token=TOKEN&topics=A,B&after=N
// The server answers with a JSON array of PushMessage records, oldest first: those to the token or to one of the topics
// whose number is above N. It holds the request until there are some, and answers [] after 30 seconds at the latest. It
// may forget what N covers. Numbers grow; an N that the server never gave, since it began anew, counts as 0.
class PushMessaging : public Replaceable<PushMessaging> {
 public:
  // The address that all requests to the game server begin with; no message comes before it is known.
  virtual void Connect(const std::string& apiBase) = 0;

  virtual Promise<std::string> Token() = 0;  // the device's address, kept over restarts
  virtual Promise<> Subscribe(const std::string& topic) = 0;
  virtual Promise<> Unsubscribe(const std::string& topic) = 0;

  Event<const std::string&> TokenReceived;
  Event<const PushMessage&> MessageReceived;

  static std::unique_ptr<PushMessaging> Make();
};

}  // namespace vexmo::platform
