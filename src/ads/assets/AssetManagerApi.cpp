/*
 * Hands out shared assets by address and fills them in the background. Get() finds an asset in
 * memory or creates it and starts Load() for a new one; Load() tries the disk and falls back to a
 * download, whose bytes are saved for the next time. The Status steers this: Undefined means that
 * no load has begun, Downloading that one is running, Ready or Error that the callback can be
 * told. Init() has to succeed first, or requests come back empty.
 */
#include "ads/assets/AssetManagerApi.h"

#include "ads/assets/DiskPersistence.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpRequest.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/DecodeAside.h"

namespace vexmo::ads {

namespace {

struct Extension {
  std::string name;
  AssetType type;
};

// The first that an address contains is its own.
std::vector<Extension> ExtensionsOf(FileType fileType) {
  // With FileType::Any both groups are listed, pictures first, so an address that contains both
  // .png and .json is taken for a picture.
  std::vector<Extension> extensions;
  if (fileType != FileType::Texts)
    for (const char* name : {"jpg", "jpeg", "png", "tga", "exr"}) extensions.push_back({name, AssetType::Image});
  // The name html has to stand before htm, because an address with .html contains .htm too.
  if (fileType != FileType::Images)
    for (const char* name : {"json", "txt", "html", "htm", "xml", "bytes", "csv", "yaml", "fnt"})
      extensions.push_back({name, AssetType::Text});
  return extensions;
}

std::string FileNamePattern(FileType fileType) {
  std::vector<std::string> names;
  for (const Extension& each : ExtensionsOf(fileType)) names.push_back(each.name);
  // For Images this gives [\w-]+\.(jpg|jpeg|png|tga|exr), with which DiskPersistence cuts the file
  // name out of an address.
  return fmt::format(R"([\w-]+\.({}))", fmt::join(names, "|"));
}

// Throws when the bytes are no picture.
Routine Decode(Asset& asset, std::string bytes) {
  if (asset.Type == AssetType::Image) {
    Bitmap picture;
    co_await services::DecodeAside(std::move(bytes), picture);
    asset.Texture = std::make_shared<Texture>(std::move(picture));
  } else {
    asset.Text = std::move(bytes);
  }
}

void Fail(Asset& asset, std::string message) {
  asset.Status = AssetStatus::Error;
  asset.ErrorMessage = std::move(message);
}

}  // namespace

// Both are defined here, where DiskPersistence is a complete type; the unique_ptr needs that to
// delete it.
AssetManagerApi::AssetManagerApi() = default;
AssetManagerApi::~AssetManagerApi() = default;

void AssetManagerApi::Init(const AssetManagerConfig& config) {
  // _disk is set only when its constructor went through, so a failed Init() can be repeated with
  // another config, while one after a success changes nothing, not even the file type.
  if (IsInitialized()) return;
  _initializeError.reset();
  _fileType = config.fileType;
  try {
    _disk = std::make_unique<DiskPersistence>(Folders::Data() / config.AssetManagerPath(), config.maxFiles,
                                              FileNamePattern(_fileType));
  } catch (const AssetManagerException& error) {
    _initializeError = error.what();
    Log::Error("[AssetManagerApi] Init() call resulted in initialization error: '{0}'", error.what());
  }
}

bool AssetManagerApi::ValidateInitialization() const {
  if (_initializeError)
    Log::Error("[AssetManagerApi] ValidateInitialization(): module has initialization error: '{0}'", *_initializeError);
  else if (!IsInitialized())
    Log::Error(
        "[AssetManagerApi] ValidateInitialization(): module not initialized (Init() has not been called or an "
        "unexpected error occured).");
  return IsInitialized();
}

std::vector<AssetRef> AssetManagerApi::GetAssets(const std::vector<std::string>& urls, const Callback& callback) {
  std::vector<AssetRef> assets;
  if (!ValidateInitialization()) return assets;
  // The list built so far also tells which addresses were seen, so a repeated one gets neither a
  // second entry nor a second callback.
  for (const std::string& url : urls)
    if (std::ranges::count(assets, url, &Asset::Url) == 0) assets.push_back(Get(url, callback));
  return assets;
}

AssetRef AssetManagerApi::GetAsset(const std::string& url, const Callback& callback) {
  const auto assets = GetAssets({url}, callback);
  // Null means that the module isn't initialized. An address that was refused comes back as an
  // asset with the status Error instead.
  return assets.empty() ? nullptr : assets.front();
}

void AssetManagerApi::DeleteFromDiskOtherAssetsThan(const std::vector<std::string>& urls) {
  if (ValidateInitialization()) _disk->DeleteOtherFilesThan(urls);
}

AssetRef AssetManagerApi::Get(const std::string& url, const Callback& callback) {
  const auto known = _memory.find(url);
  const AssetRef asset = known != _memory.end() ? known->second : CreateAsset(url);
  // An asset that CreateAsset() refused is already at Error: it is reported at once and never
  // enters the memory.
  if (asset->Status == AssetStatus::Undefined) {
    _memory[url] = asset;
    // Load() must reach its first await within Start(), for it sets Downloading on the way;
    // otherwise the check below would call back for an unfinished asset.
    Routines::Start(Load(asset, callback), this, "AssetManagerApi");
  }
  // For an asset that is already Ready the callback runs before the caller has the return value.
  if (asset->Status != AssetStatus::Downloading) callback(*asset);
  return asset;
}

AssetRef AssetManagerApi::CreateAsset(const std::string& url) const {
  const auto asset = std::make_shared<Asset>(Asset{.Url = url});
  const auto extensions = ExtensionsOf(_fileType);
  // Looks anywhere in the lower-cased address, so capitals and a query don't matter:
  // banner.PNG?v=2 is found as png.
  const auto found = std::ranges::find_if(extensions, [lower = LowerCase(url)](const Extension& each) {
    return lower.find("." + each.name) != std::string::npos;
  });
  if (!services::IsValidUri(url)) {
    Fail(*asset, "url is not valid: '" + url + "'");
  } else if (found == extensions.end()) {
    Fail(*asset, fmt::format("extension in url '{0}' is invalid for fileType '{1}", url, vexmo::NameOf(_fileType)));
  } else {
    asset->Type = found->type;
    asset->FileExtension = found->name;
  }
  return asset;
}

// Takes the asset and the callback by value, since the coroutine outlives the call that started
// it. Its reference also keeps the asset alive for the two routines below, which take it as a
// plain reference.
Routine AssetManagerApi::Load(AssetRef asset, Callback callback) {
  asset->Status = AssetStatus::Downloading;
  co_await NextFrame();  // whoever asked has the asset before it can change
  if (_disk->FileExists(asset->Url)) co_await ReadFromDisk(*asset);
  // Holds as well after a failed read from disk, which leaves the status at Downloading.
  if (asset->Status != AssetStatus::Ready) co_await Download(*asset);
  callback(*asset);
}

Routine AssetManagerApi::ReadFromDisk(Asset& asset) {
  try {
    if (const auto bytes = _disk->GetBytesFromFile(asset.Url)) {
      co_await Decode(asset, *bytes);
      asset.Status = AssetStatus::Ready;
      co_return;
    }
  } catch (const std::exception& error) {
    Log::Warning("[AssetManagerApi] {}. Thus deleting file from disk", error.what());
  }
  // Reached when the read gave no bytes or they couldn't be decoded. The file goes, or the next
  // load would stumble over it again.
  _disk->DeleteFile(asset.Url);
  Log::Warning("[AssetManagerApi] Downloading asset after unsuccessfully getting it from disk");
}

Routine AssetManagerApi::Download(Asset& asset) {
  try {
    // Only the request has its blanks escaped; memory and disk go on using the address as it was
    // given.
    HttpRequest request = HttpRequest::Get(Replace(asset.Url, " ", "%20"));
    Until isDone([&request] { return request.Done(); });
    co_await isDone;
    if (request.Error()) throw AssetManagerException(request.ErrorMessage());
    if (request.Status() >= 400) throw AssetManagerException(fmt::format("HTTP status {}", request.Status()));
    co_await Decode(asset, request.Body());
    // Saved after decoding, so bytes that turn out to be no picture aren't stored as one.
    _disk->SaveBytesToFile(asset.Url, request.Body());
    asset.Status = AssetStatus::Ready;
  } catch (const std::exception& error) {
    Fail(asset, fmt::format(" Failed to download asset at '{}' - Error: '{}'", asset.Url, error.what()));
    Log::Warning("[AssetManagerApi] Promise rejected with Exception: '{0}'", asset.ErrorMessage);
    // Forgetting the failed address lets the next request try again with a new asset. Whoever
    // holds this one keeps it with its error.
    _memory.erase(asset.Url);
  }
}

}  // namespace vexmo::ads
