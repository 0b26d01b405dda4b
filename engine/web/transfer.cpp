/*
 * Turns one web request into a configured libcurl handle and gathers what comes back. The
 * constructor sets limits, callbacks and allowed protocols, then loads headers and content. While
 * the transfer runs, libcurl hands the arriving bytes to the two static callbacks, which find
 * their object through the pointer stored in the handle. Finish then adds status and error to the
 * collected body.
 */
#include "engine/web/transfer.h"

namespace Engine {

namespace {

// Bytes. No honest server needs more to say what follows.
constexpr size_t LongestHeaders = 64 << 10;

// Lets libcurl split the address, so the host is read the same way as for the request itself. The
// whole name must match; one that only begins with localhost doesn't count. An address that can't
// be parsed counts as foreign.
bool IsThisComputer(const std::string& address) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), &curl_url_cleanup);
  char* host = nullptr;
  if (curl_url_set(parts.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK ||
      curl_url_get(parts.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK)
    return false;
  const std::string name = host;
  curl_free(host);
  return name == "localhost" || name == "127.0.0.1" || name == "[::1]";
}

std::string ErrorFor(CURLcode result, int status) {
  // The library's own words for these tell nothing to a player.
  if (result == CURLE_WRITE_ERROR) return "The answer is too long";
  // Follows from the protocols allowed in GoOnlyWhereItIsSafe.
  if (result == CURLE_UNSUPPORTED_PROTOCOL) return "The address must begin with https://";
  if (result != CURLE_OK) return curl_easy_strerror(result);
  return status >= 200 && status < 300 ? "" : fmt::format("The server answered with status {}", status);
}

}  // namespace

Transfer::Transfer(int id, const WebRequest& request) : id(id) {
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
  curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
  curl_easy_setopt(handle, CURLOPT_USERAGENT, "Vantelo");
  // In milliseconds, so 10 becomes 10000. libcurl takes 0 as no limit, which is also what 0.0004
  // seconds would be cut down to.
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit * 1000));
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  // The end of the program waits for nobody's name server.
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &TakeBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &TakeHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
  GoOnlyWhereItIsSafe(request.address);
  Load(request);
}

Transfer::~Transfer() {
  // The handle goes first, because it refers to the form and the headers until then.
  curl_easy_cleanup(handle);
  curl_mime_free(form);
  curl_slist_free_all(headers);
}

// Certificates are checked by default, and redirections aren't followed.
void Transfer::GoOnlyWhereItIsSafe(const std::string& address) {
  const bool isNear = IsThisComputer(address);
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, isNear ? "http,https" : "https");
  if (!isNear) return;
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 0L);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 0L);
  curl_easy_setopt(handle, CURLOPT_PROXY, "");
}

void Transfer::Load(const WebRequest& request) {
  for (std::string header : request.headers) {
    // What follows a line break would be a header of its own.
    std::erase_if(header, [](char letter) { return letter == '\r' || letter == '\n'; });
    headers = curl_slist_append(headers, header.c_str());
  }
  if (!request.json.empty()) {
    headers = curl_slist_append(headers, "Content-Type: application/json");
    // The size must be set before the copy is made, or libcurl would measure the text up to its
    // first zero byte. The copy is needed because the request doesn't live as long as the
    // transfer.
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.json.size()));
    curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, request.json.data());
  }
  // libcurl keeps only the pointer to this list, so it is freed no earlier than in the destructor.
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
  if (request.form.empty()) return;
  form = curl_mime_init(handle);
  for (const FormPart& part : request.form) {
    curl_mimepart* added = curl_mime_addpart(form);
    curl_mime_name(added, part.name.c_str());
    curl_mime_data(added, part.content.data(), part.content.size());
    if (!part.type.empty()) curl_mime_type(added, part.type.c_str());
    if (!part.fileName.empty()) curl_mime_filename(added, part.fileName.c_str());
  }
  curl_easy_setopt(handle, CURLOPT_MIMEPOST, form);
}

// Moves the answer out, so it can be called only once. After a failure the body may hold the part
// that had arrived.
WebAnswer Transfer::Finish(CURLcode result) {
  long status = 0;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
  answer.status = static_cast<int>(status);
  answer.error = ErrorFor(result, answer.status);
  return std::move(answer);
}

// Taking less than was offered ends the transfer.
size_t Transfer::TakeBody(char* bytes, size_t size, size_t count, void* transfer) {
  std::string& body = static_cast<Transfer*>(transfer)->answer.body;
  // Exactly 131072 bytes still pass. A piece that would go beyond is dropped whole, and ErrorFor
  // reports the write error.
  if (body.size() + size * count > Web::LongestAnswer) return 0;
  body.append(bytes, size * count);
  return size * count;
}

// Only counts, over all header lines together; their text isn't kept.
size_t Transfer::TakeHeader(char*, size_t size, size_t count, void* transfer) {
  size_t& bytes = static_cast<Transfer*>(transfer)->headerBytes;
  bytes += size * count;
  return bytes > LongestHeaders ? 0 : size * count;
}

}  // namespace Engine
