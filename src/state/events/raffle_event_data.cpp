/*
 * Finds the raffle for a given time and turns prize rows into localized names and image paths.
 */
#include "state/events/raffle_event_data.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"

#include <algorithm>

namespace velmorine {

using Paths = AssetPathControl;

// If raffles overlap, table order decides which one is returned.
RaffleEvent* RaffleEventDataWrapper::GetData(DateTime time) {
    const auto found = std::ranges::find_if(Map(), [time](const RaffleEvent& event) { return event.IsValid(time); });
    return found == Map().end() ? nullptr : &*found;
}

std::string RafflePrize::Name() const { return LocaleControl::GetString(data.itemName); }

WWWFile::DownloadPath RafflePrize::ImageIconPath() const {
    return Paths::ToImagePath(Paths::SelectByLanguage(data.imageIconKR, data.imageIconJP, data.imageIconUS),
                              Paths::PATH_FOLDER_IMAGE_RAFFLE_EVENT, std::to_string(Code()), Paths::LanguageSuffix());
}
WWWFile::DownloadPath RafflePrize::BgImagePath() const {
    // The background has one image for all languages, so its path gets an empty suffix where the
    // icon's gets the language's.
    if (data.bgImage.empty()) return {};
    return Paths::ToImagePath(data.bgImage, Paths::PATH_FOLDER_IMAGE_RAFFLE_EVENT_ITEM_BACKGROUND,
                              std::to_string(Code()), "");
}

}
