/*
 * Draws ordinary random numbers from one replaceable source of fractions, kept for the process,
 * while secure bytes and both kinds of GUID come from OpenSSL and ignore the seed. Between, Whole
 * and InUnitDisc go through Fraction, so Seed and Use govern them too.
 */
#include "engine/core/Random.h"

#include <fmt/format.h>
#include <openssl/rand.h>

#include <algorithm>
#include <random>
#include <stdexcept>

#include "engine/core/Encoding.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
std::function<double()> Seeded(uint64_t seed) {
  return [generator = std::mt19937_64(seed)]() mutable {
    constexpr uint64_t most = (uint64_t{1} << 53) - 1;  // as many steps as a double can tell apart
    return double(generator() & most) / double(most);
  };
}

struct RandomState {
  std::function<double()> fractions = Seeded(std::random_device()());
};

// A random one by the common layout: version 4, variant 1.
std::string GuidBytes() {
  std::string bytes = Random::SecureBytes(16);
  // Only the marked bits are replaced: 0xff would become 0x4f here and 0xbf in byte 8.
  bytes[6] = char((bytes[6] & 0x0f) | 0x40);
  bytes[8] = char((bytes[8] & 0x3f) | 0x80);
  return bytes;
}
}  // namespace

double Random::Fraction() { return ProcessWide<RandomState>().fractions(); }

float Random::Between(float low, float high) { return float(low + (double(high) - low) * Fraction()); }

int Random::Whole(int from, int end) {
  if (end <= from) return from;
  // In 64 bits, since the distance between two ints may not fit in an int.
  const auto count = int64_t(end) - from;
  // A fraction of exactly 1 would give the excluded end. From 3 to 6 it makes 3, which is cut to 2
  // and gives 5.
  return int(from + std::min(int64_t(Fraction() * double(count)), count - 1));
}

Vector2 Random::InUnitDisc() {
  const double angle = 2 * M_PI * Fraction();
  const double distance = std::sqrt(Fraction());  // else the points would crowd round the centre
  return {float(distance * std::cos(angle)), float(distance * std::sin(angle))};
}

void Random::Seed(uint64_t seed) { Use(Seeded(seed)); }
void Random::Use(std::function<double()> fractions) { ProcessWide<RandomState>().fractions = std::move(fractions); }

std::string Random::SecureBytes(size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
    throw std::runtime_error("the system gives no random bytes");
  return bytes;
}

std::string Random::Guid() {
  const std::string digits = ToHex(GuidBytes());
  return fmt::format("{}-{}-{}-{}-{}", digits.substr(0, 8), digits.substr(8, 4), digits.substr(12, 4),
                     digits.substr(16, 4), digits.substr(20));
}

std::string Random::ShortGuid() {
  // 16 bytes make 24 characters of Base64, the last two of them padding.
  std::string text = ToBase64(GuidBytes()).substr(0, 22);
  std::replace(text.begin(), text.end(), '+', '-');
  std::replace(text.begin(), text.end(), '/', '_');
  return text;
}

}  // namespace vexmo
