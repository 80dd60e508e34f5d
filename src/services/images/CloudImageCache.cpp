/*
 * Serves pictures by address from memory, then from disk, then from the web. Get answers at once
 * when it has the picture; otherwise it queues the callback under the address, and Answer later
 * hands the result of the download to those that queued. An entry in _listeners therefore means
 * that a download is under way. Answer has to remove it on success and failure alike, or later
 * requests would wait for good.
 */
#include "services/images/CloudImageCache.h"

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/screen/PictureFiles.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/DecodeAside.h"
#include "services/images/RemoteTextureLoader.h"

namespace vexmo::services {

namespace {

// File and picture are taken by value, because the routine goes on after the call that started it
// has returned.
Routine Store(std::filesystem::path file, Bitmap picture) {
  std::string png;
  co_await EncodeAside(std::move(picture), png);
  Files::Write(file, png);
}

}  // namespace

SpriteRef CloudImageCache::Get(const std::string& url, const SpriteLoaded& loaded, bool saveToDisk) {
  if (url.empty()) return nullptr;
  SpriteRef sprite;
  if (const auto found = _loadedSprites.find(url); found != _loadedSprites.end())
    sprite = found->second;
  else if ((sprite = ReadFile(url)))
    _loadedSprites[url] = sprite;
  if (sprite) {
    loaded(sprite);
    return sprite;
  }
  // Asked before the next line, which creates the entry and would make the first request look
  // pending.
  const bool isPending = _listeners.contains(url);
  _listeners[url].push_back(loaded);
  if (!isPending) Download(url, saveToDisk);
  return nullptr;
}

void CloudImageCache::Dispose(const std::string& url) { _loadedSprites.erase(url); }

std::filesystem::path CloudImageCache::GetFolderPath() const { return Folders::Data() / _folder; }
std::filesystem::path CloudImageCache::GetFilePath(const std::string& url) const {
  return GetFolderPath() / Escape(url);
}

SpriteRef CloudImageCache::ReadFile(const std::string& url) const {
  try {
    const auto file = GetFilePath(url);
    if (Files::Exists(file)) return Sprite::FromBitmap(DecodePicture(Files::Read(file)), url);
  } catch (const std::exception& error) {
    // A file that can't be read or decoded counts as missing, so Get goes on to download.
    Log::Warning("CloudImageCache can't read its file of {}: {}", url, error.what());
  }
  return nullptr;
}

void CloudImageCache::Download(const std::string& url, bool saveToDisk) {
  RemoteTextureLoader::Load(url)
      .Then(this,
            [this, url, saveToDisk](const TextureRef& texture) {
              // Stored before the callbacks run, so one that asks again is served from memory.
              const SpriteRef sprite = _loadedSprites[url] = Sprite::FromBitmap(texture->Pixels(), url);
              Answer(url, sprite);
              if (saveToDisk) WriteFile(url, texture->Pixels());
            })
      .Catch(this, [this, url](const std::exception& error) {
        Log::Error("CloudImageCache fetch error: {}", error.what());
        Answer(url, nullptr);
      });
}

// One that asks for the picture again starts anew, and one that fails doesn't leave the others without theirs.
void CloudImageCache::Answer(const std::string& url, const SpriteRef& sprite) {
  const auto waiting = _listeners.extract(url);
  if (waiting.empty()) return;
  // The list has already left the map, so a callback that calls Get can't change it while it is
  // walked.
  for (const SpriteLoaded& loaded : waiting.mapped()) Guarded("CloudImageCache", [&] { loaded(sprite); });
}

void CloudImageCache::WriteFile(const std::string& url, const Bitmap& picture) const {
  Routines::Start(Store(GetFilePath(url), picture), this, Name());
}

const Register<CloudImageCache> registered;

}  // namespace vexmo::services
