#pragma once

#include "engine/drawing/atlas.h"
#include "engine/drawing/texture_array.h"
#include "engine/drawing/texture_notes.h"

namespace Engine {

// Uploads the interface's pictures when they are drawn, pixel by pixel, and forgets them when nobody holds them any
// more. Small ones share a page, so that all can be drawn in one call; when it is full, it is begun anew.
class InterfaceTextures {
 public:
  InterfaceTextures();
  ~InterfaceTextures();
  InterfaceTextures(const InterfaceTextures&) = delete;

  // No texture gives a white one.
  TexturePlace Find(const TextureRef& texture);
  // Makes room where it was short, before each frame. Places are valid until then.
  void Sweep();

 private:
  struct Note {
    TexturePlace place;
    // The number of a frame.
    unsigned lastDrawn = 0;
  };

  TexturePlace Place(const Texture& texture);
  void Free(const Note& note) const;
  void BeginPage();

  TextureRef white;
  // The picture that goes to the page. Memory that is used for the first time costs more than the copy.
  Texture bordered;
  TextureNotes<Note> notes;
  unsigned frame = 0;
  // The frame in which the page was begun.
  unsigned lastBegun = 0;
  GLuint pages = 0;
  int pageCount = 0;
  bool isPageFull = false;
  Atlas atlas;
};

}  // namespace Engine
