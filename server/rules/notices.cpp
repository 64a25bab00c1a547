/*
 * Answers getNoticePopupData with a list of lobby notices, built from the constant tables below,
 * one notice for each pair of kind and language.
 */
#include "network/command/messages.h"
#include "records/asset/reference.h"
#include "rules.h"

#include <algorithm>

// The pictures that greet players in the lobby.
namespace velmorine::server {
namespace {

constexpr Sheet<ExtraResourceData> pictures{"extraresourcedata"};

struct Kind {
    int16_t picture;  // in Korean; the Japanese and English ones follow
    const char* link;
};
constexpr Kind kinds[] = {{1710, "qv://selectmusic"}};
constexpr Language languages[] = {Language::Korean, Language::Japanese, Language::English};

std::vector<Notice> All(Visit& visit) {
    std::vector<Notice> notices;
    for (const Kind& kind : kinds)
        for (const Language language : languages) {
            Notice& notice = notices.emplace_back();
            // Numbers start at 1, because the new notice is already counted in the size.
            notice.index = int16_t(notices.size()), notice.code = notice.index;
            notice.targetLanguage = language, notice.clickUrl = kind.link;
            // The position in `languages` is the offset from the Korean picture: 1710 for Korean,
            // 1711 for Japanese, 1712 for English. Reordering `languages` would pair languages
            // with the wrong pictures.
            const auto place = std::ranges::find(languages, language) - std::begin(languages);
            notice.imageUrl = visit.Row(pictures, int16_t(kind.picture + place)).url;
        }
    return notices;
}

}

void AddNotices(Rules& rules) { rules.On(PromotionCommand::getNoticePopupData, All); }

}
