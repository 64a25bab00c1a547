#pragma once
#include "host/canvas/text.h"

namespace velmorine {

// A single line of plain text. If the text is too wide, it is truncated and ends with "..".
class TextExt : public host::Text {
public:
    TextExt() { wrap = rich = false, ellipsis = true, dots = 2; }

    std::string text() {  // returns the text as displayed, which may be truncated
        const host::TextLayout& layout = GetLayout();
        return layout.cut ? Text::text.substr(0, layout.glyphs.back().byte) + ".." : Text::text;
    }
    void SetText(std::string text) { Text::text = std::move(text); }
};

}
