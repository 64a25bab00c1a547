#pragma once
#include "host/draw/text_layout.h"

namespace velmorine::host {

// A text without its tags, and how its parts look.
struct RichText {
    struct Run {
        size_t end;  // the first byte after it
        float size;
        bool bold, colored;
        Color32 color;
    };
    std::string text;
    std::vector<Run> runs;  // cover the whole text; at least one

    void Read(const std::string& source, const TextStyle& style);
};

}
