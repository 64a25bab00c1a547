#include "state/profile/name_card.h"

#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/time/time_extension.h"
#include "masterdata/preload_control.h"
#include "state/music/songs.h"

#include <nlohmann/json.hpp>

namespace velmorine {
namespace {

struct Entry {
    StatisticsType type{};
    int32_t count = 0;
    int64_t updatedAt = 0;
    static void VisitFields(auto& visit) {
        visit("type", &Entry::type), visit("count", &Entry::count), visit("updatedAt", &Entry::updatedAt);
    }
};

}

std::vector<NameCardStatistics> NameCardStatistics::CreateList(const wire::Json& list) {
    std::vector<NameCardStatistics> highlights;
    if (!list || !list->is_array()) return highlights;
    for (auto& element : *list) {
        Entry entry;
        std::string errors;
        ReadJson(ValueOf(entry), element, errors);
        NameCardStatistics& highlight = highlights.emplace_back(entry.type, entry.count);
        highlight.UpdatedTime =
            TimeExtension::MsToDateTime(std::clamp(entry.updatedAt, TimeExtension::MinMs, TimeExtension::MaxMs));
        const auto target = element.is_object() ? element.find("target") : element.end();
        if (target == element.end() || target->is_null()) continue;
        if (entry.type >= StatisticsType::BestScore && entry.type <= StatisticsType::HighestComboCount) {
            ReadJson(ValueOf(highlight.music), *target, errors);
        } else if (entry.type == StatisticsType::HighestCardLevel) {
            CardEntity card;
            ReadJson(ValueOf(card), *target, errors);
            highlight.Card = std::make_shared<velmorine::Card>(card);
        }
        if (!errors.empty()) Log("name card: {}", errors);
    }
    return highlights;
}

WWWFile::DownloadPath NameCardStatistics::AlbumPath() const {
    const Song* song = MusicDataWrapper::GetData(music);
    return song && song->Album() ? song->Album()->ImageLargePath() : WWWFile::DownloadPath();
}

void NameCardStatistics::Preload(const std::string& key) const {
    if (const auto path = AlbumPath()) PreloadControl::AddDownloadPath(key, path);
}

}
