#pragma once

#include <epoxy/gl.h>

#include <initializer_list>
#include <vector>

namespace Engine {

// Rectangles whose vertices are written anew each frame; every four vertices make one.
template <class Vertex>
class StreamBuffer {
 public:
  std::vector<Vertex> vertices;

  // The number of floats in each attribute of the vertex, in order.
  explicit StreamBuffer(std::initializer_list<GLint> attributes) {
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    GLuint place = 0;
    size_t offset = 0;
    for (GLint size : attributes) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place++, size, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offset));
      offset += static_cast<size_t>(size) * sizeof(float);
    }
  }
  ~StreamBuffer() {
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteBuffers(2, buffers);
  }
  StreamBuffer(const StreamBuffer&) = delete;

  void Upload() {
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_STREAM_DRAW);
    GrowTriangles(vertices.size() / 4);
  }

  void Draw(size_t firstRectangle, size_t count) const {
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(firstRectangle * 6 * sizeof(GLuint)));
  }

 private:
  void GrowTriangles(size_t rectangles) {
    if (rectangles <= rectanglesReady) return;
    rectanglesReady = rectangles * 2;
    std::vector<GLuint> triangles;
    for (GLuint first = 0; first < rectanglesReady * 4; first += 4)
      for (GLuint corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(GLuint)), triangles.data(),
                 GL_STATIC_DRAW);
  }

  GLuint vertexArray = 0;
  GLuint buffers[2] = {0, 0};
  size_t rectanglesReady = 0;
};

}  // namespace Engine
