#include "engine/screen/PictureFiles.h"

#include <SDL2/SDL_image.h>

#include <stdexcept>

namespace vexmo {

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
}

Bitmap DecodePicture(std::string_view bytes) {
  SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  const Surface read(source ? IMG_Load_RW(source, 1) : nullptr, SDL_FreeSurface);
  if (!read) throw std::runtime_error(std::string("no picture: ") + IMG_GetError());
  const Surface plain(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
  if (!plain) throw std::runtime_error(std::string("no picture: ") + SDL_GetError());
  Bitmap bitmap(plain->w, plain->h);
  for (int y = 0; y < plain->h; ++y)
    std::copy_n(reinterpret_cast<const uint32_t*>(static_cast<const char*>(plain->pixels) + y * plain->pitch), plain->w,
                &bitmap.At(0, y));
  return bitmap;
}

std::string EncodePng(const Bitmap& bitmap) {
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(bitmap.pixels.data()), bitmap.width, bitmap.height, 32,
                                         bitmap.width * 4, SDL_PIXELFORMAT_ARGB8888),
      SDL_FreeSurface);
  std::string bytes(bitmap.pixels.size() * 5 + 65536, '\0');  // no PNG grows beyond that
  SDL_RWops* target = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!surface || !target || IMG_SavePNG_RW(surface.get(), target, 0) != 0)
    throw std::runtime_error(std::string("no picture could be written: ") + SDL_GetError());
  bytes.resize(static_cast<size_t>(SDL_RWtell(target)));
  SDL_RWclose(target);
  return bytes;
}

}  // namespace vexmo
