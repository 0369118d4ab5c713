#pragma once
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <fstream>

template <class Work>
double Milliseconds(Work work) {
  const auto begin = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

// Returns the program's resident memory.
inline double Megabytes() {
  std::ifstream memory("/proc/self/statm");
  long all = 0, resident = 0;
  memory >> all >> resident;
  return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

// Prints a line of the report. Returns false when the budget is missed.
inline bool Report(const char* what, double taken, double budget, const char* unit = "ms") {
  const bool kept = taken <= budget;
  std::printf("%-62s %8.3f %-2s of %7.3f  %s\n", what, taken, unit, budget, kept ? "kept" : "MISSED");
  return kept;
}
