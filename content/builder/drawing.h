#pragma once
#include "builder.h"

namespace velmorine::content {

// A drawing (SVG) put together from others. Its name may be followed by words, "card/small maren concert", which stand
// where it has "{}", "{2}", "{3}" … Inside a drawing
//   <!-- part: face {} -->               puts another one on the same sheet
//   <!-- draw: face 10 20 280 {} -->     puts it into a frame of its own: left, top and width
//   <!-- limb: skin 13 11 8 0 0 5 9 2 20 -->   an arm or a leg (limb.h)
// Words that these do not tell are those of the drawing around them.
struct Drawing {
    std::string text;
    std::vector<std::string> inputs;  // files of the checkout
};

// Looks in content/group, content/pictures and assets/art. Throws what is missing.
Drawing Compose(const Plan& plan, const std::string& name);
Drawing ComposeFile(const Plan& plan, const std::string& file);

// As PNG. `options` are those of rsvg-convert.
std::string Draw(const std::string& text, const std::string& options);

}
