#pragma once

#include "connector/RawRequest.h"

namespace vexmo::connector {

class Corvel {
 public:
  template <IsRequest R>
  static RawRequest CreateRawRequest(R request) {
    AddGlobalTrackVars(request);
    return {R::Attribute, ToJson(request)};
  }
  static void SignRequest(RawRequest& request);

  // In place of an earlier one of the same key, until the process is reset.
  static void AddGlobalTrackVar(GlobalTrackVar variable);

 private:
  static void AddGlobalTrackVars(RequestMembers& request);
};

}  // namespace vexmo::connector
