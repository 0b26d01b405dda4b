/*
 * Builds a table scene whose dice bear pictures painted here with cairo. FacePicture strokes a
 * coloured frame along RoundedSquare, fills an arrow and copies the pixels into a texture.
 * TableScene paints five of these once and spreads them over the sides of five dice on a plane of
 * felt.
 */
#include "tests/engine/drawing/table_scene.h"

#include <cairo.h>

#include <glm/gtc/matrix_transform.hpp>

namespace Engine {

namespace {

void RoundedSquare(cairo_t* cairo, double margin, double radius) {
  // Centres of the corner arcs: margin 26 and radius 80 put them at 106 and 406, so the square
  // runs from 26 to 486. cairo joins one arc to the next by a straight line, which makes the
  // sides.
  double far = 512 - margin - radius, near = margin + radius;
  cairo_new_sub_path(cairo);
  cairo_arc(cairo, far, near, radius, -Pi / 2, 0);
  cairo_arc(cairo, far, far, radius, 0, Pi / 2);
  cairo_arc(cairo, near, far, radius, Pi / 2, Pi);
  cairo_arc(cairo, near, near, radius, Pi, Pi * 1.5);
  cairo_close_path(cairo);
}

void SetColor(cairo_t* cairo, unsigned rgb) {
  Color color = Color::FromHex(rgb);
  cairo_set_source_rgb(cairo, color.r, color.g, color.b);
}

// A frame in the rarity's colour around an arrow, which shows that the picture stands upright and unmirrored.
TextureRef FacePicture(unsigned frame) {
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 512, 512);
  cairo_t* cairo = cairo_create(surface);
  SetColor(cairo, frame);
  cairo_set_line_width(cairo, 22);
  RoundedSquare(cairo, 26, 80);
  cairo_stroke(cairo);
  SetColor(cairo, 0x3A2620);
  for (Vec2 point : {Vec2(256, 110), Vec2(380, 260), Vec2(300, 260), Vec2(300, 330), Vec2(400, 330), Vec2(400, 400),
                     Vec2(212, 400), Vec2(212, 260), Vec2(132, 260)})
    cairo_line_to(cairo, point.x, point.y);
  cairo_fill(cairo);
  // Pending drawing has to reach the memory before the bytes are read.
  cairo_surface_flush(surface);
  auto texture = std::make_shared<Texture>(Texture{512, 512, {}, true});
  const std::uint8_t* pixels = cairo_image_surface_get_data(surface);
  // On a little-endian machine cairo's bytes are blue, green, red, alpha, and the texture takes
  // red first, so the two are swapped. Rows of 512 * 4 bytes have no padding, so one running index
  // reaches them all.
  for (size_t i = 0; i < 512 * 512 * 4; i += 4)
    texture->pixels.insert(texture->pixels.end(), {pixels[i + 2], pixels[i + 1], pixels[i], pixels[i + 3]});
  cairo_destroy(cairo);
  cairo_surface_destroy(surface);
  return texture;
}

}  // namespace

Picture TableScene() {
  Picture picture;
  picture.view.emplace();
  picture.view->rotation = LookAlong(Vec3(0, 0, -0.5f) - picture.view->position);
  auto felt = std::make_shared<Material>(Surface::Felt, Color::FromHex(0x2E7250));
  picture.things.push_back({Plane(60, 60), {felt}, Mat4(1), false});

  std::vector<TextureRef> faces;
  for (unsigned frame : {0xC8BCA8, 0x4FB4F7, 0xF04038, 0xE040F0, 0xF5B100}) faces.push_back(FacePicture(frame));
  const Color ivory = Color::FromHex(0xF3E8D1);
  MeshRef die = RoundedCube();
  const Vec3 placesAndTurns[] = {
      {-2.9f, 1.1f, 13}, {-0.85f, -0.6f, 25}, {-2.0f, -2.1f, 30}, {1.6f, 1.0f, 35}, {3.0f, -0.95f, -12}};
  // Shifts the pictures from die to die: die 3 gets 3, 4, 0, 1, 2, 3 on its six sides.
  size_t next = 0;
  for (Vec3 place : placesAndTurns) {
    std::vector<MaterialRef> materials;
    for (int side = 0; side < 6; ++side)
      materials.push_back(std::make_shared<Material>(Surface::Polished, Color{}, faces[(next + side) % faces.size()]));
    materials.push_back(std::make_shared<Material>(Surface::Polished, ivory));
    ++next;
    // Turned about its own middle first and then moved; 0.5 is half a die, so that it rests on the
    // felt.
    Mat4 toWorld = glm::translate(Mat4(1), {place.x, 0.5f, place.y}) * glm::mat4_cast(AngleAxis(place.z, Up));
    picture.things.push_back({die, materials, toWorld});
  }
  return picture;
}

}  // namespace Engine
