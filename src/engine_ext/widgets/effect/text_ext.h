#pragma once
#include "host/canvas/text.h"

namespace velmorine {

// Plain text without automatic line breaks. If it doesn't fit, it is truncated and ends with "..".
class TextExt : public host::Text {
public:
    TextExt() { wrap = rich = false, ellipsis = true, dots = 2; }

    std::string text() {  // returns the text as displayed, which may be truncated
        const host::TextLayout& layout = GetLayout();
        return layout.isTruncated ? Text::text.substr(0, layout.glyphs.back().textOffset) + ".." : Text::text;
    }
    void SetText(std::string text) { Text::text = std::move(text); }
};

}
