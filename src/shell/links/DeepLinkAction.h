#pragma once

#include "engine/objects/DataAsset.h"
#include "shell/links/DeepLinkParameters.h"

namespace vexmo::shell {

// What the links with one prefix do. Each is a data asset, listed in assets/data/shell/DeepLinkingService.json.
class DeepLinkAction : public DataAsset {
 public:
  struct Result {
    bool LogoutPersist = false;  // run this link again after the next login
    bool CanRerun = false;       // forget that it was used
    bool IsUnseen = false;       // run it again at the next start, unless another result comes first
  };
  using DeepLinkActionCallback = Action<Result>;

  std::string UrlPrefix;            // in any letter case
  bool AllowMultipleCalls = false;  // else the prefix runs once a login

  virtual void Run(const DeepLinkParameters& parameters, DeepLinkActionCallback onFinished) = 0;
  virtual bool ValidateDeepLinkParameters(const DeepLinkParameters& parameters) const = 0;
  virtual bool ParametersEqual(const DeepLinkParameters& a, const DeepLinkParameters& b) const {
    return a.HasParameters(b);
  }

  static constexpr auto Fields() {
    return FieldTable(Field("urlPrefix", &DeepLinkAction::UrlPrefix),
                      Field("allowMultipleCalls", &DeepLinkAction::AllowMultipleCalls));
  }
};

}  // namespace vexmo::shell
