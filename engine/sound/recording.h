#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace Engine {

// Ogg Vorbis with two channels at our rate; left and right by turns. Throws std::runtime_error for anything else.
std::vector<int16_t> ReadRecording(const std::filesystem::path& file);

}  // namespace Engine
