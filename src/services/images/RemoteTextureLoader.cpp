/*
 * Downloads one picture and delivers it through a promise. Load turns down invalid addresses at
 * once and leaves the rest to Fetch, which waits for the request, has the bytes decoded aside and
 * then resolves. Failures on the way only set the reason and meet in the one Reject at the end.
 */
#include "services/images/RemoteTextureLoader.h"

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/Strings.h"
#include "engine/net/HttpRequest.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/DecodeAside.h"

namespace vexmo::services {

namespace {

Routine Fetch(std::string url, Promise<TextureRef> texture) {
  Log::Information("[RemoteTextureLoader] Loading {}", url);
  std::string reason;
  try {
    // IsValidUri lets blanks through, so they are encoded here.
    HttpRequest request = HttpRequest::Get(Replace(url, " ", "%20"));
    co_await NextFrame();  // whoever asked gets the promise before the picture, however near the server is
    Until isDone([&request] { return request.Done(); });
    co_await isDone;
    // A transport error is looked at before the status, which says nothing without a complete
    // reply.
    if (request.Error()) {
      reason = request.ErrorMessage();
    } else if (request.Status() >= 400) {
      reason = fmt::format("HTTP status {}", request.Status());
    } else {
      Bitmap picture;
      // Throws for bytes that are no picture, which leads to the catch below.
      co_await DecodeAside(request.Body(), picture);
      // Leaves the routine here, so a resolved promise doesn't reach Reject.
      co_return texture.Resolve(std::make_shared<Texture>(std::move(picture)));
    }
  } catch (const std::exception& error) {
    reason = error.what();
  }
  texture.Reject(
      std::runtime_error(fmt::format("[RemoteTextureLoader] Failed to load texture at {} - Error: {}", url, reason)));
}

}  // namespace

Promise<TextureRef> RemoteTextureLoader::Load(const std::string& textureUrl) {
  if (!IsValidUri(textureUrl))
    return Promise<TextureRef>::Rejected(
        std::runtime_error("[RemoteTextureLoader] Texture address is invalid: " + textureUrl));
  const Promise<TextureRef> texture("texture");
  Routines::Start(Fetch(textureUrl, texture));  // not on the shared runner: a logout would leave it unanswered
  return texture;
}

}  // namespace vexmo::services
