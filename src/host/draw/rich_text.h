#pragma once
#include "host/draw/text_layout.h"

namespace velmorine::host {

// Text with its tags removed, and the style of each part.
struct RichText {
    struct Run {
        size_t end;  // position after the last character of this part, in bytes
        float size;
        bool bold, hasOwnColor;
        Color32 color;
    };
    std::string text;
    std::vector<Run> runs;  // parts of the text, each with its style; together they cover the whole text

    void Parse(const std::string& source, const TextStyle& style);
};

}
