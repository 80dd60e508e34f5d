/*
 * Searches the player's tags and replaces them through UpdateData.
 */
#include "backend/spare/account/SegmentationPersistedData.h"

#include <algorithm>

namespace vexmo::backend {

bool SegmentationTagData::Contains(std::string_view tag) const {
  return std::find(Tags.begin(), Tags.end(), tag) != Tags.end();
}

bool SegmentationTagData::AnyTagEndsWith(std::string_view tagEnd) const {
  // Compares the bare end of the text: for the tag "group_vip" both "vip" and "_vip" match. An
  // empty tagEnd matches as soon as there is a tag.
  return std::any_of(Tags.begin(), Tags.end(), [&](const std::string& each) { return each.ends_with(tagEnd); });
}

void SegmentationPersistedData::Set(const std::vector<std::string>& tags) {
  UpdateData([&](SegmentationTagData& data) { data.Set(tags); });
}

const Register<SegmentationPersistedData> registered;

}  // namespace vexmo::backend
