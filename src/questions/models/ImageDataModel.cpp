/*
 * Converts two kinds of image record into the model and finds a URL for a wanted quality, trying
 * lower ones when it isn't valid.
 */
#include "questions/models/ImageDataModel.h"

#include <algorithm>

#include "connector/records/Questions.h"
#include "engine/core/Log.h"

namespace vexmo::questions {

using enum ImageQuality;

std::optional<ImageDataModel> ImageDataModel::FromQuestionImage(const std::optional<connector::QuestionImage>& image) {
  if (!image) return std::nullopt;
  // An absent URL still gets an entry, with empty text: GetUriForResolution gives up at once on a
  // quality without an entry.
  return ImageDataModel{.id = std::to_string(image->Id),
                        .credit = image->Credit.value_or(""),
                        .profilePic = image->IsProfilePic,
                        .center = image->IsCenter,
                        .logo = image->IsLogo,
                        .uri = {{HDPI, image->UrlHdpi.value_or("")},
                                {LDPI, image->UrlLdpi.value_or("")},
                                {MDPI, image->UrlMdpi.value_or("")},
                                {XDPI, image->UrlXhdpi.value_or("")}}};
}

std::optional<ImageDataModel> ImageDataModel::FromImageReference(const std::optional<ImageReference>& image) {
  if (!image) return std::nullopt;
  return ImageDataModel{
      .id = std::to_string(image->ID),
      .credit = image->Credit,
      .logo = image->IsLogo,
      .uri = {{HDPI, image->UrlHdpi}, {LDPI, image->UrlLdpi}, {MDPI, image->UrlMdpi}, {XDPI, image->UrlXhdpi}}};
}

std::string ImageDataModel::GetUriForResolution(ImageQuality quality) const {
  const auto entry = std::find_if(uri.begin(), uri.end(), [&](const auto& each) { return each.IsQuality(quality); });
  if (entry == uri.end()) return "";
  if (entry->IsValid()) return entry->Url();
  Log::Error("Missing resolution {} for image id={}", NameOf(quality), id);
  // Goes to the enumerator one lower, and logs again if that entry isn't valid either. The search
  // ends with empty text at Invalid or at a quality without an entry.
  return quality == Invalid ? "" : GetUriForResolution(ImageQuality(int(quality) - 1));
}

}  // namespace vexmo::questions
