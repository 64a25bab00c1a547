#include "state/events/marathon_tables.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "masterdata/tables/extra_resources.h"
#include "records/asset/lists.h"
#include "shell/text_format.h"

namespace velmorine {
namespace {

using Path = WWWFile::DownloadPath;
using Paths = AssetPathControl;

Path OfLanguage(const std::string& korean, const std::string& japanese, const std::string& english,
                const std::string& folder, int16_t code) {
    const std::string& url = Paths::OfLanguage(korean, japanese, english);
    return url.empty() ? Path() : Paths::ToImagePath(url, folder, std::to_string(code), Paths::LanguageSuffix());
}

}

Path MarathonEvent::EventItemImagePath() const { return ExtraResourceDataWrapper::GetPath(data.eventItemImage); }
Path MarathonEvent::EventBgImagePath() const {
    return OfLanguage(data.eventBgImageKR, data.eventBgImageJP, data.eventBgImageUS,
                      Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT_EVENT_BG, data.code);
}

std::string MarathonPointReward::Title() const {
    return FormatText(LocaleControl::GetString(data.titleLocale), {int64_t{Value()}});
}
std::string MarathonPointReward::Description() const {
    return FormatText(LocaleControl::GetString(data.descLocale), {int64_t{Value()}});
}
Path MarathonPointReward::IconPath() const { return ExtraResourceDataWrapper::GetPath(data.iconType); }
Path MarathonPointReward::RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }

Path MarathonProduct::ProductImagePath() const {
    return OfLanguage(data.productImageKR, data.productImageJP, data.productImageUS,
                      Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT_EXCHANGE_PRODUCT, data.code);
}

MarathonRankingReward::MarathonRankingReward(const MarathonEventRankingRewardData& data)
    : data(data),
      ItemCount(int(ReadRewards(data.item).size())),
      RewardCounts{data.rewardCount1.value_or(0), data.rewardCount2.value_or(0), data.rewardCount3.value_or(0),
                   data.rewardCount4.value_or(0), data.rewardCount5.value_or(0), data.rewardCount6.value_or(0)} {}

std::array<Path, 6> MarathonRankingReward::IconDownloadPaths() const {
    const std::optional<IconCode> icons[] = {data.icon1, data.icon2, data.icon3, data.icon4, data.icon5, data.icon6};
    std::array<Path, 6> paths;
    for (size_t i = 0; i < paths.size(); ++i)
        if (RewardCounts[i] > 0 && icons[i]) paths[i] = ExtraResourceDataWrapper::GetPath(*icons[i]);
    return paths;
}

}
