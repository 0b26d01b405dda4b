#include "tests/engine/base/no_threads.h"

#include <dlfcn.h>
#include <pthread.h>

#include <cerrno>

// What the program defines itself is called before the library's function.
extern "C" int pthread_create(pthread_t* thread, const pthread_attr_t* attributes, void* (*work)(void*), void* data) {
  static const auto create = reinterpret_cast<decltype(&pthread_create)>(dlsym(RTLD_NEXT, "pthread_create"));
  return Engine::NoThreads::areGone ? EAGAIN : create(thread, attributes, work, data);
}
