/*
 * Shows the balance of one currency and keeps it up to date. Start and Init both go through
 * Present, which sets the icon, reads the balance and subscribes to updates; TryUpdateCounter then
 * decides whether a new figure is set at once or counted to. _currentBalance is the last settled
 * figure, and _countingTo is where a running count will end.
 */
#include "economy/counters/CurrencyCounter.h"

#include "economy/currency/CurrencyManager.h"
#include "engine/core/Culture.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::economy {

void CurrencyCounter::Init(CurrencyType type, ui::UIViewController* viewController, bool shopButtonActive,
                           Action<CurrencyType> buttonCallback) {
  CurrencyAnimationTarget::Init(viewController);
  _currentCurrencyType = type;
  _buttonCallback = std::move(buttonCallback);
  if (_shopButtonArt) _shopButtonArt->SetActive(shopButtonActive);
  if (_shopButton) {
    _shopButton->SetBouncy(shopButtonActive);
    // Removed first in any case: Init may be called again, and a counter may lose its way to the
    // shop.
    _shopButton->OnClick.Remove({this, &CurrencyCounter::OpenCurrencyShop});
    if (shopButtonActive) _shopButton->OnClick.Add({this, &CurrencyCounter::OpenCurrencyShop});
  }
  RegisterTargetAsLatest();
  Present(true);
}

void CurrencyCounter::Present(bool forceUpdate) {
  SetCurrencyIcon(_currentCurrencyType);
  SetCurrencyIconAnim();
  TryUpdateCounter(false, 0, forceUpdate);
  services::Broadcaster::Subscribe<services::CurrencyUpdatedMessage>().Do({this, &CurrencyCounter::OnCurrencyUpdated});
}

void CurrencyCounter::OnViewControllerWillShow() {
  CurrencyAnimationTarget::OnViewControllerWillShow();
  TryUpdateCounter();
}

void CurrencyCounter::OnCurrencyUpdated(const services::CurrencyUpdatedMessage& message) {
  if (message.CurrencyType == _currentCurrencyType) TryUpdateCounter(message.Animate, message.Duration);
}

void CurrencyCounter::TryUpdateCounter(bool animated, float duration, bool forceUpdate) {
  if (_currentCurrencyType == CurrencyType::Undefined) return;
  const auto balance = CurrencyManager::Instance()->GetBalance(_currentCurrencyType, forceUpdate);
  // While a count runs, its end is what matters. Counting from 100 to 150, another message with
  // 150 changes nothing, although _currentBalance is still 100.
  if (!balance || balance == (_counting.IsRunning() ? _countingTo : _currentBalance)) return;
  if (animated && Object().IsActiveInHierarchy()) return AnimateAddAmount(_currentBalance, balance, duration);
  SetAmountText(balance);
}

void CurrencyCounter::SetAmountText(std::optional<int> amount) {
  // A count still running would write over the text set here.
  _counting.Stop();
  _currentBalance = amount.value_or(0);
  _amountText->Content = Culture::Grouped(*_currentBalance);
}

void CurrencyCounter::AnimateAddAmount(std::optional<int> from, std::optional<int> to, float duration) {
  if (!to) return;
  const auto show = [this, start = double(from.value_or(0)), end = *to](float share) {
    // Rounded up on the way: from 100 to 105, half the time gives 102.5, shown as 103.
    _amountText->Content = Culture::Grouped(ToInt(std::ceil(start + (end - start) * share)));
  };
  _counting.Stop();
  _countingTo = to;
  // _currentBalance keeps the old figure until the count completes and SetAmountText settles the
  // new one.
  _counting =
      Tween::Value(this, 0, 1, duration, show).Ease(Ease::Linear).OnComplete({this, [this, to] { SetAmountText(to); }});
}

void CurrencyCounter::SetCurrencyIcon(CurrencyType type) {
  if (const auto found = _currencySprites.find(std::string(NameOf(type))); found != _currencySprites.end())
    _currencyIcon->SetSprite(found->second);
}

void CurrencyCounter::SetCurrencyIconAnim() {
  const MaterialRef material = _currencyIcon->Material();
  if (_currencyIconAnim) _currencyIconAnim->SetEnabled(_currentCurrencyType == CurrencyType::Coins && material);
  // With a copy, changes to this icon's material don't reach other images that share the original.
  if (material) _currencyIcon->SetMaterial(material->Copy());
}

const Register<CurrencyCounter, TicketCounter, CurrencyCounters> registered;

}  // namespace vexmo::economy
