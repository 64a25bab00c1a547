/*
 * Fetches the player's statistics, preloads their images, shows them in the popup and closes once
 * the popup has ended. Each statistic is turned into cell data before the popup opens, so the
 * popup doesn't need the server's response.
 */
#include "screens/profile/room/statistics_presenter.h"

#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "network/api_except_control.h"
#include "screens/profile/room/statistics_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "wire/response_code.h"

namespace velmorine {

// Count goes into both score and count, because the cell reads only the one that its type calls
// for.
static StatisticsCellView::Param MakeStatisticsCellParam(const Statistics& statistic) {
    StatisticsCellView::Param cellParam{
        .type = statistic.Type, .headerPath = statistic.HeaderPath(), .score = statistic.Count};
    cellParam.albumPath = statistic.AlbumPath(), cellParam.musicName = statistic.MusicName();
    if (statistic.Card) cellParam.cardParam = GetCardSmallParam(*statistic.Card);
    cellParam.artistName = statistic.ArtistName(), cellParam.themeName = statistic.ThemeName();
    cellParam.count = statistic.Count, cellParam.updatedTime = statistic.UpdatedTime;
    return cellParam;
}

host::Routine StatisticsPresenter::Run() {
    constexpr auto preloadKey = "Statistics";
    constexpr int statisticsTextId = 5603;
    StatisticsPopup::Param param;
    {
        // Lives until the end of this block, so the indicator is released before the popup opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const auto response = co_await StatisticsControl::GetStatistics(UserControl::ObjectId());
        if (response.code != ResponseCode::OK) {
            ApiExceptControl::Except(response.code);
            co_return;
        }
        for (const Statistics& statistic : response.list) {
            statistic.Preload(preloadKey);
            param.cellParams.push_back(MakeStatisticsCellParam(statistic));
        }
        // Must follow the loop, which has passed the same key to Preload() for each statistic.
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    co_await Show<StatisticsPopup>(param, statisticsTextId);
    Close(true);
}

}
