/*
 * Carries web requests between the game's thread and one worker that runs libcurl. Send notes who
 * waits and queues the request; the worker starts it, collects the result and queues the answer,
 * which Deliver hands out in the routine phase. The mutex guards just the two queues and the
 * ending flag, so neither network nor callbacks run under it.
 */
#include "engine/web/web.h"

#include <csignal>

#include "engine/base/threads.h"
#include "engine/web/transfer.h"

namespace Engine {

namespace {

// A broken connection may raise a signal in the thread that writes to it, and would end the program.
void IgnoreSignals() {
  sigset_t all;
  sigfillset(&all);
  pthread_sigmask(SIG_BLOCK, &all, nullptr);
}

}  // namespace

Web& Web::Current() { return World::Current().Service<Web>(); }

Web::Web(World& world) {
  // Static, so that several worlds share one initialisation.
  static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
  (void)isReady;
  transfers = curl_multi_init();
  world.On(Phase::Routines, [this] { Deliver(); });
}

Web::~Web() {
  {
    const std::lock_guard lock(mutex);
    isEnding = true;
  }
  // Without this, join could wait for the poll to run out, up to 60 seconds. The worker must be
  // gone before its multi handle is cleaned up.
  curl_multi_wakeup(transfers);
  if (worker.joinable()) worker.join();
  curl_multi_cleanup(transfers);
}

void Web::Send(const Living* owner, WebRequest request, Done done) {
  doneById[++lastId] = {owner->Life(), std::move(done)};
  {
    const std::lock_guard lock(mutex);
    toSend.emplace_back(lastId, std::move(request));
  }
  curl_multi_wakeup(transfers);
}

void Web::Work() {
  IgnoreSignals();
  while (Begin()) {
    int count = 0;
    curl_multi_perform(transfers, &count);
    while (const CURLMsg* message = curl_multi_info_read(transfers, &count))
      End(message->easy_handle, message->data.result);
    // Ends early for a new request, and whenever something arrives.
    curl_multi_poll(transfers, nullptr, 0, 60'000, nullptr);
  }
  // Handles must leave the multi handle before clear destroys their transfers.
  for (const auto& [handle, transfer] : running) curl_multi_remove_handle(transfers, handle);
  running.clear();
}

// Sends what is waiting. False when the program ends.
bool Web::Begin() {
  std::vector<std::pair<int, WebRequest>> added;
  {
    const std::lock_guard lock(mutex);
    if (isEnding) return false;
    added.swap(toSend);
  }
  for (const auto& [id, request] : added) {
    auto transfer = std::make_unique<Transfer>(id, request);
    curl_multi_add_handle(transfers, transfer->Handle());
    // The key is safe to read here: std::move is only a cast, and the pointer is emptied by the
    // assignment itself.
    running[transfer->Handle()] = std::move(transfer);
  }
  return true;
}

void Web::End(void* handle, int result) {
  // Held until the end of the function, since its handle must be read and removed before the
  // destructor frees it.
  const std::unique_ptr<Transfer> transfer = std::move(running.extract(handle).mapped());
  WebAnswer answer = transfer->Finish(static_cast<CURLcode>(result));
  curl_multi_remove_handle(transfers, handle);
  const std::lock_guard lock(mutex);
  answers.emplace_back(transfer->Id(), std::move(answer));
}

void Web::Deliver() {
  if (!IsWaiting()) return;
  if (!worker.joinable()) FindsThread([this] { worker = std::thread([this] { Work(); }); });
  std::vector<std::pair<int, WebAnswer>> arrived;
  {
    const std::lock_guard lock(mutex);
    arrived.swap(answers);
  }
  for (const auto& [id, answer] : arrived) {
    // Taken out before the call, so the entry also goes when the owner is gone, and the callback
    // may send anew.
    const Waiting waiting = std::move(doneById.extract(id).mapped());
    if (*waiting.ownersLife) Attempt("Web", "An answer", [&] { waiting.done(answer); });
  }
}

std::string InAddress(std::string_view text) {
  constexpr std::string_view plain = "-_.~ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
  std::string written;
  // Works byte by byte, so a letter of two bytes in UTF-8 becomes two codes: C3 A9 is written
  // %C3%A9.
  for (const char letter : text) {
    if (letter == ' ')
      written += '+';
    else if (plain.find(letter) != plain.npos)
      written += letter;
    else
      written += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
  }
  return written;
}

}  // namespace Engine
