/*
 * Makes links by which a player invites others, and credits the inviter when the game is opened
 * through one. For a short link, SendAndKeep first gets a reference from the server, which then
 * becomes the invitedby parameter of the link's target. On the receiving side,
 * OnDynamicLinkReceived reads the same parameter and sends it back through
 * RequestInstallationAttribute. Login fetches the install count.
 */
#include "backend/invites/ShareTheLoveMethods.h"

namespace vexmo::backend {

using namespace connector;
using platform::DynamicLinks;
using platform::ShortLink;

namespace {

constexpr std::string_view Tag = "ShareTheLoveMethods", InvitedBy = "invitedby";

void LogFailure(const std::exception& error) { Utils::LogError(Tag, error.what()); }

}  // namespace

// The request type decides all: R::Answer picks the matching Set overload of the persisted data.
// The template can live here because its callers are all in this file.
template <class R>
Promise<ShareTheLoveData> ShareTheLoveMethods::SendAndKeep(const R& request) {
  return Send(request).Then(this, [this](const typename R::Answer& answer) {
    _shareTheLoveData->Set(answer);
    // Gives the whole record, so the answer to an install count also carries the link kept
    // earlier.
    return *_shareTheLoveData->GetOrCreateNew();
  });
}

Promise<ShareTheLoveData> ShareTheLoveMethods::RequestCreateAttributionShareLink() {
  return SendAndKeep(CreateShareLinkRequest());
}

Promise<ShareTheLoveData> ShareTheLoveMethods::RequestInstallCount() { return SendAndKeep(InstallCountRequest()); }

Promise<ShortLink> ShareTheLoveMethods::RequestCreateDynamicShareLink() {
  return SendAndKeep(CreateShareLinkReferenceRequest())
      .Then(this,
            [this](const ShareTheLoveData& data) {
              // A reference of abc makes the target end in "?invitedby=abc". Both sides use the
              // InvitedBy constant; changing it would leave links already shared unrecognised.
              return DynamicLinks::Get().CreateShortLink(
                  {.target = fmt::format("{}?{}={}", _dynamicLinkUrl, InvitedBy, data.LinkReference),
                   .prefix = _shortUrlPrefix,
                   .androidPackage = _androidAppId,
                   .iosBundle = _iosAppId,
                   .iosStoreId = _iosAppStoreId});
            })
      .Then([](const ShortLink& link) {
        Utils::Log(Tag, "Generated short link " + link.url);
        for (const std::string& warning : link.warnings) Utils::LogWarning(Tag, warning);
        Utils::Log(Tag, "Created short link: " + link.url);
      })
      .Catch(LogFailure);
}

Promise<Response> ShareTheLoveMethods::RequestInstallationAttribute(const std::string& linkReference) {
  CreateInstallationAttributionRequest request;
  request.linkReference = linkReference;
  request.beFriends = _becomeFriends;
  return Send(request).Then(this, [this, linkReference](const Response&) {
    // Set only once the server has answered, so after a failure a later link can try again. It
    // isn't among the Fields and starts as false with each new object.
    _installationInviteAttributed = true;
    OnInvitedBy(linkReference, _becomeFriends);
  });
}

void ShareTheLoveMethods::Start() {
  DynamicLinks::Get().Received.Add({this, &ShareTheLoveMethods::OnDynamicLinkReceived});
}

void ShareTheLoveMethods::OnDynamicLinkReceived(const platform::DynamicLink& link) {
  Utils::Log(Tag, fmt::format("Received dynamic link: {}", NameOf(link.match)));
  // Matches below Strong are passed over, as they could credit the wrong inviter.
  if (link.match < platform::LinkMatch::Strong) return;
  const auto parameters = GetQueryParameters(link.url);
  const auto inviter = parameters.find(std::string(InvitedBy));
  // A link without an inviter ends here quietly, even when the install is already attributed.
  if (inviter == parameters.end()) return;
  if (_installationInviteAttributed) return Utils::LogWarning(Tag, "Install already attributed. Doing nothing...");
  Utils::Log(Tag, "Attributing the install");
  RequestInstallationAttribute(inviter->second).Catch(LogFailure).OnSettled([](const std::exception_ptr&) {});
}

void ShareTheLoveMethods::OnLogin(const LoginResult&) {
  RequestInstallCount().Catch(LogFailure).OnSettled([](const std::exception_ptr&) {});
}

void ShareTheLoveMethods::OnLogout(bool clearPersistence) {
  // Only the kept data goes; _installationInviteAttributed stays set through a logout.
  if (clearPersistence) _shareTheLoveData->ClearMemoryAndFile();
}

const Register<ShareTheLoveMethods, ShareTheLovePersistedData> registered;

}  // namespace vexmo::backend
