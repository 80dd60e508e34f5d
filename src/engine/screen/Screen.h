#pragma once

#include <filesystem>
#include <string>

#include "engine/core/Event.h"
#include "engine/screen/Painter.h"

union SDL_Event;

namespace vexmo {

class GameObject;

// Where the frames go: a window in the shape of a phone, or a picture in memory.
class Screen {
 public:
  struct Settings {
    std::string title;
    int width = 0;  // pixels; 0: as large as the display allows
    int height = 0;
    bool isInMemory = false;  // also taken where there is no display
    int seat = 0;             // in the middle, then to the right and to the left of it
  };
  static void Open(const Settings& settings);
  static void Resize(int width, int height);
  static void Close();
  static bool IsOpen();
  static bool HasWindow();

  // Reads what the window has heard and publishes it. Pause, focus and quitting go on to the world by themselves.
  static void PumpEvents();
  static Event<const SDL_Event&>& Events();
  static bool IsQuitting();
  static void Quit();

  // Between these two the frame's picture comes about; after the second it is shown. Both come without a screen, too.
  static Event<>& BeforeDrawing();
  static Event<>& AfterDrawing();
  static void DrawFrame();  // draws nothing while nothing changes, or the window is out of sight
  // Where nobody watches: from now on a frame is drawn only when it is captured.
  static void DrawOnlyCaptures();
  static long PicturesDrawn();

  // The last frame's picture, while it is drawn or afterwards.
  static Bitmap Capture();
  static void SavePicture(const std::filesystem::path& file);
  // The world as it stands, drawn this many pixels wide: softened, it is the ground of a popup.
  static Bitmap CaptureSmall(int width);
  // One object with all below it on a clear ground, without touching the screen: its own rectangle, or an area of the
  // canvas.
  static Bitmap CaptureTree(GameObject& root);
  static Bitmap CaptureTree(GameObject& root, const Rect& area);

  static Vector2 PixelSize();
  static Rect SafeArea();  // in pixels, from the lower left corner
  static void SetSafeArea(std::optional<Rect> area);
  static float Dpi();
  static float Scale();  // pixels a unit of the canvas takes
  // A point of the window to one of the canvas.
  static Vector2 ToCanvas(Vector2 windowPoint);

  // The canvas has the size of the reference along one side or between both: 0 keeps its width, 1 its height.
  static float ScaleFactor(Vector2 pixels, Vector2 reference, float match);

  // What the player wants; the program's loop keeps to it.
  static int FrameRate();
  static void SetFrameRate(int framesPerSecond);
};

}  // namespace vexmo
