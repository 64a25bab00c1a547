/*
 * Splits text with tags such as "<b>" into plain text and runs of equal style. Parse walks through
 * the source with a stack of open tags and asks ApplyTag for the style that an opening tag leads
 * to. Whatever isn't a valid tag stays in the text.
 */
#include "host/draw/rich_text.h"

#include <charconv>
#include <optional>

namespace velmorine::host {

// Returns the text style after an opening tag such as "<b>". Returns std::nullopt if the tag is invalid, so that it is
// shown as text.
static std::optional<RichText::Run> ApplyTag(std::string_view tag, RichText::Run run) {
    if (tag == "b") return run.bold = true, run;
    if (tag.starts_with("size=")) {
        auto [end, error] = std::from_chars(tag.data() + 5, tag.data() + tag.size(), run.size);
        // The number must reach the end of the tag, so "size=12px" is refused.
        if (error == std::errc() && end == tag.data() + tag.size() && run.size > 0 && run.size < 1000) return run;
    }
    if (Color color; tag.starts_with("color=") && color.Parse(tag.substr(6))) {
        auto toByte = [](float channel) { return uint8_t(channel * 255 + 0.5f); };
        run.color = {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a)}, run.hasOwnColor = true;
        return run;
    }
    return {};
}

void RichText::Parse(const std::string& source, const TextStyle& style) {
    text.clear(), runs.clear();
    Run currentRun{0, style.size, style.bold, false, {}};
    std::vector<std::pair<std::string, Run>> openTags;  // for each open tag, the closing tag and the style to return to
    auto startRun = [&](Run nextRun) {
        currentRun.end = text.size();
        // Skips empty parts, such as those between two adjacent tags.
        if (currentRun.end > (runs.empty() ? 0 : runs.back().end)) runs.push_back(currentRun);
        currentRun = nextRun;
    };
    for (size_t i = 0; i < source.size(); ++i) {
        const size_t tagEnd = style.rich && source[i] == '<' ? source.find('>', i) : source.npos;
        const std::string_view tag =
            tagEnd != source.npos ? std::string_view(source).substr(i + 1, tagEnd - i - 1) : "";
        // Only the innermost tag can be closed, so in "<b><size=20>x</b>" the "</b>" stays as
        // text.
        if (!openTags.empty() && tag == openTags.back().first) {
            startRun(openTags.back().second), openTags.pop_back(), i = tagEnd;
        } else if (auto nextRun = ApplyTag(tag, currentRun)) {
            // The current style must be saved before startRun replaces it. A tag "size=20" is
            // closed by "/size".
            openTags.push_back({"/" + std::string(tag.substr(0, tag.find('='))), currentRun});
            startRun(*nextRun), i = tagEnd;
        } else {
            // Adds a single character, so in "a < b <b>" the second '<' is still examined as the
            // start of a tag.
            text += source[i];
        }
    }
    startRun(currentRun);
    // Even empty text gets one run, with end 0, that carries the style.
    if (runs.empty()) runs.push_back(currentRun);
}

}
