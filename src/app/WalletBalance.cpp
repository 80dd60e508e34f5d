/*
 * Keeps a header text equal to the stored wallet amount, drawing it once at start and again
 * whenever the persisted wallet reports an update.
 */
#include "backend/commerce/WalletPersistedData.h"
#include "engine/canvas/Text.h"
#include "engine/core/Culture.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::app {

namespace {

// What the player owns of one currency, in the header.
class WalletBalance : public Component {
 public:
  void Start() override {
    _wallet->OnUpdated.Add({this, &WalletBalance::Show});
    // OnUpdated tells only of later changes, so the present amount is shown here; with nothing
    // stored this is a default wallet, not null.
    Show(*_wallet->GetOrCreateNew());
  }

  static constexpr auto Fields() {
    return FieldTable(Field("wallet", &WalletBalance::_wallet), Field("number", &WalletBalance::_number));
  }

 private:
  void Show(const backend::WalletData& wallet) { _number->Content = Culture::Grouped(wallet.Amount); }

  Ref<backend::WalletPersistedData> _wallet;
  Ref<Text> _number;
};

const RegisterComponent<WalletBalance> registration("WalletBalance");

}  // namespace

}  // namespace vexmo::app
