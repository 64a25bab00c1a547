#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "records/entity/messages.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// An image in the lobby's news carousel, with an optional link.
struct NewsItem {
    News data;
    std::string Uri() const { return data.uri.empty() ? "qv://" : data.uri; }  // "qv://" is a link without a target
    Term DisplayTerm() const;
    WWWFile::DownloadPath ImageUrlPath() const;
    bool IsDonwload() const;  // whether the image is on the device
};

// News in Korean, Japanese and English. Players with any other language see the English news.
class NewsControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened() { return isOpened_; }

    static Answer<int> GetNewsData();  // loads the news; on failure, the old news is kept
    static void SetData(const std::vector<News>& news);

    // Returns the current news for the player's language. Also stores the list in LastGetNewsList, where the lobby
    // looks up the item that was clicked.
    static const std::vector<NewsItem>& GetList();
    static inline std::vector<NewsItem> LastGetNewsList;

private:
    static inline bool isOpened_ = false;
    static inline std::map<int64_t, NewsItem> newsItems_;  // keyed by id; if an id occurs twice, the last item is kept
};

}
