/*
 * Guards the difference between no object and an empty one: null in JSON becomes an empty payload
 * and back, and anything else must be an object.
 */
#include "multiplayer/engine/DictionaryGenericPayload.h"

namespace vexmo::multiplayer {

DictionaryGenericPayload::DictionaryGenericPayload(Json object) {
  if (!object.is_object()) fields::Refuse(object, "an object");
  // New content starts with no converted records, so none from a former object can be returned.
  _content = std::make_shared<Content>(Content{.object = std::move(object)});
}

const Json& DictionaryGenericPayload::GetPayloadDictionary() const {
  if (!_content) throw std::runtime_error("the dictionary payload is empty");
  return _content->object;
}

void ReadJson(const Json& json, DictionaryGenericPayload& payload) {
  payload = json.is_null() ? DictionaryGenericPayload() : DictionaryGenericPayload(json);
}

void WriteJson(Json& json, const DictionaryGenericPayload& payload) {
  json = payload.Empty() ? Json() : payload.GetPayloadDictionary();
}

}  // namespace vexmo::multiplayer
