#pragma once
#include "records/asset/missions.h"
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// The heading above one of the player's records, as an image with text.
struct StatisticsHeader {
    explicit StatisticsHeader(const StatisticsData& data);
    const StatisticsData& data;

    WWWFile::DownloadPath HeaderImagePath() const;  // an image in the player's language
};
class StatisticsDataWrapper : public TableView<StatisticsData, StatisticsHeader> {};

// One of the signed-in player's own records, such as their best score.
struct Statistics : NameCardStatistics {
    WWWFile::DownloadPath HeaderPath() const;
    std::string MusicName() const;  // the name functions return "" if the record has no song or card
    std::string ThemeName() const { return Card ? Card->ThemeName() : ""; }
    std::string ArtistName() const { return Card ? Card->ArtistName() : ""; }
    void Preload(const std::string& preloadKey) const;
};

class StatisticsControl {
public:
    struct LoadedStatistics {
        int code = 0;
        std::vector<Statistics> list;  // sorted as in the server's response
    };
    static Answer<LoadedStatistics> GetStatistics(int64_t userId);
    static std::vector<Statistics> CreateList(const wire::Json& list);
};

}
