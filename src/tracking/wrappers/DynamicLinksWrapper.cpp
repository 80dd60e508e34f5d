/*
 * Hooks the listeners gathered so far to the link service once SdkAppWrapper reports it can be
 * used; ListenForInit must be called for that, and later listeners go to the event directly.
 */
#include "tracking/wrappers/DynamicLinksWrapper.h"

#include "engine/core/Log.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

HeldListeners<const platform::DynamicLink&>& DynamicLinksWrapper::OnDynamicLinkReceived() {
  return ProcessWide<HeldListeners<const platform::DynamicLink&>>();
}

void DynamicLinksWrapper::ListenForInit() { SdkAppWrapper::AddOnAvailable(&Init); }

void DynamicLinksWrapper::Init() {
  Log::Information("[DynamicLinksWrapper] Init");
  OnDynamicLinkReceived().AttachTo(platform::DynamicLinks::Get().Received);
}

}  // namespace vexmo::tracking
