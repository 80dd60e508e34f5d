#pragma once

#include "engine/core/Event.h"
#include "shell/debug/ProgressOptions.h"

namespace vexmo::shell {

// What testers can do from the debug panel. The inputs last as long as the process.
class DebugOptions : public Owner {
 public:
  static DebugOptions& Current();

  Event<const std::string&> PropertyChanged;  // with the option's name

  std::vector<DebugCategory> Categories();  // those that this build offers

 private:
  DebugCategory Classic();
  DebugCategory Currency();
  DebugCategory DeepLinking();
  DebugCategory ImageQuestion();
  DebugCategory Address();
  DebugCategory System();

  DebugOption Text(const char* name, std::string& input);
  DebugOption Number(const char* name, int& input, std::function<int(int)> limit = {}, const char* label = "");

  ProgressOptions _progress{PropertyChanged};
  std::string _userId, _roomId, _deepLinkURL, _url, _advertisingId;
  int _ridMeOfTicketsNumber = 0, _ridMeOfGlintsNumber = 0, _imageId = 0;
};

}  // namespace vexmo::shell
