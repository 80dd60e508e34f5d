#include "engine/screen/Texture.h"

#include <SDL2/SDL.h>

#include <atomic>

namespace vexmo {

namespace {
int currentDevice = 1;
}

void Texture::EndDevice() { ++currentDevice; }
int Texture::Device() { return currentDevice; }

uint64_t Texture::NextEdition() {
  static std::atomic<uint64_t> last;
  return ++last;
}

void Texture::Forget() {
  if (_drawn && _device == currentDevice) SDL_DestroyTexture(_drawn);
  _drawn = nullptr;
}

void Texture::Update(Bitmap bitmap) {
  if (bitmap.width != _bitmap.width || bitmap.height != _bitmap.height) Forget();
  _bitmap = std::move(bitmap);
  _edition = NextEdition();
  if (_drawn && _device == currentDevice) SDL_UpdateTexture(_drawn, nullptr, _bitmap.pixels.data(), _bitmap.width * 4);
}

SDL_Texture* Texture::On(SDL_Renderer* device) {
  if (_drawn && _device == currentDevice) return _drawn;
  if (_bitmap.pixels.empty()) return nullptr;
  _drawn = SDL_CreateTexture(device, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, _bitmap.width, _bitmap.height);
  _device = currentDevice;
  if (!_drawn) return nullptr;
  SDL_UpdateTexture(_drawn, nullptr, _bitmap.pixels.data(), _bitmap.width * 4);
  SDL_SetTextureBlendMode(_drawn, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(_drawn, SDL_ScaleModeLinear);
  return _drawn;
}

}  // namespace vexmo
