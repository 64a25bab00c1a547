/*
 * Lays out a help page as SVG text. ComposeHelpPage chooses the page size and a ScreenFrame, which
 * converts screen units to page units, and passes the frame to the functions that draw highlights,
 * bubbles and badges. Later elements cover earlier ones, so the order of the calls matters:
 * screenshot, shade, border, marks, title. No text is measured with a real font; the boxes rely on
 * estimated widths.
 */
#include "foundation/text/split.h"
#include "pages.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

namespace velmorine::content {
namespace {

constexpr double screenWidth = 1136, screenHeight = 640;
// Indexed by language, in the order of helpLanguages.
constexpr const char* fonts[] = {"Noto Sans CJK KR", "Noto Sans CJK JP", "Noto Sans CJK KR"};

// Replaces just the two characters that would start markup in element content. Quotes stay as they
// are, so the result isn't suited to attribute values.
std::string EscapeXml(std::string_view text) {
    std::string escapedText;
    for (const char character : text)
        escapedText += character == '&' ? "&amp;" : character == '<' ? "&lt;" : std::string(1, character);
    return escapedText;
}

// Estimates the width of a line of bold text, relative to the font size.
double EstimateLineWidthInEm(std::string_view line) {
    // The first byte of a UTF-8 character decides its width: three or four bytes, as in Hangul or
    // kana, count as a full em, two bytes as 0.6. "Hi" gives 0.68 + 0.32 = 1.
    double width = 0;
    for (size_t i = 0; i < line.size(); ++i) {
        const unsigned char byte = line[i];
        if (byte >= 0xE0) width += 1;
        else if (byte >= 0xC0) width += 0.6;
        else if (byte >= 0x80) continue;  // UTF-8 continuation byte
        else if (std::string_view(" ijlI.,:;!'|()").find(byte) != std::string_view::npos) width += 0.32;
        else if (std::string_view("mwMW%@").find(byte) != std::string_view::npos) width += 0.92;
        else width += byte >= 'A' && byte <= 'Z' ? 0.68 : 0.59;
    }
    return width;
}

struct ScreenFrame {  // position and scale of the screenshot on the page
    double left, top, scale;
    double MapX(double x) const { return left + x * scale; }
    double MapY(double y) const { return top + y * scale; }
};

// Returns a rounded rectangle, drawn clockwise from the end of its top left corner. The radius is
// at most half the shorter side, so that the straight edges can't get negative lengths: an area 16
// wide and 40 high gets radius 8 and no horizontal edge.
std::string MakeHolePath(const HelpMark& mark, const ScreenFrame& frame) {
    const double x = frame.MapX(mark.left), y = frame.MapY(mark.top), width = mark.width * frame.scale,
                 height = mark.height * frame.scale, radius = std::min({10.0, width / 2, height / 2});
    return fmt::format(
        "M{0} {1}h{2}a{4} {4} 0 0 1 {4} {4}v{3}a{4} {4} 0 0 1 -{4} {4}h-{2}a{4} {4} 0 0 1 -{4} -{4}v-{3}a{4} "
        "{4} 0 0 1 {4} -{4}z",
        x + radius, y, width - 2 * radius, height - 2 * radius, radius);
}

// Highlights the marked areas and darkens the rest of the screenshot.
std::string DrawHighlights(const HelpPage& page, const ScreenFrame& frame, double pageWidth, double pageHeight,
                           double shadeOpacity) {
    std::string holePaths;
    for (auto& mark : page.marks) holePaths += MakeHolePath(mark, frame);
    if (holePaths.empty()) return "";
    // With the even-odd rule, a point inside the page and one hole is enclosed twice and stays
    // clear. Where two marks overlap it is enclosed three times, so the shade returns there.
    return fmt::format(R"(<path d="M0 0h{}v{}h-{}z{}" fill="#0B0A1C" fill-opacity="{}" fill-rule="evenodd"/>)",
                       pageWidth, pageHeight, pageWidth, holePaths, shadeOpacity) +
           fmt::format(R"(<path d="{}" fill="none" stroke="#FFD24A" stroke-width="3"/>)", holePaths);
}

// `y` is the baseline of the first line, and each further line is 1.35 font sizes lower. The lines
// are escaped here, but `textAttributes` is inserted as it is.
std::string DrawTextLines(const std::vector<std::string_view>& lines, int languageIndex, double x, double y,
                          double fontSize, const char* textAttributes) {
    std::string svg = fmt::format(R"(<g font-family="{}" font-weight="bold" font-size="{}" {}>)", fonts[languageIndex],
                                  fontSize, textAttributes);
    for (size_t i = 0; i < lines.size(); ++i)
        svg += fmt::format(R"(<text x="{}" y="{}">{}</text>)", x, y + i * fontSize * 1.35, EscapeXml(lines[i]));
    return svg + "</g>";
}

std::string DrawBubble(const HelpMark& mark, int languageIndex, const ScreenFrame& frame, double pageWidth,
                       double pageHeight) {
    // The factor 1.35 must match the line spacing in DrawTextLines, or the box won't fit its text.
    constexpr double fontSize = 22, lineHeight = fontSize * 1.35, margin = 12;
    const auto lines = Split(mark.text[languageIndex], "\n");
    double boxWidth = 0;
    for (auto& line : lines) boxWidth = std::max(boxWidth, EstimateLineWidthInEm(line) * fontSize);
    // A single line "Hi" needs 22 for the text and gets a box of 22 + 24 + 6 = 52.
    boxWidth += 2 * margin + 6;
    const double boxHeight = lines.size() * lineHeight + margin * 1.3;
    // Keeps the box 6 units inside the page. std::clamp requires the lower bound not to exceed the
    // upper one, so a box may be at most 588 wide on a page of 600: 25 full-width characters take
    // 580.
    const double x = std::clamp(frame.MapX(mark.textX), boxWidth / 2 + 6, pageWidth - boxWidth / 2 - 6);
    const double y = std::clamp(frame.MapY(mark.textY), boxHeight / 2 + 6, pageHeight - boxHeight / 2 - 6);
    // Connects the text to the nearest point of the area that it explains.
    const double targetX = std::clamp(x, frame.MapX(mark.left), frame.MapX(mark.left + mark.width));
    const double targetY = std::clamp(y, frame.MapY(mark.top), frame.MapY(mark.top + mark.height));
    std::string svg;
    // If the centre of the text lies within the area, the target is the centre itself and no line
    // is needed.
    if (std::hypot(targetX - x, targetY - y) > 1)
        svg = fmt::format(R"(<path d="M{} {}L{} {}" stroke="#FFD24A" stroke-width="4" stroke-linecap="round"/>)"
                          R"(<circle cx="{}" cy="{}" r="7" fill="#FFD24A"/>)",
                          x, y, targetX, targetY, targetX, targetY);
    // A shadow, 4 units lower than the box. Both come after the connecting line, which starts at
    // the centre of the box and must disappear beneath it.
    svg += fmt::format(R"(<rect x="{}" y="{}" width="{}" height="{}" rx="12" fill="#0B0A1C" fill-opacity=".4"/>)",
                       x - boxWidth / 2, y - boxHeight / 2 + 4, boxWidth, boxHeight);
    svg += fmt::format(R"(<rect x="{}" y="{}" width="{}" height="{}" rx="12" fill="#F7F5FF"/>)", x - boxWidth / 2,
                       y - boxHeight / 2, boxWidth, boxHeight);
    // Centres the block of lines vertically. The baseline has to be below the middle of the
    // letters, hence the 0.36: with two lines, the first baseline is at y - 14.85 + 7.92.
    return svg + DrawTextLines(lines, languageIndex, x, y - (lines.size() - 1) * lineHeight / 2 + fontSize * 0.36,
                               fontSize, R"(text-anchor="middle" fill="#241F45")");
}

// Centres the badge on the top left corner of the area, but keeps it 18 units from the page's
// edges, so that the circle and its outline aren't cut off.
std::string DrawBadge(const HelpMark& mark, int number, const ScreenFrame& frame, double pageWidth, double pageHeight) {
    constexpr double radius = 15;
    const double x = std::clamp(frame.MapX(mark.left), radius + 3, pageWidth - radius - 3);
    const double y = std::clamp(frame.MapY(mark.top), radius + 3, pageHeight - radius - 3);
    return fmt::format(R"(<circle cx="{}" cy="{}" r="{}" fill="#FF5FA2" stroke="#fff" stroke-width="2.5"/>)", x, y,
                       radius) +
           DrawTextLines({std::to_string(number)}, 0, x, y + 6.5, 18, R"(text-anchor="middle" fill="#fff")");
}

std::string DrawTitle(const std::string& title, int languageIndex, double pageWidth) {
    constexpr double fontSize = 24;
    const double boxWidth = EstimateLineWidthInEm(title) * fontSize + 72;
    // The raw string with the gradient's url needs the delimiter ~ because it contains )", which
    // would end a plain one.
    return fmt::format(
               R"(<linearGradient id="title"><stop stop-color="#FF5FA2"/><stop offset="1" stop-color="#A35BFF"/>)"
               R"~(</linearGradient><rect x="{}" y="4" width="{}" height="44" rx="22" fill="url(#title)"/>)~",
               (pageWidth - boxWidth) / 2, boxWidth) +
           DrawTextLines({title}, languageIndex, pageWidth / 2, 35, fontSize, R"(text-anchor="middle" fill="#fff")");
}

}

std::string ComposeHelpPage(const HelpPage& page, int languageIndex, const std::string& screenSvg) {
    // Pages that show the whole screen have margins for texts and a title.
    const double width = page.showsWholeScreen ? 1136 : 600, height = page.showsWholeScreen ? 548 : 300;
    // A whole screen becomes 908.8 x 512 and leaves margins of 113.6 at the sides, 28 above and 8
    // below. A part fills the page's width: 400 screen units are scaled by 1.5, which makes 200
    // units visible vertically.
    const double scale = page.showsWholeScreen ? 0.8 : width / page.width;
    const ScreenFrame frame = page.showsWholeScreen ? ScreenFrame{(width - screenWidth * scale) / 2, 28, scale}
                                                    : ScreenFrame{-page.left * scale, -page.top * scale, scale};
    const double cornerRadius = page.showsWholeScreen ? 16 : 14;
    const double x = page.showsWholeScreen ? frame.left : 0, y = page.showsWholeScreen ? frame.top : 0;
    const double frameWidth = page.showsWholeScreen ? screenWidth * scale : width,
                 frameHeight = page.showsWholeScreen ? screenHeight * scale : height;
    // Only the screenshot is inside the transformed group, since the other functions map
    // coordinates themselves. The clipping group stays open so that the shade gets the same round
    // corners; the next statement closes it.
    std::string svg = fmt::format(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}"><rect width="100%" height="100%" fill="{}"/>)"
        R"~(<clipPath id="frame"><rect x="{}" y="{}" width="{}" height="{}" rx="{}"/></clipPath><g clip-path="url(#frame)">)~"
        R"~(<g transform="translate({} {}) scale({})">{}</g>)~",
        width, height, page.showsWholeScreen ? "#14122B" : "#F7F5FF", x, y, frameWidth, frameHeight, cornerRadius,
        frame.left, frame.top, scale, screenSvg);
    svg += DrawHighlights(page, frame, width, height, page.showsWholeScreen ? 0.5 : 0.35) + "</g>";
    if (page.showsWholeScreen)
        svg += fmt::format(
            R"(<rect x="{}" y="{}" width="{}" height="{}" rx="{}" fill="none" stroke="#B9B2DC" stroke-opacity=".6" stroke-width="2"/>)",
            x, y, frameWidth, frameHeight, cornerRadius);
    // Bubbles and badges are outside the clipping group and may extend into the margins. Only
    // marks without text advance the number. Checking the first language is enough because
    // ReadHelpText fills all three or throws.
    for (int number = 0; auto& mark : page.marks)
        if (!mark.text[0].empty()) svg += DrawBubble(mark, languageIndex, frame, width, height);
        else if (page.marks.size() > 1) svg += DrawBadge(mark, ++number, frame, width, height);
    if (!page.title[0].empty()) svg += DrawTitle(page.title[languageIndex], languageIndex, width);
    return svg + "</svg>";
}

}
