#include "network/command/messages.h"
#include "records/asset/reference.h"
#include "rules.h"

// What the lobby tells in pictures: the news take turns there, and notices greet the player. Each has a picture for
// each of the three groups of languages, and may lead somewhere.
namespace velmorine::server {
namespace {

constexpr Sheet<ExtraResourceData> pictures{"extraresourcedata"};

struct Item {
    int16_t picture;  // the first of three
    const char* link;
};
constexpr Item news[] = {{1720, "qv://selectmusic"}, {1723, "qv://postbox"}, {1729, "qv://raffleevent"}, {1726, ""}};
constexpr Item notices[] = {{1710, "qv://selectmusic"}};

void ForEach(const Visit& visit, const auto& items, auto tell) {
    for (const Item& item : items) {
        int16_t picture = item.picture;
        for (const Language language : {Language::Korean, Language::Japanese, Language::English}) {
            tell(item, language, picture, visit.Row(pictures, picture).url);
            ++picture;
        }
    }
}

std::vector<News> ReadNews(Visit& visit) {
    std::vector<News> all;
    ForEach(visit, news, [&](const Item& item, Language language, int16_t picture, const std::string& url) {
        News& each = all.emplace_back();
        each.objectID = picture, each.index = item.picture;
        each.targetLanguage = language, each.uri = item.link, each.image = url;
    });
    return all;
}

std::vector<Notice> ReadNotices(Visit& visit) {
    std::vector<Notice> all;
    ForEach(visit, notices, [&](const Item& item, Language language, int16_t, const std::string& url) {
        Notice& each = all.emplace_back();
        each.index = each.code = int16_t(all.size());
        each.targetLanguage = language, each.clickUrl = item.link, each.imageUrl = url;
    });
    return all;
}

}

void AddNews(Rules& rules) {
    rules.On(PromotionCommand::getNewsData, ReadNews);
    rules.On(PromotionCommand::getNoticePopupData, ReadNotices);
}

}
