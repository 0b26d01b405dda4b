#pragma once

#include <curl/curl.h>

#include "engine/web/web.h"

namespace Engine {

// A request on its way. Stays where it was made, since the library below remembers its place.
class Transfer {
 public:
  Transfer(int id, const WebRequest& request);
  ~Transfer();
  Transfer(const Transfer&) = delete;

  int Id() const { return id; }
  CURL* Handle() const { return handle; }
  WebAnswer Finish(CURLcode result);

 private:
  void GoOnlyWhereItIsSafe(const std::string& address);
  void Load(const WebRequest& request);
  static size_t TakeBody(char* bytes, size_t size, size_t count, void* transfer);
  static size_t TakeHeader(char* bytes, size_t size, size_t count, void* transfer);

  int id;
  CURL* handle = curl_easy_init();
  curl_slist* headers = nullptr;
  curl_mime* form = nullptr;
  size_t headerBytes = 0;
  WebAnswer answer;
};

}  // namespace Engine
