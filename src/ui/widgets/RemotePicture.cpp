#include "ui/widgets/RemotePicture.h"

#include "services/images/CloudImageCache.h"

namespace vexmo::ui {

namespace {

// Stands beside an image and owns the answer that it waits for.
class AwaitedPicture : public Component {
 public:
  Owner* Renew() { return &_request.emplace(); }

 private:
  std::optional<Owner> _request;
};

void Show(Image& image, const SpriteRef& sprite) {
  image.SetSprite(sprite);
  image.SetEnabled(sprite || image.Panel());  // with neither it would be a white box
}

}  // namespace

void ShowRemotePicture(Image& image, const std::string& url, const RemotePictureOptions& options) {
  auto* awaited = image.GetComponent<AwaitedPicture>();
  Owner* request = (awaited ? *awaited : image.Object().AddComponent<AwaitedPicture>()).Renew();
  Show(image, options.placeholder.empty() ? nullptr : Sprite::Named(options.placeholder));
  if (url.empty()) return options.onDone(false);

  const auto onLoaded = [image = Ref(image), onDone = options.onDone](const SpriteRef& sprite) {
    if (!image) return;
    if (sprite) Show(*image, sprite);
    onDone(sprite != nullptr);
  };
  services::CloudImageCache::Instance().Get(url, {request, onLoaded}, options.saveToDisk);
}

const Register<AwaitedPicture> registered;

}  // namespace vexmo::ui
