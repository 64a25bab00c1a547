#include "screens/profile/room/statistics_presenter.h"

#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "network/api_except_control.h"
#include "screens/profile/room/statistics_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "wire/response_code.h"

namespace velmorine {

static StatisticsCellView::Param MakeStatisticsCellParam(const Statistics& record) {
    StatisticsCellView::Param cell{.type = record.Type, .headerPath = record.HeaderPath(), .score = record.Count};
    cell.albumPath = record.AlbumPath(), cell.musicName = record.MusicName();
    if (record.Card) cell.cardParam = GetCardSmallParam(*record.Card);
    cell.artistName = record.ArtistName(), cell.themeName = record.ThemeName();
    cell.count = record.Count, cell.updatedTime = record.UpdatedTime;
    return cell;
}

host::Routine StatisticsPresenter::Run() {
    constexpr auto preloadKey = "Statistics";
    constexpr int statisticsTextId = 5603;
    StatisticsPopup::Param param;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const auto response = co_await StatisticsControl::GetStatistics(UserControl::ObjectId());
        if (response.code != ResponseCode::OK) {
            ApiExceptControl::Except(response.code);
            co_return;
        }
        for (const Statistics& record : response.list) {
            record.Preload(preloadKey);
            param.cellParams.push_back(MakeStatisticsCellParam(record));
        }
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    co_await Show<StatisticsPopup>(param, statisticsTextId);
    Close(true);
}

}
