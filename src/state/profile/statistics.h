#pragma once
#include "records/asset/missions.h"
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// The heading of a statistic: an image that contains the text.
struct StatisticsHeader {
    explicit StatisticsHeader(const StatisticsData& data);
    const StatisticsData& data;

    WWWFile::DownloadPath HeaderImagePath() const;  // Korean, Japanese or English, depending on the player's language
};
class StatisticsDataWrapper : public TableView<StatisticsData, StatisticsHeader> {};

// A player's statistic as shown in the statistics popup, with a heading and the names of its song or card.
struct Statistics : NameCardStatistics {
    WWWFile::DownloadPath HeaderPath() const;
    std::string MusicName() const;  // these names are empty without a song or card
    std::string ThemeName() const { return Card ? Card->ThemeName() : ""; }
    std::string ArtistName() const { return Card ? Card->ArtistName() : ""; }
    void Preload(const std::string& preloadKey) const;
};

class StatisticsControl {
public:
    struct LoadedStatistics {
        int code = 0;
        std::vector<Statistics> list;  // in the server's order
    };
    static Answer<LoadedStatistics> GetStatistics(int64_t userId);
    static std::vector<Statistics> CreateList(const wire::Json& list);
};

}
