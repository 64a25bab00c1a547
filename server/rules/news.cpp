#include "network/command/messages.h"
#include "records/asset/reference.h"
#include "rules.h"

// What the lobby tells: a picture for each of the three groups of languages, and where it leads.
namespace velmorine::server {
namespace {

constexpr Sheet<ExtraResourceData> pictures{"extraresourcedata"};

constexpr struct {
    int16_t picture;  // the first of three
    const char* link;
} items[] = {{1720, "qv://selectmusic"}, {1723, "qv://postbox"}, {1726, ""}};

std::vector<News> Read(Visit& visit) {
    std::vector<News> news;
    for (auto& item : items) {
        int16_t picture = item.picture;
        for (Language language : {Language::Korean, Language::Japanese, Language::English}) {
            News& each = news.emplace_back();
            each.objectID = picture, each.index = item.picture;
            each.targetLanguage = language, each.uri = item.link;
            each.image = visit.Row(pictures, picture++).url;
        }
    }
    return news;
}

}

void AddNews(Rules& rules) { rules.On(PromotionCommand::getNewsData, &Read); }

}
