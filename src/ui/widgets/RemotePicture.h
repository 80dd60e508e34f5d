#pragma once

#include <string>

#include "engine/canvas/Image.h"

namespace vexmo::ui {

// Shows the picture at an address: at once when it is at hand, else the placeholder until it has come. Only the last
// call for an image counts, so a reused cell never gets the picture of its former record. An empty address and a failed
// download leave the placeholder, and an image without one stays hidden.
//   ShowRemotePicture(*_picture, _data->pictureUrl, {.placeholder = "Avatars/unknown"});
struct RemotePictureOptions {
  std::string placeholder;  // a name of art
  bool saveToDisk = false;
  Action<bool> onDone;  // whether the picture shows; not called once a later call has taken over
};
void ShowRemotePicture(Image& image, const std::string& url, const RemotePictureOptions& options = {});

}  // namespace vexmo::ui
