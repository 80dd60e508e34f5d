#include "engine/screen/Texture.h"

#include <SDL2/SDL.h>
#include <malloc.h>

#include <algorithm>
#include <atomic>
#include <unordered_map>

#include "engine/core/Frame.h"

namespace vexmo {

namespace {

int currentDevice = 1;

// Which textures the device has a copy of, and in which picture each was last drawn. Hidden screens keep their
// textures, and without this they would keep them twice.
class DeviceCopies {
 public:
  static DeviceCopies& Get() {
    static auto* copies = new DeviceCopies;  // textures may end later than any static
    return *copies;
  }

  void Use(Texture& texture) { _lastPicture[&texture] = _picture; }
  void Remove(Texture& texture) {
    _lastPicture.erase(&texture);
    _freedPixels += texture.Pixels().pixels.size();
  }

  // True for the first call in a frame.
  bool BeginPicture() {
    const bool isNew = std::exchange(_frame, CurrentFrame().number) != CurrentFrame().number;
    _picture += isNew;
    return isNew;
  }

  std::vector<Texture*> Unused() const {
    std::vector<Texture*> unused;
    for (const auto& [texture, last] : _lastPicture)
      if (last + Patience < _picture) unused.push_back(texture);
    return unused;
  }

  // Gaps in the heap go back to the system only when asked.
  void ReturnFreedMemory() {
    if (_freedPixels < PixelsWorthReturning) return;
    _freedPixels = 0;
    malloc_trim(0);
  }

 private:
  // Left alone, the allocator raises both limits to the largest picture, and every decoding thread keeps that much.
  DeviceCopies() {
    constexpr int bytes = 2 << 20;
    mallopt(M_MMAP_THRESHOLD, bytes);
    mallopt(M_TRIM_THRESHOLD, bytes);
  }

  static constexpr int64_t Patience = 20;
  static constexpr size_t PixelsWorthReturning = 1'000'000;

  std::unordered_map<Texture*, int64_t> _lastPicture;
  int64_t _frame = 0, _picture = 0;
  size_t _freedPixels = 0;
};

}  // namespace

void Texture::EndDevice() { ++currentDevice; }
int Texture::Device() { return currentDevice; }

uint64_t Texture::NextEdition() {
  static std::atomic<uint64_t> last;
  return ++last;
}

void Texture::Forget() {
  if (!_drawn) return;
  if (_device == currentDevice) SDL_DestroyTexture(_drawn);
  DeviceCopies::Get().Remove(*this);
  _drawn = nullptr;
}

void Texture::Upload() {
  const SDL_Rect whole{0, 0, _bitmap.width, _bitmap.height};
  SDL_UpdateTexture(_drawn, &whole, _bitmap.pixels.data(), _bitmap.width * 4);
  _isOpaque = std::ranges::all_of(_bitmap.pixels, [](uint32_t pixel) { return pixel >> 24 == 255; });
}

void Texture::Update(Bitmap bitmap) {
  if (bitmap.width != _bitmap.width || bitmap.height != _bitmap.height) Forget();
  _bitmap = std::move(bitmap);
  _edition = NextEdition();
  if (_drawn && _device == currentDevice) Upload();
}

SDL_Texture* Texture::On(SDL_Renderer* device) {
  DeviceCopies& copies = DeviceCopies::Get();
  if (copies.BeginPicture()) {
    for (Texture* unused : copies.Unused()) unused->Forget();
    copies.ReturnFreedMemory();
  }

  if (_drawn) copies.Use(*this);
  if (_drawn && _device == currentDevice) return _drawn;
  if (_bitmap.pixels.empty()) return nullptr;
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(device, &info);
  // See Painter::DrawMesh.
  const int rim = info.flags & SDL_RENDERER_SOFTWARE ? 1 : 0;
  _drawn = SDL_CreateTexture(device, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, _bitmap.width + rim,
                             _bitmap.height + rim);
  _device = currentDevice;
  if (!_drawn) {
    copies.Remove(*this);
    return nullptr;
  }
  copies.Use(*this);
  Upload();
  SDL_SetTextureScaleMode(_drawn, SDL_ScaleModeLinear);
  return _drawn;
}

}  // namespace vexmo
