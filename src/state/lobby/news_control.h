#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "records/entity/messages.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// One of the pictures that take turns in the lobby. It may lead somewhere.
struct NewsItem {
    News data;
    std::string Uri() const { return data.uri.empty() ? "qv://" : data.uri; }  // which leads nowhere
    Term DisplayTerm() const;
    WWWFile::DownloadPath ImageUrlPath() const;
    bool IsDonwload() const;  // that is on the device
};

// What the server has to tell at this time, in three groups of languages: Korean, Japanese, and one for all others.
class NewsControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened() { return isOpened_; }

    static Answer<int> GetNewsData();  // from the server; what it refuses leaves the news as they were
    static void SetData(const std::vector<News>& news);

    // Those that run now, for the player's language. Who shows them finds what was touched in LastGetNewsList.
    static const std::vector<NewsItem>& GetList();
    static inline std::vector<NewsItem> LastGetNewsList;

private:
    static inline bool isOpened_ = false;
    static inline std::map<int64_t, NewsItem> map_;  // of two with the same number, the last one counts
};

}
