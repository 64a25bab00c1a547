/*
 * Turns rows of the extra resource table into download paths. The numeric code of a row decides
 * its folder and file name and whether it is an image or a sound. Rows whose code has no folder
 * get an empty path, which makes ExtraResource::IsValid() false.
 */
#include "masterdata/tables/extra_resources.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

namespace velmorine {
namespace {

using enum ExtraResourceCodes;
using Paths = AssetPathControl;

const LocalPath* FindImageFolder(int16_t code) {
    const auto resource = static_cast<ExtraResourceCodes>(code);
    const auto isBetween = [&](ExtraResourceCodes firstResource, ExtraResourceCodes lastResource) {
        return firstResource <= resource && resource <= lastResource;
    };
    // ICON_END is excluded, so icons have the codes 201 to 999. The ranges checked with
    // isBetween() include both ends.
    if (resource >= ICON_START && resource < ICON_END) return &Paths::PATH_FOLDER_IMAGE_ICON;
    if (resource == AUTO_SYNC) return &Paths::PATH_FOLDER_IMAGE_AUTO_SYNC;
    if (isBetween(EXIT_POPUP_BANNER_IMAGE_KOR, EXIT_POPUP_BANNER_IMAGE_JAP)) return &Paths::PATH_FOLDER_IMAGE_BANNER;
    if (isBetween(LOBBY_GOCHA_POP_JP, LOBBY_GOCHA_PICKUP_EN)) return &Paths::PATH_FOLDER_IMAGE_ICON;
    if (isBetween(LOBBY_BEGINNER_MISSION_POP_JP, LOBBY_BEGINNER_MISSION_PICKUP_EN))
        return &Paths::PATH_FOLDER_IMAGE_ICON;
    switch (resource) {
        case QV_MODE_BACKGROUND_PATH: return &Paths::PATH_FOLDER_IMAGE_ARTIST_INGAME;
        case RAFFLE_EVENT_TICKET_ICON: return &Paths::PATH_FOLDER_IMAGE_ICON;
        case MARATHON_EVENT_TICKET_ICON: return &Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT;
        case MARATHON_EVENT_POINT_REWARD_ITEM_BG: return &Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT_EXCHANGE_PRODUCT;
        default: return nullptr;
    }
}

WWWFile::DownloadPath CreateDownloadPath(const ExtraResourceData& data) {
    const std::string fileName = std::to_string(data.code);
    // Without a URL, codes from 1300 on give an empty path, except 1400, the QV mode background.
    // That one and the lower codes go on to the steps below even if the URL is empty.
    const bool isOptional = data.code >= int16_t(LOBBY_GOCHA_POP_JP) && data.code != int16_t(QV_MODE_BACKGROUND_PATH);
    if (data.url.empty() && isOptional) return {};
    // Must come before the folder lookup, which knows only images and would return null for this
    // code.
    if (data.code == int16_t(GOCHA_BGM)) return Paths::ToSoundPath(data.url, Paths::PATH_FOLDER_SOUND, fileName, "_g");
    const LocalPath* folder = FindImageFolder(data.code);
    return folder ? Paths::ToImagePath(data.url, *folder, fileName, "") : WWWFile::DownloadPath();
}

}

ExtraResource::ExtraResource(const ExtraResourceData& data) : data(data), DownloadPath(CreateDownloadPath(data)) {
    // GOCHA_BGM is only downloaded for the opening sequence of card packs.
    if (data.code != int16_t(GOCHA_BGM)) AssetControl::AddDownloadPath(DownloadPath);
}

bool ExtraResource::IsIcon() const { return data.code >= int16_t(ICON_START) && data.code < int16_t(ICON_END); }

}
