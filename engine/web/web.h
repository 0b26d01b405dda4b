#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/objects/world.h"

namespace Engine {

class Transfer;

// A part of a form; one with a file name arrives as a file.
struct FormPart {
  std::string name;
  std::string content;
  std::string type;
  std::string fileName;
};

// Posts what it carries; without a body or a form it only asks. Everything travels encrypted to servers that prove who
// they are, except to this computer itself.
struct WebRequest {
  std::string address{};
  std::string json{};
  // "Name: value"
  std::vector<std::string> headers{};
  std::vector<FormPart> form{};
  // Seconds until nobody waits any more.
  double timeLimit = 10;
};

struct WebAnswer {
  // 0 where no answer came.
  int status = 0;
  std::string body;
  // What went wrong, or nothing. Never names the address, which may be a secret.
  std::string error;
};

// Carries requests beside the game, so that no server can hold up a frame.
class Web {
 public:
  // Bytes. Whoever sends more is cut off.
  static constexpr size_t LongestAnswer = 1 << 17;

  using Done = std::function<void(const WebAnswer&)>;

  explicit Web(World& world);
  ~Web();
  Web(const Web&) = delete;
  static Web& Current();

  // Calls back once, between two frames, unless the owner is gone by then.
  void Send(const Living* owner, WebRequest request, Done done);
  bool IsWaiting() const { return !doneById.empty(); }

 private:
  struct Waiting {
    std::shared_ptr<const bool> ownersLife;
    Done done;
  };

  void Deliver();
  void Work();
  bool Begin();
  void End(void* handle, int result);

  // Only the game's own thread knows who waits.
  std::map<int, Waiting> doneById;
  int lastId = 0;

  // The way to the other thread and back.
  std::mutex mutex;
  std::vector<std::pair<int, WebRequest>> toSend;
  std::vector<std::pair<int, WebAnswer>> answers;
  bool isEnding = false;

  // Only the other thread knows what is on its way.
  void* transfers;
  std::map<void*, std::unique_ptr<Transfer>> running;
  // Begins with the first request.
  std::thread worker;
};

// A text as part of an address: "Ada & Bob" becomes "Ada+%26+Bob".
std::string InAddress(std::string_view text);

}  // namespace Engine
