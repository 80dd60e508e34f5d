#pragma once

#include "connector/records/Images.h"
#include "engine/net/HttpRequest.h"

namespace vexmo::connector {

enum class ResultStatus { FOUND, NOT_FOUND, NOT_MODIFIED, ERROR };

struct UserImageGetResult {
  ResultStatus Status = ResultStatus::ERROR;
  std::string CacheKey;  // for the next time this picture is asked for
  std::string ProfileImage;
  std::string ErrorMessage;
};

// Pictures travel by plain requests beside the queues. Whoever starts one waits for it.
class ImageUploadUtils {
 public:
  static HttpRequest CreateProfileImageUpload(const std::string& url, const std::vector<KeyValue>& postParameters,
                                              const std::string& profileImage);
  static HttpRequest CreateImageUploadRequest(const ImageUpload& imageUpload, const std::string& profileImage);

  // With the key of a known picture, only another one is sent.
  static HttpRequest CreateImageGet(const std::string& url, const std::string& cacheKey = "");
  static UserImageGetResult ParseDoneImageGet(HttpRequest& request);  // throws when it isn't done
};

}  // namespace vexmo::connector
