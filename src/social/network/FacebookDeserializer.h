#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace vexmo::social {

struct FacebookFriend {
  std::string fullName, shortName, id, pictureURL;
};

struct FacebookProfile {
  std::string id, name, locale;
  std::vector<FacebookFriend> friends;
};

struct FacebookError {
  std::string Message, Type;
  int Code = 0, ErrorSubcode = 0;
  std::string FbtraceId;
};

// Reads the social network's answers. What an answer lacks stays empty; one that isn't JSON throws.
class FacebookDeserializer {
 public:
  static FacebookProfile DeserializeJSONProfile(std::string_view response);
  static FacebookError DeserializeResponse(std::string_view response);
  static std::string SplitName(std::string_view fullName);  // "Ada Byron" becomes "Ada B."
};

}  // namespace vexmo::social
