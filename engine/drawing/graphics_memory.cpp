/*
 * Reads the card's total, which the extension reports in kilobytes; asking for an extension needs
 * a current context.
 */
#include "engine/drawing/graphics_memory.h"

#include <SDL.h>
#include <epoxy/gl.h>

namespace Engine {

std::int64_t GraphicsMemory() {
  if (!SDL_GL_GetCurrentContext() || !epoxy_has_gl_extension("GL_NVX_gpu_memory_info")) return 0;
  GLint kilobytes = 0;
  glGetIntegerv(GL_GPU_MEMORY_INFO_TOTAL_AVAILABLE_MEMORY_NVX, &kilobytes);
  return kilobytes / 1024;
}

}  // namespace Engine
