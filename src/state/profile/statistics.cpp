/*
 * Loads a player's statistics for the popup and finds the images and names that go with them.
 * GetStatistics() sends the request in a background coroutine and fills the returned answer
 * through a callback, with CreateList() converting the JSON. Headings come from the statistics
 * table, looked up by the statistic's type.
 */
#include "state/profile/statistics.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/asset_control.h"
#include "masterdata/preload_control.h"
#include "network/call.h"
#include "network/command/profile.h"
#include "state/music/songs.h"
#include "wire/response_code.h"

namespace velmorine {

StatisticsHeader::StatisticsHeader(const StatisticsData& data) : data(data) {
    // Queues the heading image as soon as the table row is wrapped. HeaderImagePath() reads
    // `data`, which the initializer list has already set.
    AssetControl::AddDownloadPath(HeaderImagePath());
}

WWWFile::DownloadPath StatisticsHeader::HeaderImagePath() const {
    Language language = LocaleControl::LanguageBuiltInType();
    // Only Korean and Japanese keep their own title; a player using German, for example, gets the
    // English one.
    if (language != Language::Korean && language != Language::Japanese) language = Language::English;
    return AssetPathControl::ToImagePath(LocaleControl::GetString(data.title, language),
                                         AssetPathControl::PATH_FOLDER_IMAGE_STATISTICS_HEADER,
                                         std::to_string(data.code), AssetPathControl::LanguageSuffix());
}

WWWFile::DownloadPath Statistics::HeaderPath() const {
    const StatisticsHeader* header = StatisticsDataWrapper::GetData(int16_t(Type));
    return header ? header->HeaderImagePath() : WWWFile::DownloadPath();
}

std::string Statistics::MusicName() const {
    const Song* song = MusicDataWrapper::GetData(music);
    return song ? song->MusicName() : "";
}

void Statistics::Preload(const std::string& preloadKey) const {
    // A statistic without a heading row yields an empty path, which is skipped here.
    if (const auto header = HeaderPath()) PreloadControl::AddDownloadPath(preloadKey, header);
    NameCardStatistics::Preload(preloadKey);
    if (Card) Card->Preload(preloadKey, false);
}

std::vector<Statistics> StatisticsControl::CreateList(const wire::Json& jsonList) {
    std::vector<Statistics> statistics;
    for (NameCardStatistics& statistic : NameCardStatistics::CreateList(jsonList))
        statistics.push_back({std::move(statistic)});
    return statistics;
}

Answer<StatisticsControl::LoadedStatistics> StatisticsControl::GetStatistics(int64_t userId) {
    Answer<LoadedStatistics> answer;
    // The id and callback are passed as parameters, not captured: parameters are kept in the
    // coroutine, while this temporary lambda is gone once the statement ends.
    CoroutineTaskManager::AddTask([](int64_t userId, auto onDone) -> host::Routine {
        const auto response = co_await MyRoomCommand::getStatistics(userId);
        if (response.isSucceed) onDone({ResponseCode::OK, CreateList(response.json)});
        else onDone({response.code, {}});
    }(userId, answer.MakeCallback()));
    return answer;
}

}
