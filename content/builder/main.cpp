// Builds the game's assets from their sources: content_builder CHECKOUT ASSETS
#include "builder.h"

#include <malloc.h>

#include <cstdio>

int main(int argumentCount, char** arguments) {
    if (argumentCount != 3) return std::fputs("usage: content_builder CHECKOUT ASSETS\n", stderr), 2;
    mallopt(M_MMAP_THRESHOLD, 1 << 20);  // so that freed sound buffers are returned to the system
    const auto errors = velmorine::content::Build(arguments[1], arguments[2]);
    for (auto& error : errors) std::fprintf(stderr, "content: %s\n", error.c_str());
    return errors.empty() ? 0 : 1;
}
