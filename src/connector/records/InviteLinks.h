#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

struct ShareTheLoveResponse : Response {
  std::string link;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("link", &ShareTheLoveResponse::link)); }
};

struct CreateShareLinkRequest : Request<ShareTheLoveResponse> {
  static constexpr APIAttribute Attribute{.uri = "sharethelove/createLink"};
};

struct ShareTheLoveLinkReferenceResponse : Response {
  std::string linkReference;  // names the player as the one who invites

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("linkReference", &ShareTheLoveLinkReferenceResponse::linkReference));
  }
};

struct CreateShareLinkReferenceRequest : Request<ShareTheLoveLinkReferenceResponse> {
  static constexpr APIAttribute Attribute{.uri = "sharethelove/createLinkReference",
                                          .description = "fetch only a link reference, not a full link"};
};

struct InstallCountResponse : Response {
  int64_t installCount = 0;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("installCount", &InstallCountResponse::installCount));
  }
};

struct InstallCountRequest : Request<InstallCountResponse> {
  static constexpr APIAttribute Attribute{.uri = "sharethelove/installCount"};
};

struct CreateInstallationAttributionRequest : Request<Response> {
  std::string linkReference;
  bool beFriends = false;

  static constexpr APIAttribute Attribute{.uri = "sharethelove/attributeInstallation",
                                          .description = "client controlled installation attribution",
                                          .persisted = true};
  static constexpr auto Fields() {
    using R = CreateInstallationAttributionRequest;
    return ExtendFields<Request>(Field("linkReference", &R::linkReference), Field("beFriends", &R::beFriends));
  }
};

}  // namespace vexmo::connector
