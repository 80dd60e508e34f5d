#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// Where and how to post a picture.
struct ImageUpload : Response {
  std::string url;
  std::string imageId;
  SingleOrArray<KeyValue> postParameters;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("url", &ImageUpload::url), Field("imageId", &ImageUpload::imageId),
                                  Field("postParameters", &ImageUpload::postParameters));
  }
};

struct ImageLocation : Response {
  std::string imageId;
  std::string url;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("imageId", &ImageLocation::imageId), Field("url", &ImageLocation::url));
  }
};

struct ImageList : Response {
  SingleOrArray<ImageLocation> imageLocation;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("imageLocation", &ImageList::imageLocation)); }
};

struct BeginUpload : Request<ImageUpload> {
  static constexpr APIAttribute Attribute{.uri = "image/beginUpload", .description = "Prepares an upload request"};
};

struct CompleteUpload : Request<ImageLocation> {
  ImageUpload imageUpload;  // as it came

  static constexpr APIAttribute Attribute{.uri = "image/completeUpload", .description = "Completes the upload request"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("imageUpload", &CompleteUpload::imageUpload)); }
};

struct ListUploadedImages : Request<ImageList> {
  static constexpr APIAttribute Attribute{.uri = "image/listUploadedImages",
                                          .description = "Returns a list of images for user"};
};

}  // namespace vexmo::connector
