#include "state/events/marathon_tables.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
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

}
