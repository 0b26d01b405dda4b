#include "engine/application/link.h"

#include <gtest/gtest.h>

TEST(Link, OnlyWebPagesAreOpenedAndOnlySafely) {
  for (const char* address :
       {"", "http://example.org", "file:///etc/passwd", "--help", " https://example.org", "example.org"})
    EXPECT_FALSE(Engine::OpenLink(address)) << address;
}
