/*
 * Turns a map entry into an editable line of names and back, and into JSON for the log. Write and
 * Read fit together as long as no name holds a space.
 */
#include "tools/gallery/LegacyMapperHelper.h"

#include "engine/core/Strings.h"

namespace vexmo::gallery {

std::string LegacyMapperHelper::Write() const {
  std::string text;
  // A coloured item followed by a plain one gives "Hat Red Scarf ", with a space at the end.
  for (const auto& [item, colour] : LegacyAvatarMappedItem)
    text += item->Name() + " " + (colour ? colour->Name() + " " : "");
  return text;
}

void LegacyMapperHelper::Read(const std::string& text) {
  const auto& catalogue = social::AvatarSource::Instance();
  LegacyAvatarMappedItem.clear();
  // A name is tried as an item first, then as a colour. A colour goes to the last item taken so
  // far, and one that comes before any item is dropped.
  for (const std::string& name : Split(text, " ")) {
    if (const auto model = catalogue.GetComponentFromId(name))
      LegacyAvatarMappedItem.push_back({model->Component});
    else if (auto* colour = catalogue.GetAvatarColor(name); colour && !LegacyAvatarMappedItem.empty())
      LegacyAvatarMappedItem.back().Color = colour;
  }
}

std::string LegacyMapperHelper::WriteForFile() const {
  Json entry = Json::array();
  for (const auto& [item, colour] : LegacyAvatarMappedItem) {
    entry.push_back({{"item", item->Name()}});
    if (colour) entry.back()["colour"] = colour->Name();
  }
  return JsonText(entry);
}

}  // namespace vexmo::gallery
