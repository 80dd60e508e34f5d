/*
 * Reads the social network's JSON into plain structs, looking up each value by its path. A path
 * that isn't there yields an empty value, so a partial answer still gives a usable result.
 */
#include "social/network/FacebookDeserializer.h"

#include "engine/data/Fields.h"

namespace vexmo::social {

namespace {

template <class T = std::string>
T At(const Json& json, const char* path) {
  // Tested before reading because at() throws for a missing path. The default is an empty string,
  // 0 or a null Json, depending on T.
  T value{};
  if (const Json::json_pointer pointer(path); json.contains(pointer)) FromJson(json.at(pointer), value);
  return value;
}

// In UTF-8 the bytes after a character's first have the form 10xxxxxx.
bool ContinuesCharacter(char byte) { return (byte & 0xC0) == 0x80; }

}  // namespace

FacebookProfile FacebookDeserializer::DeserializeJSONProfile(std::string_view response) {
  const Json json = ParseJson(response, "the social network's profile");
  FacebookProfile profile{At(json, "/id"), At(json, "/name"), At(json, "/locale")};
  // Without friends this is a null Json, which loops zero times.
  for (const Json& each : At<Json>(json, "/friends/data")) {
    const std::string name = At(each, "/name");
    profile.friends.push_back({name, SplitName(name), At(each, "/id"), At(each, "/picture/data/url")});
  }
  return profile;
}

FacebookError FacebookDeserializer::DeserializeResponse(std::string_view response) {
  const Json error = At<Json>(ParseJson(response, "the social network's error"), "/error");
  return {At(error, "/message"), At(error, "/type"), At<int>(error, "/code"), At<int>(error, "/error_subcode"),
          At(error, "/fbtrace_id")};
}

std::string FacebookDeserializer::SplitName(std::string_view fullName) {
  const size_t blank = fullName.find(' ');
  // Ends after the first byte of the initial; the loop then takes in the rest of that character.
  // In "Ada Åberg" the blank is at 3, so end goes from 5 to 6 and gives "Ada Å.". A single word
  // keeps its first letter: "Ada" becomes "A.".
  size_t end = blank == fullName.npos ? 1 : blank + 2;
  while (end < fullName.size() && ContinuesCharacter(fullName[end])) ++end;
  return std::string(fullName.substr(0, end)) + ".";
}

}  // namespace vexmo::social
