#pragma once
#include "builder.h"

namespace velmorine::content {

// An SVG file that may include others. In a name such as "hub maren street", the words after "hub" replace "{}", "{2}",
// "{3}" … in hub.svg. Comments insert further parts:
//   <!-- part: brow/{} -->                     another drawing, in the same coordinates
//   <!-- draw: store/item 24 152 92 {} -->     another drawing, in a frame with this left, top and width
//   <!-- limb: skin 13 11 8 0 0 5 9 2 20 -->   an arm or a leg (limb.h)
// Missing words are inherited from the drawing that contains the comment.
struct Drawing {
    std::string svg;
    std::vector<std::string> inputs;  // source files, relative to the checkout
};

// Composes the drawing `name` from content/group, content/pictures or assets/art. Throws if a drawing is missing.
Drawing ComposeDrawing(const BuildContext& context, const std::string& name);
Drawing ComposeDrawingFromFile(const BuildContext& context, const std::string& path);

// Renders an SVG as a PNG. `options` are arguments for rsvg-convert.
std::string RenderPng(const std::string& svg, const std::vector<std::string>& options);

}
