#pragma once
#include "host/draw/text_layout.h"

namespace velmorine::host {

// Text with its tags removed, and the style of each part.
struct RichText {
    struct Run {
        size_t end;  // the first byte after the run
        float size;
        bool bold, colored;
        Color32 color;
    };
    std::string text;
    std::vector<Run> runs;  // cover the whole text; never empty

    void Parse(const std::string& source, const TextStyle& style);
};

}
