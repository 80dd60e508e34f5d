/*
 * Keeps a player's share link, link reference and install count between requests. The three come
 * in separate answers, so each Set overload changes its own field through UpdateData and leaves
 * the other two as they were.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/InviteLinks.h"

namespace vexmo::backend {

struct ShareTheLoveData {
  std::string Link;
  std::string LinkReference;  // names the player as the one who invites
  int64_t InstallCount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("_link", &ShareTheLoveData::Link),
                      Field("_linkReference", &ShareTheLoveData::LinkReference),
                      Field("_installCount", &ShareTheLoveData::InstallCount));
  }
};

class ShareTheLovePersistedData : public VantorPersistedData<ShareTheLoveData> {
 public:
  // Never fails for want of data: before the first answer a new record is made, and the link is
  // empty.
  std::string GetLink() { return GetOrCreateNew()->Link; }
  // Zero until the server has told a count, so zero alone doesn't show that nobody came.
  int64_t GetInstallCount() { return GetOrCreateNew()->InstallCount; }

  using VantorPersistedData::Set;
  void Set(const connector::ShareTheLoveResponse& answer) {
    UpdateData([&](ShareTheLoveData& data) { data.Link = answer.link; });
  }
  void Set(const connector::ShareTheLoveLinkReferenceResponse& answer) {
    UpdateData([&](ShareTheLoveData& data) { data.LinkReference = answer.linkReference; });
  }
  void Set(const connector::InstallCountResponse& answer) {
    UpdateData([&](ShareTheLoveData& data) { data.InstallCount = answer.installCount; });
  }
};

}  // namespace vexmo::backend
