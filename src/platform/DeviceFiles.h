#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/data/Fields.h"

namespace vexmo::platform {

// What a phone keeps beside the game, in the folder "device" of the game's data. It outlives a logout.

std::filesystem::path DeviceFile(std::string_view name);
std::string ReadDeviceFile(std::string_view name);  // empty when there is none
void WriteDeviceFile(std::string_view name, std::string_view text);

// A record with its defaults, unless there is a stored one that can be read.
template <class T>
T Recall(std::string_view name) {
  try {
    T record{};
    if (const std::string text = ReadDeviceFile(name); !text.empty()) FromJson(ParseJson(text), record);
    return record;
  } catch (const std::exception& error) {
    Log::Warning("The device's {} can't be read: {}", name, error.what());
    return {};
  }
}
template <class T>
void Remember(std::string_view name, const T& record) {
  WriteDeviceFile(name, IndentedJsonText(ToJson(record)));
}

// Adds a line with its time and without the secrets in it. A long diary is put aside, in place of the last such one.
void WriteDiary(std::string_view name, std::string_view line);

}  // namespace vexmo::platform
