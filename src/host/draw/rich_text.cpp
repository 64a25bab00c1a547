#include "host/draw/rich_text.h"

#include <charconv>
#include <optional>

namespace velmorine::host {

// The style after an opening tag. If the tag is unknown, returns std::nullopt, and it counts as normal text.
static std::optional<RichText::Run> Opened(std::string_view tag, RichText::Run run) {
    if (tag == "b") return run.bold = true, run;
    if (tag.starts_with("size=")) {
        auto [end, error] = std::from_chars(tag.data() + 5, tag.data() + tag.size(), run.size);
        if (error == std::errc() && end == tag.data() + tag.size() && run.size > 0 && run.size < 1000) return run;
    }
    if (Color color; tag.starts_with("color=") && color.Parse(tag.substr(6))) {
        auto byte = [](float part) { return uint8_t(part * 255 + 0.5f); };
        run.color = {byte(color.r), byte(color.g), byte(color.b), byte(color.a)}, run.colored = true;
        return run;
    }
    return {};
}

void RichText::Read(const std::string& source, const TextStyle& style) {
    text.clear(), runs.clear();
    Run now{0, style.size, style.bold, false, {}};
    std::vector<std::pair<std::string, Run>> open;  // closing tags, each with the style to restore
    auto change = [&](Run next) {
        now.end = text.size();
        if (now.end > (runs.empty() ? 0 : runs.back().end)) runs.push_back(now);
        now = next;
    };
    for (size_t at = 0; at < source.size(); ++at) {
        const size_t end = style.rich && source[at] == '<' ? source.find('>', at) : source.npos;
        const std::string_view tag = end != source.npos ? std::string_view(source).substr(at + 1, end - at - 1) : "";
        if (!open.empty() && tag == open.back().first) {
            change(open.back().second), open.pop_back(), at = end;
        } else if (auto next = Opened(tag, now)) {
            open.push_back({"/" + std::string(tag.substr(0, tag.find('='))), now});
            change(*next), at = end;
        } else {
            text += source[at];
        }
    }
    change(now);
    if (runs.empty()) runs.push_back(now);
}

}
