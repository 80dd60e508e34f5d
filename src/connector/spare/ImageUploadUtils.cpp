/*
 * Builds the requests that send and fetch pictures, and turns a finished fetch into a result. The
 * cache key makes a round trip: it is read from one answer's ETag, kept by the caller and sent
 * with the next fetch, where it lets the server answer 304 without a picture. Nothing is sent or
 * stored here.
 */
#include "connector/spare/ImageUploadUtils.h"

namespace vexmo::connector {

HttpRequest ImageUploadUtils::CreateProfileImageUpload(const std::string& url,
                                                       const std::vector<KeyValue>& postParameters,
                                                       const std::string& profileImage) {
  std::vector<HttpPart> form;
  // A parameter without a value is still sent, as an empty part.
  for (const auto& [key, value] : postParameters) form.push_back({key, value.value_or("")});
  form.push_back({.name = "file", .content = profileImage, .contentType = "image/jpeg"});
  return HttpRequest::PostForm(url, form);
}

HttpRequest ImageUploadUtils::CreateImageUploadRequest(const ImageUpload& imageUpload,
                                                       const std::string& profileImage) {
  return CreateProfileImageUpload(imageUpload.url, imageUpload.postParameters.Items(), profileImage);
}

HttpRequest ImageUploadUtils::CreateImageGet(const std::string& url, const std::string& cacheKey) {
  return HttpRequest::Get(url, cacheKey.empty() ? HttpHeaders() : HttpHeaders{{"If-None-Match", cacheKey}});
}

UserImageGetResult ImageUploadUtils::ParseDoneImageGet(HttpRequest& request) {
  if (!request.Done()) throw std::invalid_argument("the supplied www is not done");
  // Status keeps its default, ERROR, and the cache key stays empty.
  if (request.Error()) return {.ErrorMessage = "request object had an error: " + request.ErrorMessage()};
  const std::string cacheKey = request.Header("ETag").value_or("");
  switch (request.Status()) {
    case 200:
      return {ResultStatus::FOUND, cacheKey, request.Body(), ""};
    case 304:
      // The picture is empty here, so the caller has to show the one it kept under this key.
      return {ResultStatus::NOT_MODIFIED, cacheKey, "", ""};
    default:
      // A 404 gets its own status but carries an error text too, so tell the cases apart by
      // Status.
      return {.Status = request.Status() == 404 ? ResultStatus::NOT_FOUND : ResultStatus::ERROR,
              .ErrorMessage = "status code " + std::to_string(request.Status()) + " returned"};
  }
}

}  // namespace vexmo::connector
