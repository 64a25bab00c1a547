#include "shell/overlay/headline_view.h"

#include <algorithm>

namespace velmorine {

void HeadlineView::SetHeadline(const std::string& headline, int index) {
    label->text = headline;
    if (index >= 0 && index < std::ssize(separatorSprites)) separator->artName = separatorSprites[index];
}

void HeadlineView::SetSubTitle(const std::vector<std::string>& args) {
    const bool hasTags = std::ranges::any_of(args, [](auto& tag) { return !tag.empty(); });
    separator->object().SetActive(hasTags);
    for (size_t i = 0; i < subTitle.size(); ++i) {
        const std::string tag = i < args.size() ? args[i] : "";
        subTitle[i]->text = tag;
        subTitle[i]->object().parent()->SetActive(!tag.empty());
    }
}

}
