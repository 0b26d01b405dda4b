#pragma once

#include <filesystem>
#include <string>

#include "engine/drawing/texture.h"

namespace Engine {

// The bytes of a PNG file; empty when the picture is.
std::string ToPng(const Texture& picture);
bool SavePng(const Texture& picture, const std::filesystem::path& file);

}  // namespace Engine
