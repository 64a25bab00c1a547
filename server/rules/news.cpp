#include "news.h"

#include "network/command/messages.h"
#include "ranking_event.h"
#include "records/asset/reference.h"
#include "title_jack.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>

// What the lobby tells in pictures: the news take turns there, and notices greet the player. Each has a picture for
// each of the three groups of languages, and may lead somewhere.
namespace velmorine::server {
namespace {

constexpr Sheet<ExtraResourceData> pictures{"extraresourcedata"};
constexpr Sheet<URLs> urls{"urls"};

struct Item {
    int16_t picture;  // the first of three
    const char* link;
    bool (*isOn)(const Content& content, int64_t now) = [](auto&, auto) { return true; };
};
constexpr Item news[] = {{1720, "qv://selectmusic"},
                         {1732, "qv://rankingevent", [](auto&, int64_t now) { return IsRankingEventOn(now); }},
                         {1735, "qv://titlejack", &IsTitleJackOn},
                         {1723, "qv://postbox"},
                         {1729, "qv://raffleevent"},
                         {1726, ""}};
constexpr Item notices[] = {{1710, "qv://selectmusic"}};

void ForEach(const Visit& visit, const auto& items, auto tell) {
    for (const Item& item : items) {
        if (!item.isOn(visit.content, visit.now)) continue;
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
        each.objectID = picture, each.index = int16_t(all.size());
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

std::string TellNews(const Content& content, Language language, const std::string& key, int64_t now) {
    using Json = nlohmann::json;
    const auto write = [&](const std::vector<std::string>& commands) {
        return CipherSimple::encrypt(key, Json(commands).dump()).value_or("");
    };
    const int group = language == Language::Korean ? 0 : language == Language::Japanese ? 1 : 2;
    Json told = Json::array();
    for (const Item& item : news) {
        if (!item.isOn(content, now)) continue;
        const ExtraResourceData* picture = content.Find(pictures, int16_t(item.picture + group));
        const URLs* file = picture ? content.Find(urls, std::stoll("0" + picture->url)) : nullptr;
        if (!file) continue;
        Json& each = told.emplace_back(Json{{"picture", file->url}});
        if (*item.link) each["commands"] = write({"wv://close", item.link});
    }
    return Json{{"news", told}, {"back", write({"wv://close"})}}.dump();
}

void AddNews(Rules& rules) {
    rules.On(PromotionCommand::getNewsData, ReadNews);
    rules.On(PromotionCommand::getNoticePopupData, ReadNotices);
}

}
