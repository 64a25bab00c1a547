#pragma once
#include "host/canvas/text.h"

namespace velmorine {

// A text in one line, without tags, that ends with ".." where it is wider than its place. What it was given is kept for
// a wider one.
class TextExt : public host::Text {
public:
    TextExt() { wrap = rich = false, ellipsis = true, dots = 2; }

    std::string text() {  // as it shows
        const host::TextLayout& shown = Lines();
        return shown.cut ? Text::text.substr(0, shown.glyphs.back().byte) + ".." : Text::text;
    }
    void SetText(std::string text) { Text::text = std::move(text); }
};

}
