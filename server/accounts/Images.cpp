/*
 * Takes in pictures in three steps: a request reserves a row and hands out an address with a
 * token, a post to that address stores the bytes, and another request marks the row complete.
 * Serving, listing and the profile address look at complete rows alone, so a picture stays hidden
 * until the last step. Plain images add up to a list, whereas completing a profile image deletes
 * the player's others of that kind.
 */
#include "server/accounts/Images.h"

#include "connector/records/AccountUpdates.h"
#include "connector/records/Images.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

// Stored as a number in the kind column, so the order of the values must stay as it is.
enum class Kind { Plain, Profile };

constexpr std::chrono::minutes TimeToUpload(15);
constexpr std::string_view JpegStart = "\xFF\xD8\xFF";

std::string UrlOf(Call& call, const std::string& imageId) { return call.address + "images/" + imageId; }

ImageLocation LocationOf(Call& call, const std::string& imageId) {
  ImageLocation location;
  location.imageId = imageId;
  location.url = UrlOf(call, imageId);
  return location;
}

ImageUpload Begin(Call& call, Kind kind) {
  // Uploads that ran out are deleted first, for all players, so that they don't count towards the
  // limit below.
  call.database.Run("delete from images where not is_complete and expiration <= ?", call.now);
  const auto kept =
      call.database.Value<size_t>("select count(*) from images where user = ? and kind = ?", call.userId, kind);
  // The new image is counted in, and so are uploads still under way: a player who has LongestList
  // images can't begin another.
  RequireAtMost(*kept + 1, LongestList, "images");

  ImageUpload upload;
  upload.imageId = NewToken();
  upload.url = UrlOf(call, upload.imageId);
  const std::string token = NewToken();
  upload.postParameters.emplace().push_back({UploadTokenField, token});
  // The token is kept joined to the image's id, so it works for this image alone. The row takes
  // over the token's expiration, and both end together.
  const int64_t expiration = KeepToken(call, TokenPurpose::Upload, upload.imageId + token, call.userId, TimeToUpload);
  call.database.Run("insert into images (id, user, kind, expiration) values (?, ?, ?, ?)", upload.imageId, call.userId,
                    kind, expiration);
  return upload;
}

// The one with this id, which may be complete already; without an id the newest that isn't.
std::string Complete(Call& call, Kind kind, const OptionalText& imageId) {
  // Without an id, coalesce compares each id with itself, which leaves the choice to the other
  // conditions and the order. With an id, a complete image is found again, so repeating the
  // request succeeds even after the expiration.
  const auto posted = call.database.Value<std::string>(
      "select id from images where user = ?1 and kind = ?2 and id = coalesce(?3, id) and bytes is not null "
      "and (is_complete and ?3 is not null or not is_complete and expiration > ?4) order by rowid desc",
      call.userId, kind, imageId, call.now);
  if (!posted) throw ServerError(ServerError::EntityNotFound, "this player has posted no such image");
  call.database.Run("update images set is_complete = 1 where id = ?", *posted);
  return *posted;
}

WebAnswer Receive(const WebRequest& request, Call& call) {
  const std::string imageId = request.groups.at(0), bytes = request.Value("file");
  // Checked before the token is redeemed, so a file of another type doesn't use the token up.
  if (!bytes.starts_with(JpegStart)) return {415};
  // A token that fails leaves user 0 instead of the image's owner, and the next query then answers
  // 403. It does the same when the row is gone.
  const int64_t userId = RedeemToken(call, TokenPurpose::Upload, imageId + request.Value(UploadTokenField)).value_or(0);
  if (!call.database.Value<int>("select 1 from images where id = ? and user = ?", imageId, userId)) return {403};
  // The cast keeps the bytes as a blob rather than as text. The row isn't complete yet, so Serve
  // still answers 404.
  call.database.Run("update images set bytes = cast(? as blob) where id = ?", bytes, imageId);
  return {204};
}

WebAnswer Serve(const WebRequest& request, Call& call) {
  const auto bytes =
      call.database.Value<std::string>("select bytes from images where id = ? and is_complete", request.groups.at(0));
  return bytes ? WebAnswer{200, "image/jpeg", *bytes} : WebAnswer{404};
}

const Area images([](Handlers& handlers) {
  handlers.Table(
      "images (id text primary key, user integer, kind integer, expiration integer, is_complete integer default 0, "
      "bytes blob)");
  // Serves the count in Begin and the lookups by user and kind.
  handlers.Run("create index if not exists images_of_users on images (user, kind)");

  // The group in the pattern is the image's id, which both functions read as groups.at(0).
  handlers.Post("images/([0-9a-f]+)", Receive);
  handlers.Get("images/([0-9a-f]+)", Serve);
  handlers.Answer<BeginUpload>([](const BeginUpload&, Call& call) { return Begin(call, Kind::Plain); });
  handlers.Answer<CompleteUpload>([](const CompleteUpload& request, Call& call) {
    return LocationOf(call, Complete(call, Kind::Plain, request.imageUpload.imageId));
  });
  handlers.Answer<ListUploadedImages>([](const ListUploadedImages&, Call& call) {
    ImageList list;
    list.imageLocation.emplace();
    for (const auto& [imageId] : call.database.Rows<std::string>(
             "select id from images where user = ? and kind = ? and is_complete order by rowid", call.userId,
             Kind::Plain))
      list.imageLocation->push_back(LocationOf(call, imageId));
    return list;
  });

  handlers.Answer<RequestUserImageUpload>([](const RequestUserImageUpload&, Call& call) {
    const ImageUpload upload = Begin(call, Kind::Profile);
    return UserImageUpload{{}, upload.imageId, upload.url, upload.postParameters.Items()};
  });
  handlers.Answer<RequestUserImageUploadComplete>([](const RequestUserImageUploadComplete&, Call& call) {
    // This request names no image, so the newest one posted and not yet complete is taken.
    const std::string imageId = Complete(call, Kind::Profile, std::nullopt);
    // The former picture goes only now, so it stays visible while a new one is under way.
    // Afterwards one profile image is left, which is why ProfileImageUrl needs no order.
    call.database.Run("delete from images where user = ? and kind = ? and id != ?", call.userId, Kind::Profile,
                      imageId);
    return Response();
  });
});

}  // namespace

OptionalText ProfileImageUrl(Call& call, int64_t userId) {
  const auto imageId = call.database.Value<std::string>(
      "select id from images where user = ? and kind = ? and is_complete", userId, Kind::Profile);
  return imageId ? OptionalText(UrlOf(call, *imageId)) : std::nullopt;
}

}  // namespace vexmo::server
