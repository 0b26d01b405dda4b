/*
 * Holds one of the system's file descriptors for as long as the object lives. The constructor
 * doesn't throw when opening fails but keeps the error, which Read() then answers as its own.
 * Reading and writing go on in a loop, because the system may take or give only a part at a time
 * and a signal may interrupt it.
 */
#include "engine/storage/open_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <thread>

namespace Engine {

using namespace std::chrono_literals;

namespace {

std::error_code LastError() { return {errno, std::generic_category()}; }

}  // namespace

OpenFile::OpenFile(const std::filesystem::path& file, int mode, int rights)
    : number(open(file.c_str(), mode | O_CLOEXEC, rights)), fault(number < 0 ? LastError() : std::error_code()) {}

OpenFile::~OpenFile() {
  if (number >= 0) close(number);
}

std::error_code OpenFile::Read(std::string& text) const {
  std::array<char, 1 << 14> part;
  while (!fault) {
    const ssize_t size = read(number, part.data(), part.size());
    if (size == 0) return {};
    if (size > 0)
      text.append(part.data(), size);
    else if (errno != EINTR)
      return LastError();
  }
  return fault;
}

bool OpenFile::Write(std::string_view text) const {
  while (!text.empty()) {
    const ssize_t written = write(number, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    text.remove_prefix(written);
  }
  return true;
}

bool OpenFile::Flush() const { return fsync(number) == 0; }

bool OpenFile::Lock(std::chrono::milliseconds patience) const {
  const auto end = std::chrono::steady_clock::now() + patience;
  // Asked without blocking, since flock() has no time limit of its own. Even a patience of zero
  // gets one try.
  while (flock(number, LOCK_EX | LOCK_NB) != 0) {
    // Some disks know no locks.
    if (errno != EWOULDBLOCK && errno != EINTR) return true;
    if (std::chrono::steady_clock::now() >= end) return false;
    std::this_thread::sleep_for(1ms);
  }
  return true;
}

}  // namespace Engine
