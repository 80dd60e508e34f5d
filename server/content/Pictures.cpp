/*
 * Serves SVG art as PNG images. Both routes share one lambda: a density in the address picks the
 * width from Widths, and without one SensibleWidth derives it from the SVG's own text. DrawAsPng
 * then renders at that width. PictureAddresses builds the addresses that the first route answers,
 * so its format and that route's pattern have to change together.
 */
#include "server/content/Pictures.h"

#include <librsvg/rsvg.h>

#include "server/core/Handlers.h"

namespace vexmo::server {

namespace {

const std::map<std::string, int> Widths{{"ldpi", 300}, {"mdpi", 600}, {"hdpi", 900}, {"xdpi", 1200}};

template <class T, auto free>
using Held = std::unique_ptr<T, decltype([](T* held) { free(held); })>;

cairo_status_t Append(void* text, const unsigned char* bytes, unsigned count) {
  static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(bytes), count);
  return CAIRO_STATUS_SUCCESS;
}

// The game keeps what it is sent, so an icon mustn't come as large as a poster.
int SensibleWidth(const std::string& svg) {
  int own = 0;
  // The scan skips the namespace up to the next blank, so a width is found only where it directly
  // follows xmlns. A width of 400 gives 600; one of 1000 would give 1500 and is held at 900.
  const bool isStated = std::sscanf(svg.c_str(), "<svg xmlns=%*s width=\"%d", &own) == 1 && own > 0;
  return isStated ? std::min(own * 3 / 2, Widths.at("hdpi")) : Widths.at("hdpi");
}

const Area pictures([](Handlers& handlers) {
  const auto draw = [art = handlers.DataFiles("pictures")](const WebRequest& request, Call&) -> WebAnswer {
    const auto svg = art.find(request.groups.at(0));
    if (svg == art.end()) return {404};
    // The route lets through just the four keys of Widths, so at() finds an entry.
    const int width = request.groups.size() > 1 ? Widths.at(request.groups[1]) : SensibleWidth(svg->second);
    return {200, "image/png", DrawAsPng(svg->second, width)};
  };
  handlers.Get(R"(pictures/([a-z0-9-]+)/(ldpi|mdpi|hdpi|xdpi)\.png)", draw);
  handlers.Get(R"(pictures/([a-z0-9-]+)\.png)", draw);  // for a cache that goes by the file's name alone
});

}  // namespace

PictureAddresses::PictureAddresses(const Call& call, std::string_view name) {
  const auto address = [&](const char* density) {
    return fmt::format("{}pictures/{}/{}.png", call.address, name, density);
  };
  ldpi = address("ldpi");
  mdpi = address("mdpi");
  hdpi = address("hdpi");
  xdpi = address("xdpi");
}

std::string DrawAsPng(std::string_view svg, int width) {
  const Held<RsvgHandle, g_object_unref> art(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr));
  double ownWidth = 0, ownHeight = 0;
  // The width is checked because the height is found by dividing by it.
  if (!art || !rsvg_handle_get_intrinsic_size_in_pixels(art.get(), &ownWidth, &ownHeight) || ownWidth <= 0)
    throw std::runtime_error("a picture can't be read");

  // Art of 400 by 300, drawn 600 wide, becomes 450 high.
  const int height = int(std::lround(width * ownHeight / ownWidth));
  const Held<cairo_surface_t, cairo_surface_destroy> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  const Held<cairo_t, cairo_destroy> pen(cairo_create(surface.get()));
  const RsvgRectangle area{0, 0, double(width), double(height)};
  rsvg_handle_render_document(art.get(), pen.get(), &area, nullptr);

  std::string png;
  cairo_surface_write_to_png_stream(surface.get(), Append, &png);
  return png;
}

}  // namespace vexmo::server
