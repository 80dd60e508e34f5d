// What the engine adds to drawing: a full screen of it against the bare renderer putting the same textures down.
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/screen/Screen.h"

namespace vexmo {
namespace {

constexpr int Columns = 20, Rows = 50;  // every fifth object is a text

// Places the parts in cells of 54 x 38, going by their centres. Index 21 is column 1, row 1, with
// its centre at (81, 57). Less half of 50 x 36 that is a corner at (56, 39), just where
// FrameByHand puts its texture 21.
template <class T>
T& MakePart(GameObject& parent, int index) {
  GameObject& object = GameObject::Make("Part", &parent);
  object.Transform.SetSize({50, 36});
  object.Transform.SetPosition(
      {27.f + 54.f * static_cast<float>(index % Columns), 19.f + 38.f * static_cast<float>(index / Columns)});
  return object.AddComponent<T>();
}

Shape Panel() {
  Shape shape;
  shape.radius.corners.fill(12);
  shape.gradient = {{1, 0.6f, 0, 1}, {1, 0.8f, 0.3f, 1}};
  return shape;
}

TextStyle Style() {
  TextStyle style;
  style.FontSize = 24;
  return style;
}

// Overrides nothing, so what it costs is the engine's keeping of it.
class Idle : public Component {};

// The argument is how many components stand by without anything to do.
void Frame(benchmark::State& state) {
  Screen::Open({"", 1080, 1920, true});
  GameObject& root = GameObject::Make("Root");
  root.Transform.StretchOverParent();
  // Ends up as the last text made, index 995, and is the one that changes in each frame.
  Text* changing = nullptr;
  for (int i = 0; i < Columns * Rows; ++i) {
    if (i % 5 == 0) {
      changing = &MakePart<Text>(root, i);
      changing->Content = std::to_string(i);
      // Assigns the style part alone, so the content set above stays.
      static_cast<TextStyle&>(*changing) = Style();
    } else {
      MakePart<Image>(root, i).SetPanel(Panel());
    }
  }
  // Dealt out in turn over the 1,000 children: 10,000 make ten for each, and 0 adds none.
  for (int64_t i = 0; i < state.range(0); ++i)
    root.Child(static_cast<size_t>(i) % root.ChildCount()).AddComponent<Idle>();
  // Work that is done just once, on first showing, is over before the measuring starts.
  RunFrame();
  RunFrame();
  int count = 0;
  for (auto _ : state) {
    changing->Content = std::to_string(++count % 1000);
    RunFrame();
  }
  EndProcess();
}
BENCHMARK(Frame)->Arg(0)->Arg(10'000)->Unit(benchmark::kMicrosecond);

void FrameByHand(benchmark::State& state) {
  // The renderer draws into this surface in memory, so no window takes part.
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 1080, 1920, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  // The row length is the width times four, as ARGB8888 has four bytes a pixel. Blending lets the
  // round corners and the edges of the letters mix with what lies below.
  const auto make = [&](const Bitmap& bitmap) {
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, bitmap.width, bitmap.height);
    SDL_UpdateTexture(texture, nullptr, bitmap.pixels.data(), bitmap.width * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return texture;
  };
  std::vector<SDL_Texture*> textures;
  SDL_Texture* panel = make(DrawShape(Panel(), {50, 36}, 1).texture->Pixels());
  // The 800 panels share one texture, while each of the 200 texts gets its own. Text textures
  // differ in size, so the loop below asks each texture for its width and height.
  for (int i = 0; i < Columns * Rows; ++i)
    textures.push_back(i % 5 == 0 ? make(TextLayout(std::to_string(i), Style()).Draw(1, {}).bitmap) : panel);
  for (auto _ : state) {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (int i = 0; i < Columns * Rows; ++i) {
      SDL_Texture* texture = textures[static_cast<size_t>(i)];
      SDL_Rect place{2 + 54 * (i % Columns), 1 + 38 * (i / Columns), 0, 0};
      SDL_QueryTexture(texture, nullptr, nullptr, &place.w, &place.h);
      SDL_RenderCopy(renderer, texture, nullptr, &place);
    }
    SDL_RenderPresent(renderer);
  }
  // Frees the textures made with it as well. The surface goes after it, because the renderer draws
  // into it.
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(screen);
  EndProcess();
}
BENCHMARK(FrameByHand)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace vexmo
