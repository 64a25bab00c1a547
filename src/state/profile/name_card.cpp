/*
 * Converts a JSON list of statistics into NameCardStatistics and finds the album cover that
 * belongs to one. The plain fields of an entry are read first, because its type decides whether
 * "target" is then read as a song or as a card.
 */
#include "state/profile/name_card.h"

#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/time/time_extension.h"
#include "masterdata/preload_control.h"
#include "state/music/songs.h"

#include <nlohmann/json.hpp>

namespace velmorine {
namespace {

// The "target" field is left out here, since its form depends on the type.
struct StatisticFields {
    StatisticsType type{};
    int32_t count = 0;
    int64_t updatedAt = 0;
    static void VisitFields(auto& visit) {
        visit("type", &StatisticFields::type), visit("count", &StatisticFields::count),
            visit("updatedAt", &StatisticFields::updatedAt);
    }
};

}

std::vector<NameCardStatistics> NameCardStatistics::CreateList(const wire::Json& jsonList) {
    std::vector<NameCardStatistics> statistics;
    // A missing value or one that isn't an array gives an empty list.
    if (!jsonList || !jsonList->is_array()) return statistics;
    for (auto& element : *jsonList) {
        StatisticFields fields;
        std::string parseErrors;
        ReadJson(ValueOf(fields), element, parseErrors);
        // The entry is added before its target is read, so one without a target stays in the list
        // with the default song and card. The reference holds until the next emplace_back.
        NameCardStatistics& statistic = statistics.emplace_back(fields.type, fields.count);
        // Clamping keeps extreme numbers from the JSON within the range from MinMs to MaxMs before
        // they are converted.
        statistic.UpdatedTime =
            TimeExtension::MsToDateTime(std::clamp(fields.updatedAt, TimeExtension::MinMs, TimeExtension::MaxMs));
        const auto target = element.is_object() ? element.find("target") : element.end();
        if (target == element.end() || target->is_null()) continue;
        // This relies on the order of the enum: each type from BestScore to HighestComboCount is
        // taken to have a song as its target.
        if (fields.type >= StatisticsType::BestScore && fields.type <= StatisticsType::HighestComboCount) {
            ReadJson(ValueOf(statistic.music), *target, parseErrors);
        } else if (fields.type == StatisticsType::HighestCardLevel) {
            CardEntity card;
            ReadJson(ValueOf(card), *target, parseErrors);
            statistic.Card = std::make_shared<velmorine::Card>(card);
        }
        if (!parseErrors.empty()) Log("name card: {}", parseErrors);
    }
    return statistics;
}

WWWFile::DownloadPath NameCardStatistics::AlbumPath() const {
    const Song* song = MusicDataWrapper::GetData(music);
    return song && song->Album() ? song->Album()->ImageLargePath() : WWWFile::DownloadPath();
}

void NameCardStatistics::Preload(const std::string& preloadKey) const {
    // An empty path tests as false, so nothing is registered without a song or album.
    if (const auto path = AlbumPath()) PreloadControl::AddDownloadPath(preloadKey, path);
}

}
