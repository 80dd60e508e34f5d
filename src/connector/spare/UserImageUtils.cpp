/*
 * Unpacks a user's upload record for ImageUploadUtils, which builds the form.
 */
#include "connector/spare/UserImageUtils.h"

namespace vexmo::connector {

HttpRequest UserImageUtils::CreateProfileImageUploadRequest(const UserImageUpload& userImageUpload,
                                                            const std::string& profileImage) {
  // A record without parameters gives a form that holds just the picture.
  return ImageUploadUtils::CreateProfileImageUpload(
      userImageUpload.url, userImageUpload.postParameters.value_or(std::vector<KeyValue>()), profileImage);
}

}  // namespace vexmo::connector
