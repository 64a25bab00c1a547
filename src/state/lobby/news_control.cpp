#include "state/lobby/news_control.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/cache_file.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "shell/time_control.h"
#include "state/lobby/language_group.h"

#include <algorithm>

namespace velmorine {

Term NewsItem::DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }

WWWFile::DownloadPath NewsItem::ImageUrlPath() const {
    using Paths = AssetPathControl;
    return Paths::ToImagePath(data.image, Paths::PATH_FOLDER_IMAGE_NEWS, std::to_string(data.objectID), "");
}

bool NewsItem::IsDonwload() const { return IsOnDevice(ImageUrlPath()); }

void NewsControl::Open() { isOpened_ = true; }
void NewsControl::Close() { isOpened_ = false; }

Answer<int> NewsControl::GetNewsData() {
    return Ask(PromotionCommand::getNewsData(), [](std::vector<News>& news) { SetData(news); });
}

void NewsControl::SetData(const std::vector<News>& news) {
    if (!isOpened_) return;
    newsItems_.clear();
    for (auto& item : news) newsItems_[item.objectID] = {item};
}

const std::vector<NewsItem>& NewsControl::GetList() {
    const DateTime now = TimeControl::CurrentTime();
    const Language language = ToContentLanguage(LocaleControl::LanguageBuiltInType());
    LastGetNewsList.clear();
    for (auto& [id, item] : newsItems_)
        if (ToContentLanguage(item.data.targetLanguage) == language && item.DisplayTerm().Contains(now))
            LastGetNewsList.push_back(item);
    std::ranges::sort(LastGetNewsList, {}, [](const NewsItem& item) { return item.data.index; });
    return LastGetNewsList;
}

}
