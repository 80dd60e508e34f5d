/*
 * Sends picture bytes to a server over real HTTP requests and reads them back by URL. An upload
 * takes three steps in order: a player's request hands out an upload ticket, a POST delivers the
 * bytes, and a completion request publishes them. The tests break this order, swap tickets or let
 * them age to see which step refuses. Profile pictures go the same way and also change what other
 * players read.
 */
#include "connector/spare/ImageUploadUtils.h"
#include "connector/spare/UserImageUtils.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;

class ImagesTest : public Players {
 protected:
  // The length 8 is given because the literal holds a zero byte, at which a plain conversion would
  // stop after three bytes. The line break and two dashes are how a multipart delimiter begins, so
  // they test that such bytes survive inside a picture.
  static std::string Jpeg(const std::string& content) { return std::string("\xFF\xD8\xFF\0\r\n--", 8) + content; }
  static int Post(const ImageUpload& upload, const std::string& bytes) {
    return Finish(ImageUploadUtils::CreateImageUploadRequest(upload, bytes)).Status();
  }
  static UserImageGetResult Fetch(const std::string& url, const std::string& cacheKey = "") {
    HttpRequest request = Finish(ImageUploadUtils::CreateImageGet(url, cacheKey));
    return ImageUploadUtils::ParseDoneImageGet(request);
  }
  static CompleteUpload Completion(const ImageUpload& upload) {
    CompleteUpload request;
    request.imageUpload = upload;
    return request;
  }
};

TEST_F(ImagesTest, APictureIsPostedCompletedAndFetchedOnce) {
  const ImageUpload upload = _ben.Ask(BeginUpload());
  EXPECT_EQ(RefusalOf(_ben, Completion(upload)), "entity not found");
  EXPECT_EQ(Post(upload, Jpeg("cat")), 204);
  EXPECT_EQ(Fetch(upload.url).Status, ResultStatus::NOT_FOUND);
  EXPECT_TRUE(_ben.Ask(ListUploadedImages()).imageLocation->empty());
  // Cleo's attempt is refused without using up the upload, since Ben can still complete it on the
  // next line.
  EXPECT_EQ(RefusalOf(_cleo, Completion(upload)), "entity not found");
  const ImageLocation location = _ben.Ask(Completion(upload));

  const UserImageGetResult first = Fetch(location.url);
  EXPECT_EQ(first.ProfileImage, Jpeg("cat"));
  const UserImageGetResult again = Fetch(location.url, first.CacheKey);
  EXPECT_EQ(again.Status, ResultStatus::NOT_MODIFIED);
  EXPECT_EQ(again.CacheKey, first.CacheKey);
  EXPECT_EQ(Fetch(location.url, "\"another\"").Status, ResultStatus::FOUND);
  EXPECT_EQ(_ben.Ask(ListUploadedImages()).imageLocation->at(0).url, location.url);
  EXPECT_TRUE(_cleo.Ask(ListUploadedImages()).imageLocation->empty());
}

TEST_F(ImagesTest, APostNeedsItsOwnFreshTokenAndASmallJpeg) {
  const ImageUpload upload = _ben.Ask(BeginUpload()), late = _ben.Ask(BeginUpload());
  ImageUpload forged = upload;
  forged.postParameters = late.postParameters;
  EXPECT_EQ(Post(forged, Jpeg("dog")), 403);
  forged.postParameters.reset();
  EXPECT_EQ(Post(forged, Jpeg("dog")), 403);
  EXPECT_EQ(Post(upload, "<script>"), 415);
  // The filler alone is 2 << 20 = 2,097,152 bytes. Neither this refusal nor the one for a wrong
  // type spends the token: the next post still gets 204, and only the one after that gets 403.
  EXPECT_EQ(Post(upload, Jpeg(std::string(2 << 20, 'x'))), 413);
  EXPECT_EQ(Post(upload, Jpeg("cat")), 204);
  EXPECT_EQ(Post(upload, Jpeg("dog")), 403);
  // This token was never posted with under its own upload, so only its age of 16 minutes can be
  // the reason for the 403.
  _server.ShiftClock(16 * Minute);
  EXPECT_EQ(Post(late, Jpeg("dog")), 403);
}

TEST_F(ImagesTest, ANewProfilePictureReplacesTheOldOneForEverybody) {
  PlayAsGuest();
  const auto change = [&](const std::string& bytes) {
    // The status of the post is dropped here, so unfit bytes show up as a refusal of the
    // completion request that follows.
    Finish(UserImageUtils::CreateProfileImageUploadRequest(_ben.Ask(RequestUserImageUpload()), bytes));
    _ben.Ask(RequestUserImageUploadComplete());
    return Await(_users.RequestReadUsers({"7"})).user->at(0).applicationAvatarUrl.value_or("");
  };
  EXPECT_EQ(RefusalOf(_ben, RequestUserImageUploadComplete()), "entity not found");
  const std::string first = change(Jpeg("young"));
  EXPECT_EQ(Fetch(first).ProfileImage, Jpeg("young"));
  EXPECT_EQ(RefusalOf([&] { change("no picture"); }), "entity not found");
  EXPECT_EQ(Fetch(change(Jpeg("old"))).ProfileImage, Jpeg("old"));
  EXPECT_EQ(Fetch(first).Status, ResultStatus::NOT_FOUND);
}

}  // namespace
}  // namespace vexmo::server
