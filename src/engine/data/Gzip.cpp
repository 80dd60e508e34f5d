/*
 * Packs and unpacks gzip data in memory through zlib. Both directions set up a stream and hand it
 * to Run with their step and end functions; Run gathers the output and frees the stream.
 */
#include "engine/data/Gzip.h"

#include <zlib.h>

#include <stdexcept>

namespace vexmo {

namespace {
// Adding 16 makes zlib write and expect a gzip header instead of its own.
constexpr int GzipFormat = MAX_WBITS + 16;

// Feeds all data through the library, piece by piece, until it says that the end is reached.
std::string Run(z_stream& stream, std::string_view data, int (*step)(z_stream*, int), int (*end)(z_stream*),
                size_t largest) {
  std::string result;
  char buffer[1 << 16];
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
  stream.avail_in = uInt(data.size());
  int state;
  // A full buffer means that more may come: 150000 unpacked bytes take rounds of 65536, 65536 and
  // 18928. Z_BUF_ERROR with room left means that the input ended too early.
  do {
    stream.next_out = reinterpret_cast<Bytef*>(buffer);
    stream.avail_out = sizeof buffer;
    state = step(&stream, Z_FINISH);
    result.append(buffer, sizeof buffer - stream.avail_out);
  } while (result.size() <= largest && (state == Z_OK || (state == Z_BUF_ERROR && stream.avail_out == 0)));
  // Comes before the checks, so that their errors don't leave the stream's memory behind.
  end(&stream);
  if (result.size() > largest) throw std::runtime_error("the compressed data unpacks to too many bytes");
  if (state != Z_STREAM_END) throw std::runtime_error("the compressed data is broken");
  return result;
}
}  // namespace

std::string Gzip::Compress(std::string_view data) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("no memory to compress");
  return Run(stream, data, deflate, deflateEnd, std::string::npos);
}

std::string Gzip::Decompress(std::string_view data, size_t largest) {
  z_stream stream{};
  if (inflateInit2(&stream, GzipFormat) != Z_OK) throw std::runtime_error("no memory to decompress");
  return Run(stream, data, inflate, inflateEnd, largest);
}

}  // namespace vexmo
