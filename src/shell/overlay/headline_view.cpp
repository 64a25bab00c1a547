/*
 * Fills in a title, its separator image and a fixed row of tag texts, hiding the separator and the
 * frames that aren't needed.
 */
#include "shell/overlay/headline_view.h"

#include <algorithm>

namespace velmorine {

void HeadlineView::SetHeadline(const std::string& headline, int separatorIndex) {
    label->text = headline;
    // An index out of range keeps the previous image.
    if (separatorIndex >= 0 && separatorIndex < std::ssize(separatorSprites))
        separator->artName = separatorSprites[separatorIndex];
}

void HeadlineView::SetSubTitle(const std::vector<std::string>& tags) {
    const bool hasTags = std::ranges::any_of(tags, [](auto& tag) { return !tag.empty(); });
    separator->object().SetActive(hasTags);
    // Loops over the texts, not the tags: with three texts and one tag, the last two frames are
    // hidden. Surplus tags are ignored.
    for (size_t i = 0; i < subTitle.size(); ++i) {
        const std::string tag = i < tags.size() ? tags[i] : "";
        subTitle[i]->text = tag;
        subTitle[i]->object().parent()->SetActive(!tag.empty());
    }
}

}
