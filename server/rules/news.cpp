/*
 * Provides the lobby's news and notices from two fixed lists, leaving out items that aren't active
 * at the time of the request. The game receives each item once per language, while WriteNewsJson()
 * writes the news page in a single language. MarkNewsAsRead() saves which items were active, and
 * CountUnreadNews() later compares the active ones with them. Notices also need an end time that
 * hasn't passed yet.
 */
#include "news.h"

#include "../secrets.h"
#include "network/command/messages.h"
#include "ranking_event.h"
#include "records/asset/reference.h"
#include "sheets.h"
#include "title_jack.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// News and notices in the lobby. Each item has an image in three languages, and may have a link.
namespace velmorine::server {
namespace {

// An item takes up three picture codes: 1720 stands for 1720 in Korean, 1721 in Japanese and 1722
// in English. Codes of different items therefore have to be at least 3 apart. The link may be
// empty but not null, because WriteNewsJson() reads its first character.
struct NewsItem {
    int16_t pictureCode;  // code of the Korean image; the Japanese and English ones follow
    const char* link;
    bool (*isActive)(const Content& content, int64_t now) = [](auto&, auto) { return true; };
};
constexpr NewsItem news[] = {{1720, "qv://selectmusic"},
                             {1732, "qv://rankingevent", [](auto&, int64_t now) { return IsRankingEventRunning(now); }},
                             {1735, "qv://titlejack", &IsTitleJackRunning},
                             {1723, "qv://mission"},
                             {1729, "qv://raffleevent"},
                             {1726, "qv://cardbook"}};
constexpr NewsItem notices[] = {{1710, "qv://selectmusic"}};
constexpr Shelf<int64_t> noticesEndTime{"notices"};  // when the notices stop appearing

// The news items that were current when the player last opened the news page. Other current items count as unread.
struct SeenNews {
    std::vector<int16_t> pictureCodes;
    static void VisitFields(auto& visit) { visit("pictures", &SeenNews::pictureCodes); }
};
constexpr Shelf<SeenNews> seenNews{"webnotices"};

// Calls the action three times for each active item. The order of the languages has to match the
// order of the picture codes, since the code simply goes up by one each time.
void ForEachActiveItem(const RequestContext& context, const auto& items, auto action) {
    for (const NewsItem& item : items) {
        if (!item.isActive(context.content, context.now)) continue;
        int16_t pictureCode = item.pictureCode;
        for (const Language language : {Language::Korean, Language::Japanese, Language::English}) {
            action(item, language, pictureCode, context.RequireRow(pictureSheet, pictureCode).url);
            ++pictureCode;
        }
    }
}

std::vector<News> ListNews(RequestContext& context) {
    std::vector<News> newsList;
    ForEachActiveItem(context, news,
                      [&](const NewsItem& item, Language language, int16_t pictureCode, const std::string& url) {
                          News& entry = newsList.emplace_back();
                          // The list already contains the new entry, so numbering starts at 1. It
                          // counts languages too: the second active item gets 4, 5 and 6.
                          entry.objectID = pictureCode, entry.index = int16_t(newsList.size());
                          entry.targetLanguage = language, entry.uri = item.link, entry.image = url;
                      });
    return newsList;
}

std::vector<Notice> ListNotices(RequestContext& context) {
    std::vector<Notice> noticeList;
    // Without a saved end time this is 0, which is long past, so no notices appear.
    const int64_t endTime = context.Get(noticesEndTime).value_or(0);
    if (endTime < context.now) return noticeList;  // see EnableLobbyNotices()
    ForEachActiveItem(context, notices, [&](const NewsItem& item, Language language, int16_t, const std::string& url) {
        Notice& entry = noticeList.emplace_back();
        entry.index = entry.code = int16_t(noticeList.size());
        entry.targetLanguage = language, entry.clickUrl = item.link, entry.imageUrl = url, entry.timeEndAt = endTime;
    });
    return noticeList;
}

int32_t CountUnreadNews(RequestContext& context) {
    const SeenNews seenItems = context.Get(seenNews).value_or(SeenNews());
    // Counts items, not their translations, so only the Korean codes are compared. A player who
    // never opened the news page has all active items unread.
    return int32_t(std::ranges::count_if(news, [&](const NewsItem& item) {
        return item.isActive(context.content, context.now) &&
               !std::ranges::count(seenItems.pictureCodes, item.pictureCode);
    }));
}

}

void EnableLobbyNotices(RequestContext& context) {
    // Notices disappear after 3 minutes, so that players don't see them every time they return to the lobby.
    context.Put(noticesEndTime, 0, context.now + hour / 20);
}

// Runs without a RequestContext, so it has to identify the player itself and save in a transaction
// of its own.
void MarkNewsAsRead(const Content& content, Store& store, const std::string& encryptionKey,
                    const std::string& encryptedLogin, int64_t now) {
    const auto text = CipherSimple::decryptForBase64(encryptionKey, encryptedLogin);
    // A JSON array with the account id and the access token.
    const auto loginData = nlohmann::json::parse(text.value_or(""), nullptr, false);
    // With exceptions turned off, text that isn't JSON gives a discarded value. That is no array,
    // so it ends here quietly like any other malformed login.
    if (!loginData.is_array() || loginData.size() != 2 || !loginData[1].is_string()) return;
    // Accounts hold the hash of their token, so the token is hashed before the search. The account
    // is found by it alone; the id in the array isn't read.
    const std::string token = HashSecret(loginData[1].get<std::string>());
    const auto account = store.FindByToken(token);
    if (!account || account->token != token) return;
    // The new list replaces the old one. An item that isn't active now is missing from it, and
    // counts as unread once it becomes active, even if the player saw it in the past.
    SeenNews seenItems;
    for (const NewsItem& item : news)
        if (item.isActive(content, now)) seenItems.pictureCodes.push_back(item.pictureCode);
    try {
        store.Begin(), store.Put(account->id, seenNews, 0, seenItems), store.Commit();
    } catch (const std::exception&) { store.Rollback(); }  // the page still works, but the news stays unread
}

std::string WriteNewsJson(const Content& content, Language language, const std::string& encryptionKey, int64_t now) {
    using Json = nlohmann::json;
    const auto encryptCommands = [&](const std::vector<std::string>& commands) {
        return CipherSimple::encrypt(encryptionKey, Json(commands).dump()).value_or("");
    };
    // Added to the Korean picture code. Languages other than Korean and Japanese get the English
    // image, such as 1734 for item 1732.
    const int languageIndex = language == Language::Korean ? 0 : language == Language::Japanese ? 1 : 2;
    Json entries = Json::array();
    for (const NewsItem& item : news) {
        if (!item.isActive(content, now)) continue;
        const ExtraResourceData* pictureRow = content.Find(pictureSheet, int16_t(item.pictureCode + languageIndex));
        // The picture row holds the key of a row in the URL table, as text. The added zero doesn't
        // change a number, as 057 is still read as 57, but it turns empty text into 0, where
        // std::stoll would throw.
        const URLs* urlRow = pictureRow ? content.Find(urlSheet, std::stoll("0" + pictureRow->url)) : nullptr;
        // An item without a picture or URL is left out, and the rest of the page still appears.
        // ForEachActiveItem() requires the picture row instead.
        if (!urlRow) continue;
        Json& entry = entries.emplace_back(Json{{"picture", urlRow->url}});
        // An item with an empty link gets no commands at all.
        if (*item.link) entry["commands"] = encryptCommands({"wv://close", item.link});
    }
    return Json{{"news", entries}, {"back", encryptCommands({"wv://close"})}}.dump();
}

void AddNewsRules(Rules& rules) {
    rules.AddHandler(PromotionCommand::getNewsData, ListNews);
    rules.AddHandler(PromotionCommand::getNoticePopupData, ListNotices);
    // Keeps the notices visible in the demo for about ten years instead of 3 minutes.
    rules.AddDemoSetup([](RequestContext& context) { context.Put(noticesEndTime, 0, context.now + 3650 * day); });
    rules.AddHandler(PostBoxCommand::getUnreadWebNoticeMessage, CountUnreadNews);
}

}
