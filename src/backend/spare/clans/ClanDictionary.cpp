/*
 * Takes in dictionary texts and parses the latest one at the next read, so three updates between
 * two reads cost one parse.
 */
#include "backend/spare/clans/ClanDictionary.h"

#include "engine/core/Log.h"

namespace vexmo::backend {

void ClanDictionary::UpdateDictionary(const connector::OptionalText& payload) {
  // The same text again keeps the parsed object.
  if (!payload || *payload == _payload) return;
  _payload = *payload;
  _isDirty = true;
}

const Json& ClanDictionary::ReadDictionary() {
  if (std::exchange(_isDirty, false)) ParseDictionary();
  return _dictionary;
}

void ClanDictionary::ParseDictionary() {
  // Emptied first, so a text that fails to parse does not leave the values of the one before.
  _dictionary = Json::object();
  try {
    if (Json parsed = ParseJson(_payload, "clan dictionary"); parsed.is_object()) _dictionary = std::move(parsed);
  } catch (const JsonError& error) {
    Log::Warning("{}", error.what());
  }
}

}  // namespace vexmo::backend
