
#include "economy/counters/CurrencyCounter.h"
#include "economy/store/ShopHelper.h"
#include "ui/seams/CurrencyCounter.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {

namespace {

using services::CurrencyType;

// The counter beside it, as the headers of the view system know one. Where no header sets it up, it does so itself:
// with the currency of its file, the view that it stands in, and a way to the shop.
class HeaderCounter : public ui::CurrencyCounter {
 public:
  void Init(CurrencyType type, ui::UIViewController* owner, bool shopButtonActive,
            Action<CurrencyType> onPressed) override {
    _isSetUp = true;
    Counter().Init(type, owner ? owner : Object().GetComponentInParents<ui::UIViewController>(), shopButtonActive,
                   std::move(onPressed));
  }
  void TryUpdateCounter(bool animated, float duration, bool forceUpdate) override {
    Counter().TryUpdateCounter(animated, duration, forceUpdate);
  }

  void Start() override {
    if (!_isSetUp)
      Init(Counter().GetCurrencyTargetType(), nullptr, true,
           [](CurrencyType type) { ShopHelper::OpenShopPopup(type); });
  }

 private:
  economy::CurrencyCounter& Counter() const { return *GetComponent<economy::CurrencyCounter>(); }

  bool _isSetUp = false;
};

}  // namespace

const Register<HeaderCounter> registered;

}  // namespace vexmo::economy
