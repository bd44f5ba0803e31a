/*
 * Prints the table of figures, filtered by the first argument, unless that starts with a dash:
 * then Google Benchmark runs its registered benchmarks.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/figures/Figures.h"

int main(int argumentCount, char** arguments) {
  const std::string_view first = argumentCount > 1 ? arguments[1] : "";
  if (!first.starts_with("-")) return Figures::PrintTable(first) ? 0 : 1;
  benchmark::Initialize(&argumentCount, arguments);
  if (benchmark::ReportUnrecognizedArguments(argumentCount, arguments)) return 2;
  benchmark::RunSpecifiedBenchmarks();
  return 0;
}
