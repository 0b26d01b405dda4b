#pragma once

// Its includes define what others use as names.
#include <httplib.h>

#include <string>
#include <thread>

namespace Engine {

// A server of this computer's own, on a port that is free, for as long as it lives.
class StandIn {
 public:
  httplib::Server server;

  StandIn() {
    // Nobody waits for it when the test is over.
    server.set_keep_alive_max_count(1);
    server.set_read_timeout(1);
    server.set_write_timeout(1);
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~StandIn() {
    server.stop();
    thread.join();
  }

  std::string Address(const std::string& path = "") const { return "http://127.0.0.1:" + std::to_string(port) + path; }

 private:
  int port = 0;
  std::thread thread;
};

}  // namespace Engine
