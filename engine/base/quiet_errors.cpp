/*
 * Points descriptor 2 at /dev/null and keeps a duplicate of the old one to put back afterwards.
 */
#include "engine/base/quiet_errors.h"

#include <fcntl.h>
#include <unistd.h>

namespace Engine {

QuietErrors::QuietErrors() : output(dup(STDERR_FILENO)) {
  const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
  dup2(nowhere, STDERR_FILENO);
  close(nowhere);
}

QuietErrors::~QuietErrors() {
  dup2(output, STDERR_FILENO);
  close(output);
}

}  // namespace Engine
