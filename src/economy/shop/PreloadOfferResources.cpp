#include "economy/shop/Catalogue.h"
#include "engine/objects/ComponentClass.h"
#include "services/images/CloudImageCache.h"

namespace vexmo::economy {

namespace {

// Fetches the pictures of the running offers, so that the shop opens with them.
class PreloadOfferResources : public Component {
 public:
  void Start() override {
    for (const backend::OfferData& offer : Catalogue::GetOffers())
      if (const auto layout = Catalogue::LayoutIfRunning(offer); layout && !layout->IconURL.empty())
        services::CloudImageCache::Instance().Get(layout->IconURL, {}, true);
  }
};

}  // namespace

const Register<PreloadOfferResources> registered;

}  // namespace vexmo::economy
