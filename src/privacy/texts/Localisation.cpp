/*
 * Looks up texts by key in one table per language, read from an XML asset, and keeps the
 * registered texts in step with it. All state sits in one process-wide record. SetLanguage is the
 * path that changes it: it stores the language, loads the table, rewrites the registered texts and
 * then tells the listeners. Most lookups go through WithLanguage, which takes the device's
 * language when none is set yet. Dispose empties the record, so the next such lookup starts over.
 */
#include "privacy/texts/Localisation.h"

#include <glib.h>

#include <charconv>
#include <optional>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "platform/Device.h"
#include "privacy/texts/LocalisedString.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

namespace {

constexpr std::string_view Tag = "Localisation";

struct Texts {
  std::optional<Language> language;
  Localisation::Table table;
  std::vector<Ref<LocalisedString>> registered;
  Event<Language> changed;
};
Texts& Current() { return ProcessWide<Texts>(); }

Texts& WithLanguage() {
  if (!Current().language) Localisation::SetLanguage(Localisation::GetLanguageFromSystem());
  return Current();
}

// "\n", "\u00A0" and their like, as translators write them.
std::string Unescape(std::string_view text) {
  // Matched by position: n is at 4 in the first, the line feed at 4 in the second. A character not
  // listed stands for itself, so an escaped quote or backslash just loses its backslash.
  constexpr std::string_view letters = "abefnrtv", meanings = "\a\b\x1b\f\n\r\t\v";
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      plain += text[i];
      continue;
    }
    const char escaped = text[++i];
    const std::string_view digits = text.substr(i + 1, escaped == 'u' ? 4 : escaped == 'x' ? 2 : 0);
    gunichar code = 0;
    const char* const end = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16).ptr;
    if (code != 0 && g_unichar_validate(code)) {
      char bytes[6];
      plain.append(bytes, g_unichar_to_utf8(code, bytes));
      i += end - digits.data();
    } else {
      const size_t letter = letters.find(escaped);
      plain += letter == letters.npos ? escaped : meanings[letter];
    }
  }
  return plain;
}

// An element of the table with all the text inside it; the first of a name wins.
struct TableReader {
  Localisation::Table table;
  int depth = 0;
  std::optional<std::string> key;
  std::string text;

  static void Open(GMarkupParseContext*, const gchar*, const gchar** names, const gchar** values, gpointer self,
                   GError**) {
    TableReader& reader = *static_cast<TableReader*>(self);
    // Depth 1 is the root and 2 an entry. Elements further in are passed over here, so their text
    // joins the entry's and their names don't replace its key.
    if (++reader.depth != 2) return;
    reader.key.reset();
    reader.text.clear();
    for (; *names; ++names, ++values)
      if (std::string_view(*names) == "name") reader.key = *values;
  }
  static void Close(GMarkupParseContext*, const gchar*, gpointer self, GError**) {
    TableReader& reader = *static_cast<TableReader*>(self);
    if (--reader.depth == 1 && reader.key)
      reader.table.emplace(*reader.key, Unescape(Replace(reader.text, "{BR}", "\n")));
  }
  static void Text(GMarkupParseContext*, const gchar* text, gsize length, gpointer self, GError**) {
    static_cast<TableReader*>(self)->text.append(text, length);
  }
};

std::optional<Localisation::Table> ReadTable(const std::string& xml) {
  TableReader reader;
  const GMarkupParser parser{TableReader::Open, TableReader::Close, TableReader::Text, nullptr, nullptr};
  // Without the flag, text in CDATA would bypass the Text callback and be lost.
  const std::unique_ptr<GMarkupParseContext, decltype(&g_markup_parse_context_free)> context(
      g_markup_parse_context_new(&parser, G_MARKUP_TREAT_CDATA_AS_TEXT, &reader, nullptr),
      &g_markup_parse_context_free);
  // The end call also turns down an empty or cut-off document, which the first takes for a piece
  // still to be continued.
  if (!g_markup_parse_context_parse(context.get(), xml.data(), static_cast<gssize>(xml.size()), nullptr) ||
      !g_markup_parse_context_end_parse(context.get(), nullptr))
    return std::nullopt;
  return std::move(reader.table);
}

void LoadTable() {
  const std::string path =
      fmt::format("{}/{}", Localisation::DefaultLocalisationFolder, Localisation::GetCurrentCultureName());
  ZephLogger::Log(fmt::format("Loading XML at {}", path), Tag);
  const auto file = Folders::Assets() / (path + ".xml");
  // A missing file gives empty text, which ReadTable refuses, so it ends in the same error as
  // broken XML and the table loaded before stays.
  const std::string xml = Files::Exists(file) ? Files::Read(file) : "";
  if (auto table = ReadTable(xml))
    Current().table = std::move(*table);
  else
    ZephLogger::LogError(fmt::format("Loading XML at {} FAILED", path), Tag);
}

}  // namespace

Event<Language>& Localisation::OnLocalisationChanged() { return Current().changed; }

void Localisation::SetLanguage(Language language) {
  Texts& state = Current();
  if (state.language == language) return;
  // Before LoadTable, which asks for the current culture: with no language set, that question
  // would call SetLanguage again from within.
  state.language = language;
  LoadTable();
  std::erase_if(state.registered, [](const auto& text) { return !text; });
  // Walks a copy, so a text registered meanwhile can't invalidate the loop.
  for (const auto& shown : std::vector(state.registered)) {
    const std::string text = GetString(shown->Key);
    // An entry can exist and still be empty; the key is shown then.
    shown->SetText(text.empty() ? shown->Key : text);
  }
  // Last, so that listeners find the new table and texts in place.
  state.changed(language);
}

Language Localisation::GetCurrentLanguage() { return *WithLanguage().language; }
std::string_view Localisation::GetCurrentCultureName() { return CultureName::GetCultureName(GetCurrentLanguage()); }

Language Localisation::GetLanguageFromSystem() {
  static constexpr std::pair<std::string_view, Language> languages[] = {
      {"Danish", Language::DA},        {"Dutch", Language::NL},     {"Finnish", Language::FI},
      {"French", Language::FR},        {"German", Language::DE},    {"Greek", Language::EL},
      {"Italian", Language::IT},       {"Norwegian", Language::NO}, {"Polish", Language::PL},
      {"Portuguese", Language::PT_BR}, {"Russian", Language::RU},   {"Spanish", Language::ES},
      {"Swedish", Language::SV},       {"Turkish", Language::TR}};
  const std::string device = platform::Device::Get().Language();
  for (const auto& [name, language] : languages)
    if (name == device) return language;
  return Language::EN_US;
}

std::string Localisation::GetString(std::string_view key) { return GetString(key, {}); }

// A missing key gives the fallback's text or, if that is missing too, the fallback key and not the
// first one.
std::string Localisation::GetString(std::string_view key, std::string_view fallbackKey) {
  if (key.empty()) {
    Log::Error("[Localisation] Empty key");
    return "";
  }
  const Table& table = WithLanguage().table;
  if (const auto found = table.find(key); found != table.end()) return found->second;
  return fallbackKey.empty() ? std::string(key) : GetString(fallbackKey);
}

std::string Localisation::GetUpperCaseString(std::string_view key) { return UpperCase(GetString(key)); }

std::string Localisation::GetNativeString(std::string_view nativeKey) {
  if (nativeKey.empty()) {
    Log::Error("[Localisation] Empty native key");
    return "";
  }
  std::string key(nativeKey);
  // OK becomes NATIVE_KEY:OK, while a key with a colon of its own is looked up as it is.
  if (key.find(':') == std::string::npos) key.insert(0, NativeLocalisationKeyPrefix);
  // Asked first, because GetString would answer a missing key with the key.
  return ContainsKey(key) ? GetString(key) : "";
}

Localisation::Table Localisation::GetNativeLookupDictionary() {
  Table native = WithLanguage().table;
  std::erase_if(native,
                [](const auto& entry) { return entry.first.find(NativeLocalisationKeyPrefix) == std::string::npos; });
  return native;
}

bool Localisation::ContainsKey(std::string_view key) { return !key.empty() && WithLanguage().table.contains(key); }
// Doesn't choose a language, so it is empty until something else has loaded a table.
const Localisation::Table& Localisation::GetLookupDictionary() { return Current().table; }

void Localisation::RegisterForUpdates(LocalisedString& text) { Current().registered.emplace_back(text); }
void Localisation::Dispose() { Current() = {}; }

}  // namespace vexmo::privacy
