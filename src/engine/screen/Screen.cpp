/*
 * Opens a window or a picture in memory, passes the window's events on and draws the world's
 * frames. All of it shares one Display per process, whose renderer draws either into the window or
 * into the memory surface. A frame is first drawn into a FramePrint, and real drawing follows only
 * if that print differs from the last one. The canvas size is derived from the pixel size, so
 * FitCanvas has to run after whatever changes the latter. Captures read the frame while it is
 * still unshown, or else draw anew.
 */
#include "engine/screen/Screen.h"

#include <SDL2/SDL.h>

#include "engine/canvas/Camera.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Sprite.h"
#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/QuietLibraries.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/PictureFiles.h"
#include "engine/screen/Sheet.h"

namespace vexmo {

namespace {

constexpr int LeastWidth = 270, LeastHeight = 480;
constexpr int PhoneWidth = 1080, PhoneHeight = 2160;

// Without a display the library falls back on a driver that shows nothing, which only counts when it was asked for.
bool StartVideo() {
  const QuietLibraries quiet;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  if (SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy")) return true;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return false;
}

void SetIcon(SDL_Window* window) {
  Bitmap icon = Sprite::Named("App/icon")->Picture(128, 128)->Pixels();
  // The surface borrows the bitmap's pixels, so the bitmap has to outlive it; SDL keeps a copy of
  // its own for the window.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                            icon.width * 4, SDL_PIXELFORMAT_ARGB8888);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

// As tall as the desktop allows with the window's frame, of which it tells a moment after the window has come.
void FillDesktop(SDL_Window* window) {
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
  int top = 0, bottom = 0;
  // Waits 200 ms at most. A window whose top border still counts 0 by then keeps the size it was
  // created with.
  for (int wait = 0; top == 0 && wait < 20; ++wait) {
    SDL_Delay(10);
    SDL_PumpEvents();
    if (SDL_GetWindowBordersSize(window, &top, nullptr, &bottom, nullptr) != 0) return;
  }
  if (top == 0) return;
  // With 1040 usable rows and a frame of 30 above and 0 below, the height is 1010 and the width
  // 1010 * 1080 / 2160 = 505.
  const int height = std::min(PhoneHeight, room.h - top - bottom), width = height * PhoneWidth / PhoneHeight;
  SDL_SetWindowSize(window, width, height);
  SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + top + (room.h - top - bottom - height) / 2);
}

// Beside the window in the middle, as far as the desktop reaches; made smaller rather than covering that one.
void TakeSeat(SDL_Window* window, int seat, bool isSizeGiven) {
  constexpr int Gap = 12;
  SDL_Rect room;
  if (seat == 0 || SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
  int x, y, middle, height;
  SDL_GetWindowPosition(window, &x, &y);
  SDL_GetWindowSize(window, &middle, &height);
  const int beside = (room.w - middle) / 2 - 2 * Gap;
  // In a room 1100 wide with a middle window of 505, beside is 595 / 2 - 24 = 273, which becomes
  // the width. Below LeastWidth the window keeps its full size and may cover its neighbour.
  const int width = isSizeGiven || beside < LeastWidth ? middle : std::min(middle, beside);
  // Seats 1, 2, 3, 4 become places 1, -1, 2, -2: odd ones to the right, even ones to the left.
  const int places = seat % 2 == 1 ? (seat + 1) / 2 : -seat / 2;
  const int left = x + (middle - width) / 2 + places * ((middle + width) / 2 + Gap);
  SDL_SetWindowSize(window, width, width * height / middle);
  SDL_SetWindowPosition(window, std::clamp(left, room.x, room.x + std::max(0, room.w - width)), y);
}

struct Display {
  SDL_Window* window = nullptr;
  SDL_Surface* memory = nullptr;
  SDL_Renderer* renderer = nullptr;
  Event<const SDL_Event&> events;
  Event<> before, after;
  bool isPainted = false;  // and not shown yet
  // The print of the last frame found to have changed. Emptying it forces the next visible frame
  // to be drawn.
  std::optional<FramePrint> shown;
  long picturesDrawn = 0;
  bool isWatched = true;
  bool isQuitting = false;
  Vector2 reference = {1080, 1920};
  float match = 0;
  std::optional<Rect> safeArea;
  int frameRate = 60;

  ~Display() { Close(); }

  // The order matters. EndDevice comes first, so that textures no longer try to destroy copies
  // that go with the renderer; the software renderer goes before the surface it draws into. The
  // pointers end up null, so closing twice does no harm.
  void Close() {
    if (renderer) {
      Texture::EndDevice();
      SDL_DestroyRenderer(renderer);
    }
    if (memory) SDL_FreeSurface(memory);
    if (window) {
      SDL_DestroyWindow(window);
      SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    shown.reset();
    renderer = nullptr;
    memory = nullptr;
    window = nullptr;
  }

  bool OpenWindow(const Screen::Settings& settings) {
    if (!StartVideo()) return false;
    SDL_Rect room{0, 0, PhoneWidth, PhoneHeight};
    SDL_GetDisplayUsableBounds(0, &room);
    int width = settings.width, height = settings.height;
    const bool isSizeGiven = width > 0 && height > 0;
    if (!isSizeGiven) {
      // A first size that leaves a tenth for the frame, whose borders aren't known before the
      // window exists. FillDesktop replaces it once they are.
      height = std::min(PhoneHeight, room.h * 9 / 10);
      width = height * PhoneWidth / PhoneHeight;
    }
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that activates the window counts
    window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (renderer) {
      if (!isSizeGiven) FillDesktop(window);  // the renderer may have made the window anew
      TakeSeat(window, settings.seat, isSizeGiven);
      SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
      SetIcon(window);
      return true;
    }
    // Takes everything back, so that after a false the display is as good as closed and OpenMemory
    // can follow.
    if (window) SDL_DestroyWindow(window);
    window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
  }

  void OpenMemory(int width, int height) {
    memory = SDL_CreateRGBSurfaceWithFormat(0, width > 0 ? width : PhoneWidth, height > 0 ? height : PhoneHeight, 32,
                                            SDL_PIXELFORMAT_ARGB8888);
    renderer = memory ? SDL_CreateSoftwareRenderer(memory) : nullptr;
    if (!renderer) throw std::runtime_error(std::string("no picture can be drawn: ") + SDL_GetError());
  }

  Bitmap Read(int width, int height) const {
    Bitmap bitmap(width, height);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels.data(), width * 4);
    return bitmap;
  }

  Painter MakePainter() const { return {renderer, WholeCanvas(), Screen::Scale(), Screen::Scale()}; }

  static void Paint(Painter painter) {
    painter.Clear({0, 0, 0, 1});
    if (Camera::IsAnythingSeen()) Canvas::DrawAll(painter);
  }

  bool IsSeen() const {
    return isWatched && renderer &&
           !(window && SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
  }

  // Runs the same Paint as the real drawing, with a painter that feeds a print instead of a
  // renderer. The new print is stored at once, so a caller that gets true has to draw: asked
  // again, it would report no change.
  bool HasChanged() {
    FramePrint print;
    Paint({print, WholeCanvas(), Screen::Scale()});
    return std::exchange(shown, print) != print;
  }
};

Display& Get() { return ProcessWide<Display>(); }

void FitCanvas() {
  Display& display = Get();
  const Vector2 pixels = Screen::PixelSize();
  // With the reference of 1080 x 1920 and match 0, 540 x 1080 pixels give a factor of 0.5 and thus
  // a canvas of 1080 x 2160.
  SetCanvasSize(pixels * (1 / Screen::ScaleFactor(pixels, display.reference, display.match)));
}

}  // namespace

void Screen::Open(const Settings& settings) {
  Display& display = Get();
  display.Close();
  if (settings.isInMemory || !display.OpenWindow(settings)) display.OpenMemory(settings.width, settings.height);
  FitCanvas();
}

void Screen::Resize(int width, int height) {
  Display& display = Get();
  if (display.window) {
    SDL_SetWindowSize(display.window, width, height);
  } else if (display.memory) {
    // A picture in memory can't grow, so surface and renderer are made anew, and textures need new
    // copies on that renderer.
    display.Close();
    display.OpenMemory(width, height);
  }
  FitCanvas();
}

void Screen::Close() { Get().Close(); }
bool Screen::IsOpen() { return Get().renderer; }
bool Screen::HasWindow() { return Get().window; }
Event<const SDL_Event&>& Screen::Events() { return Get().events; }
bool Screen::IsQuitting() { return Get().isQuitting; }
Event<>& Screen::BeforeDrawing() { return Get().before; }
Event<>& Screen::AfterDrawing() { return Get().after; }

void Screen::Quit() {
  // The flag is set before the world hears of it, so a second call, even from within World::Quit,
  // ends here.
  if (std::exchange(Get().isQuitting, true)) return;
  if (SDL_GetKeyboardFocus()) World::Get().Focus(false);  // whoever keeps something then does so now
  World::Get().Quit();
}

void Screen::PumpEvents() {
  Display& display = Get();
  if (!display.window) return;
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) Quit();
    // A reset device has lost its textures. Counting it as ended makes each texture upload its
    // bitmap again when next drawn.
    if (event.type == SDL_RENDER_DEVICE_RESET) Texture::EndDevice();
    // After a window event the picture may have to be shown again although nothing in the world
    // has changed.
    if (event.type == SDL_RENDER_DEVICE_RESET || event.type == SDL_WINDOWEVENT) display.shown.reset();
    if (event.type == SDL_WINDOWEVENT) switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          FitCanvas();
          break;
        case SDL_WINDOWEVENT_MINIMIZED:
          World::Get().Pause(true);
          break;
        case SDL_WINDOWEVENT_RESTORED:
          World::Get().Pause(false);
          break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          World::Get().Focus(true);
          break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          World::Get().Focus(false);
          break;
      }
    // Listeners come last and so find the canvas already fitted to a new size.
    display.events(event);
  }
}

void Screen::DrawFrame() {
  Display& display = Get();
  Guarded("before drawing", [&] { display.before(); });
  // IsSeen has to be asked first: HasChanged would store the print of a frame that is then not
  // drawn, and it would be missing when the window comes back.
  display.isPainted = display.IsSeen() && display.HasChanged();
  if (display.isPainted) {
    Display::Paint(display.MakePainter());
    ++display.picturesDrawn;
  }
  Guarded("after drawing", [&] { display.after(); });
  // isPainted stays true during the listeners above, so a Capture there reads this frame instead
  // of drawing it again. The renderer is checked once more, as a listener may have closed the
  // screen.
  if (std::exchange(display.isPainted, false) && display.renderer) SDL_RenderPresent(display.renderer);
}

void Screen::DrawOnlyCaptures() { Get().isWatched = false; }
long Screen::PicturesDrawn() { return Get().picturesDrawn; }

// What was shown is no longer there to be read.
Bitmap Screen::Capture() {
  Display& display = Get();
  if (!display.renderer) return {};
  if (!display.isPainted) Display::Paint(display.MakePainter());
  const Vector2 size = PixelSize();
  return display.Read(static_cast<int>(size.x), static_cast<int>(size.y));
}

void Screen::SavePicture(const std::filesystem::path& file) {
  Files::Write(std::filesystem::absolute(file), EncodePng(Capture()));
}

Bitmap Screen::CaptureSmall(int width) {
  if (!IsOpen() || width < 1) return {};
  Rect area = WholeCanvas();
  const float scale = static_cast<float>(width) / area.width;
  Painter small(Get().renderer, area, scale, Scale());
  // At 100 pixels for a canvas of 1080 x 1920, a pixel takes 10.8 units. The remainder of 1920 /
  // 10.8 is 8.4, so 8.4 units are cut off at the bottom and 177 whole rows remain.
  area.y = std::fmod(area.height, 1 / scale);  // no row that is only half covered
  area.height -= area.y;
  Sheet sheet(small, area);
  sheet.Painter().Clear({0, 0, 0, 1});
  Canvas::DrawAll(sheet.Painter());
  return sheet.Picture();
}

Bitmap Screen::CaptureTree(GameObject& root) { return CaptureTree(root, root.Transform.WorldBounds()); }

Bitmap Screen::CaptureTree(GameObject& root, const Rect& area) {
  // What lies beyond the canvas is cut off, so the picture can be smaller than the area asked for,
  // or empty.
  const Rect seen = Intersection(area, WholeCanvas());
  if (!IsOpen() || seen.width <= 0 || seen.height <= 0) return {};
  Painter screen = Get().MakePainter();
  Sheet sheet(screen, seen);
  Canvas::DrawTree(sheet.Painter(), root);
  return sheet.Picture();
}

Vector2 Screen::PixelSize() {
  const Display& display = Get();
  int width = 1080, height = 1920;
  if (display.memory) {
    width = display.memory->w;
    height = display.memory->h;
  } else if (display.window) {
    SDL_GetWindowSizeInPixels(display.window, &width, &height);  // the renderer would tell that of a sheet it draws on
  }
  return {static_cast<float>(width), static_cast<float>(height)};
}

Rect Screen::SafeArea() { return Get().safeArea.value_or(Rect{0, 0, PixelSize().x, PixelSize().y}); }
void Screen::SetSafeArea(std::optional<Rect> area) { Get().safeArea = area; }

float Screen::Dpi() {
  constexpr float phoneWidth = 2.7f;  // inches, for a display that doesn't tell
  const Display& display = Get();
  float dpi = 0;
  if (!display.window || SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(display.window), &dpi, nullptr, nullptr) != 0)
    return PixelSize().x / phoneWidth;
  int width = 0;
  SDL_GetWindowSize(display.window, &width, nullptr);
  // The display's value is scaled by the pixels per unit of window width: a window 505 wide with
  // 1010 pixels doubles it.
  return dpi * PixelSize().x / static_cast<float>(std::max(1, width));
}

float Screen::Scale() { return PixelSize().x / CanvasSize().x; }

Vector2 Screen::ToCanvas(Vector2 windowPoint) {
  const Display& display = Get();
  int width = 0, height = 0;
  if (display.window) SDL_GetWindowSize(display.window, &width, &height);
  const Vector2 size =
      width > 0 && height > 0 ? Vector2{static_cast<float>(width), static_cast<float>(height)} : PixelSize();
  const Vector2 canvas = CanvasSize();
  // Window points count down from the top, the canvas up from the bottom. In a 540 x 1080 window
  // on a 1080 x 2160 canvas, (270, 270) becomes (540, 1620).
  return {windowPoint.x / size.x * canvas.x, canvas.y - windowPoint.y / size.y * canvas.y};
}

float Screen::ScaleFactor(Vector2 pixels, Vector2 reference, float match) {
  const float width = std::log2(pixels.x / reference.x), height = std::log2(pixels.y / reference.y);
  // Mixing logarithms lets opposite ratios cancel out: twice the reference width and half its
  // height give 1 and -1, which at a match of 0.5 mix to 0, a factor of 1.
  return std::exp2(Mix(width, height, std::clamp(match, 0.f, 1.f)));
}

int Screen::FrameRate() { return Get().frameRate; }
void Screen::SetFrameRate(int framesPerSecond) { Get().frameRate = std::clamp(framesPerSecond, 1, 240); }

}  // namespace vexmo
