#pragma once
#include "host/canvas/text.h"

namespace velmorine {

// A single line of plain text. Text that is too wide is truncated and ends with "..". The full text is kept in case the
// object becomes wider.
class TextExt : public host::Text {
public:
    TextExt() { wrap = rich = false, ellipsis = true, dots = 2; }

    std::string text() {  // the text as displayed
        const host::TextLayout& layout = Lines();
        return layout.cut ? Text::text.substr(0, layout.glyphs.back().byte) + ".." : Text::text;
    }
    void SetText(std::string text) { Text::text = std::move(text); }
};

}
