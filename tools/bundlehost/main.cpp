#include <cstdio>
#include <cstdlib>
#include <map>

#include "tools/bundlehost/BundleHost.h"

// bundlehost FOLDER good|missing|cut-off|altered|silent|wordy BYTES-PER-SECOND
//
// Serves the folder to this machine, well or badly, until its input ends. It prints its address first.
int main(int count, char** arguments) {
  using Fault = BundleHost::Fault;
  const std::map<std::string, Fault> faults = {{"good", Fault::None},      {"missing", Fault::Missing},
                                               {"cut-off", Fault::CutOff}, {"altered", Fault::Altered},
                                               {"silent", Fault::Silent},  {"wordy", Fault::Wordy}};
  if (count != 4 || !faults.contains(arguments[2])) {
    std::fprintf(stderr,
                 "usage: bundlehost FOLDER good|missing|cut-off|altered|silent|wordy BYTES-PER-SECOND\n");
    return 2;
  }
  BundleHost host(arguments[1]);
  host.SetFault(faults.at(arguments[2]));
  host.SetBytesPerSecond(std::strtoul(arguments[3], nullptr, 10));
  std::printf("%s\n", host.GetUrl().c_str());
  std::fflush(stdout);
  while (std::getchar() != EOF) continue;
  return 0;
}
