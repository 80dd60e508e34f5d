#pragma once

#include <array>

#include "engine/data/Fields.h"

namespace vexmo::connector {
struct QuestionImage;
}

namespace vexmo::questions {

enum class ImageQuality { Invalid, LDPI, MDPI, HDPI, XDPI };  // from the smallest picture up

constexpr auto Enumerators(ImageQuality) {
  using enum ImageQuality;
  return std::to_array<std::pair<std::string_view, ImageQuality>>(
      {{"Invalid", Invalid}, {"LDPI", LDPI}, {"MDPI", MDPI}, {"HDPI", HDPI}, {"XDPI", XDPI}});
}

// The address of a picture in one density.
class BaseImageDataModel {
 public:
  BaseImageDataModel() = default;
  BaseImageDataModel(ImageQuality quality, std::string url) : _resolution(NameOf(quality)), _url(std::move(url)) {}

  const std::string& Url() const { return _url; }
  ImageQuality GetQuality() const { return FromName<ImageQuality>(_resolution).value_or(ImageQuality::Invalid); }
  bool IsQuality(ImageQuality quality) const { return GetQuality() == quality; }
  bool IsValid() const { return !_url.empty() && !IsQuality(ImageQuality::Invalid); }

  static constexpr auto Fields() {
    return FieldTable(Field("resolution", &BaseImageDataModel::_resolution), Field("url", &BaseImageDataModel::_url));
  }

 private:
  std::string _resolution;
  std::string _url;
};

// A question's picture as a duel room holds it.
struct ImageReference {
  int ID = 0;
  int64_t Created = 0;
  std::string Credit;
  bool IsLogo = false;
  std::string UrlLdpi;
  std::string UrlMdpi;
  std::string UrlHdpi;
  std::string UrlXhdpi;

  static constexpr auto Fields() {
    using R = ImageReference;
    return FieldTable(Field("id", &R::ID), Field("created", &R::Created), Field("credit", &R::Credit),
                      Field("is_logo", &R::IsLogo), Field("url_ldpi", &R::UrlLdpi), Field("url_mdpi", &R::UrlMdpi),
                      Field("url_hdpi", &R::UrlHdpi), Field("url_xhdpi", &R::UrlXhdpi));
  }
};

// The picture of an image question.
struct ImageDataModel {
  std::string id;
  std::string credit;
  std::string created;
  bool profilePic = false;  // a portrait
  bool center = false;
  bool logo = false;
  std::vector<BaseImageDataModel> uri;  // one for each density

  static std::optional<ImageDataModel> FromQuestionImage(const std::optional<connector::QuestionImage>& image);
  static std::optional<ImageDataModel> FromImageReference(const std::optional<ImageReference>& image);

  bool IsValid() const { return uri.size() == 4; }
  // An entry without an address gives way to the next lower density. Empty when the density has no entry.
  std::string GetUriForResolution(ImageQuality quality) const;

  static constexpr auto Fields() {
    using I = ImageDataModel;
    return FieldTable(Field("id", &I::id), Field("credit", &I::credit), Field("created", &I::created),
                      Field("profilePic", &I::profilePic), Field("center", &I::center), Field("logo", &I::logo),
                      Field("uri", &I::uri));
  }
};

}  // namespace vexmo::questions
