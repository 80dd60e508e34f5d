/*
 * Gives profile pictures the same upload and fetch path as other images by forwarding to
 * ImageUploadUtils.
 */
#pragma once

#include "connector/records/AccountUpdates.h"
#include "connector/spare/ImageUploadUtils.h"

namespace vexmo::connector {

class UserImageUtils {
 public:
  static HttpRequest CreateProfileImageUploadRequest(const UserImageUpload& userImageUpload,
                                                     const std::string& profileImage);
  static HttpRequest CreateProfileImageGet(const std::string& url, const std::string& cacheKey = "") {
    return ImageUploadUtils::CreateImageGet(url, cacheKey);
  }
  // The rules of ParseDoneImageGet hold here: an unfinished request throws, and a failed one comes
  // back as a result with status ERROR.
  static UserImageGetResult ParseDoneProfileImageGet(HttpRequest& request) {
    return ImageUploadUtils::ParseDoneImageGet(request);
  }
};

}  // namespace vexmo::connector
