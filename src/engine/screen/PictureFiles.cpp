/*
 * Decodes picture bytes into 32-bit pixels and writes such pixels back as PNG, both through
 * gdk-pixbuf. Decoding feeds a loader, whose size callback can turn a picture down early, and then
 * copies the result. Library errors are held in a Problem and thrown as a runtime_error.
 */
#include "engine/screen/PictureFiles.h"

#include <gdk-pixbuf/gdk-pixbuf.h>

#include <memory>
#include <stdexcept>

namespace vexmo {

namespace {

constexpr int64_t MostPixels = 4096 * 2160;  // more than any screen shows, and a small file can hold far more

struct Unreference {
  void operator()(gpointer object) const { g_object_unref(object); }
};

// Frees the error when its scope ends, also on a throw; the message is copied into the exception
// before that.
struct Problem {
  GError* error = nullptr;
  ~Problem() { g_clear_error(&error); }
  std::runtime_error With(const std::string& text) const {
    return std::runtime_error(text + (error ? error->message : "nothing is in it"));
  }
};

// Told before anything is decoded. A picture without a size is given up there.
void RefuseHuge(GdkPixbufLoader* loader, int width, int height, gpointer) {
  // Widened before multiplying, since 65536 by 65536 would overflow an int.
  if (int64_t(width) * height > MostPixels) gdk_pixbuf_loader_set_size(loader, 0, 0);
}

}  // namespace

Bitmap DecodePicture(std::string_view bytes) {
  const std::unique_ptr<GdkPixbufLoader, Unreference> loader(gdk_pixbuf_loader_new());
  g_signal_connect(loader.get(), "size-prepared", G_CALLBACK(RefuseHuge), nullptr);
  Problem problem;
  const auto* data = reinterpret_cast<const guchar*>(bytes.data());
  const bool isWritten = gdk_pixbuf_loader_write(loader.get(), data, bytes.size(), &problem.error);
  // The loader must be closed even after a failed write, so close comes before the check. It gets
  // no error slot then, as that already holds the first error.
  const bool isWhole = gdk_pixbuf_loader_close(loader.get(), isWritten ? &problem.error : nullptr) && isWritten;
  // Belongs to the loader, which must live until the pixels are copied.
  const GdkPixbuf* picture = isWhole ? gdk_pixbuf_loader_get_pixbuf(loader.get()) : nullptr;
  if (!picture) throw problem.With("no picture: ");

  Bitmap bitmap(gdk_pixbuf_get_width(picture), gdk_pixbuf_get_height(picture));
  const size_t channels = gdk_pixbuf_get_n_channels(picture), stride = gdk_pixbuf_get_rowstride(picture);
  const guchar* const pixels = gdk_pixbuf_read_pixels(picture);
  for (int y = 0; y < bitmap.height; ++y)
    for (int x = 0; x < bitmap.width; ++x) {
      // Rows may end in unused bytes, hence the stride.
      const guchar* pixel = pixels + y * stride + x * channels;
      const uint32_t alpha = channels == 4 ? pixel[3] : 255;
      bitmap.At(x, y) = alpha << 24 | uint32_t(pixel[0]) << 16 | uint32_t(pixel[1]) << 8 | pixel[2];
    }
  return bitmap;
}

std::string EncodePng(const Bitmap& bitmap) {
  std::string pixels;
  pixels.reserve(bitmap.pixels.size() * 4);
  // Gives red, green, blue, alpha on any machine: 0xFF102030 becomes 10 20 30 FF.
  for (const uint32_t pixel : bitmap.pixels)
    for (const int shift : {16, 8, 0, 24}) pixels += char(pixel >> shift);
  // Doesn't copy the pixels, so the string must outlive it.
  const std::unique_ptr<GdkPixbuf, Unreference> picture(
      gdk_pixbuf_new_from_data(reinterpret_cast<const guchar*>(pixels.data()), GDK_COLORSPACE_RGB, true, 8,
                               bitmap.width, bitmap.height, bitmap.width * 4, nullptr, nullptr));
  gchar* png = nullptr;
  gsize size = 0;
  Problem problem;
  if (!gdk_pixbuf_save_to_buffer(picture.get(), &png, &size, "png", &problem.error, nullptr))
    throw problem.With("no picture could be written: ");
  const std::unique_ptr<gchar, decltype(&g_free)> owned(png, g_free);
  return std::string(png, size);
}

}  // namespace vexmo
