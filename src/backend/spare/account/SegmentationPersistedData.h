/*
 * Keeps the player's tags as a persisted list and answers questions about them; the persisted
 * class forwards each question to its record.
 */
#pragma once

#include "backend/PersistedData.h"

namespace vexmo::backend {

// What the server sorted the player into.
struct SegmentationTagData {
  std::vector<std::string> Tags;

  bool Contains(std::string_view tag) const;
  bool AnyTagEndsWith(std::string_view tagEnd) const;
  // Replaces the list instead of adding to it, so an empty one takes all tags away.
  void Set(const std::vector<std::string>& tags) { Tags = tags; }

  static constexpr auto Fields() { return FieldTable(Field("_tags", &SegmentationTagData::Tags)); }
};

class SegmentationPersistedData : public VantorPersistedData<SegmentationTagData> {
 public:
  bool ContainsTag(std::string_view tag) { return GetOrCreateNew()->Contains(tag); }
  bool AnyTagEndsWith(std::string_view tagEnd) { return GetOrCreateNew()->AnyTagEndsWith(tagEnd); }

  using VantorPersistedData::Set;
  void Set(const std::vector<std::string>& tags);
};

}  // namespace vexmo::backend
