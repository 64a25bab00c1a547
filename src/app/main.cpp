#include "app/run.h"

#include <fmt/core.h>

int main(int count, char** words) {
    using namespace velmorine;
    const Options options = ReadOptions({words + 1, words + count});
    if (!options.fault.empty()) return fmt::print(stderr, "{}\n\n{}", options.fault, kHelp), 2;
    if (options.help) return fmt::print("{}", kHelp), 0;
    return Run(options);
}
