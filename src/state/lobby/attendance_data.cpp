/*
 * Turns rows of the attendance tables into what the calendars display: icons, texts, images and
 * voice clips. Icons are found through the extra resource table, texts through the current locale,
 * and a missing entry mostly ends in an empty path or text instead of an error. Event images and
 * voice clips are registered for download as soon as their rows are constructed.
 */
#include "state/lobby/attendance_data.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"
#include "shell/text_format.h"
#include "state/lobby/attendance_control.h"

namespace velmorine {
namespace {

using Path = WWWFile::DownloadPath;
using Paths = AssetPathControl;

// The reward popup has its own icons. Their codes in the table extraresourcedata are this much higher than those of the
// matching calendar icons.
constexpr int bigIconOffset = 200;

// The path is empty if the code has no row or the row isn't an icon, so callers needn't check the
// code first.
Path GetIconPath(int iconCode) {
    const ExtraResource* icon = ExtraResourceDataWrapper::GetData(int16_t(iconCode));
    return icon && icon->IsIcon() ? icon->DownloadPath : Path();
}
std::string GetText(std::optional<TextId> textCode) { return textCode ? LocaleControl::GetString(*textCode) : ""; }

}

Path AttendanceProduct::IconPath() const { return GetIconPath(Icon); }
Path AttendanceProduct::BigIconPath() const { return GetIconPath(Icon + bigIconOffset); }
std::string AttendanceProduct::Name() const { return localeName > 0 ? LocaleControl::GetString(localeName) : ""; }

// A product needs a type, an icon and a quantity; if one of them is missing, nothing is added.
// Only the name is optional and falls back to Nameless.
void AttendanceDay::AddProduct(std::optional<IconType> type, std::optional<IconCode> iconCode,
                               std::optional<int32_t> quantity, std::optional<TextId> nameTextId) {
    if (type && iconCode && quantity)
        Products.push_back({*type, *iconCode, *quantity, nameTextId.value_or(AttendanceProduct::Nameless)});
}

// Has to run after the products have been added. The three package types get a fixed icon and
// leave PackageQuantity alone. For other types the first product stands for the whole day, and
// without products the package fields keep their values.
void AttendanceDay::SelectPackageIcon(IconType packageType, IconCode birthdayIcon) {
    const auto setIcon = [&](IconCode icon) { PackageIconType = packageType, PackageIcon = icon; };
    if (packageType == IconType::Anniversary) return setIcon(AttendanceControl::AnniversaryCode);
    if (packageType == IconType::Birthday) return setIcon(birthdayIcon);
    if (packageType == IconType::Package) return setIcon(AttendanceControl::PackageBoxCode);
    if (Products.empty()) return;
    const AttendanceProduct& firstProduct = Products[0];
    PackageIconType = firstProduct.IconType, PackageIcon = firstProduct.Icon, PackageQuantity = firstProduct.Quantity;
}

Path AttendanceDay::PackageIconPath() const { return GetIconPath(PackageIcon); }
std::string AttendanceDay::IconText() const { return GetText(iconText_); }
std::string AttendanceDay::popupMessage() const { return GetText(popupMessage_); }

AttendanceEvent::AttendanceEvent(const AttendanceEventData& data) : data(data) {
    // EventImagePath reads the member `data`, which is already initialized when the body runs. A
    // row without an image for the selected language gives an empty path and registers nothing.
    if (const Path path = EventImagePath()) AssetControl::AddDownloadPath(path);
}
Path AttendanceEvent::EventImagePath() const {
    const std::string& url = Paths::SelectByLanguage(data.imageKR, data.imageJP, data.imageUS);
    if (url.empty()) return {};
    return Paths::ToImagePath(url, Paths::PATH_FOLDER_IMAGE_EVENT_LOGIN_BG, std::to_string(data.code), "");
}

AttendanceEventDay::AttendanceEventDay(const AttendanceEventDaysData& data) : AttendanceDay(data), data(data) {
    // The voice clip is optional: an empty URL gives an empty path, and nothing is registered.
    if (const Path path = VoiceURL()) AssetControl::AddDownloadPath(path);
}
Path AttendanceEventDay::VoiceURL() const {
    const std::string& url =
        Paths::SelectByLanguage(data.contentVoiceURLKR, data.contentVoiceURLJP, data.contentVoiceURLUS);
    if (url.empty()) return {};
    return Paths::ToSoundPath(url, Paths::PATH_FOLDER_SOUND_EVENT_ATTENDANCE_VOICE, std::to_string(data.code), "_v");
}

// `dayIndex` counts from 0 but the table's days from 1, so index 0 finds day 1. If several rows
// match, the first is returned; if none does, null.
const AttendanceEventDay* AttendanceEventDataWrapper::GetDaysData(int16_t eventCode, int dayIndex) {
    for (const AttendanceEventDay& day : AttendanceEventDaysDataWrapper::Map())
        if (day.data.eventCode == eventCode && day.Days() == dayIndex + 1) return &day;
    return nullptr;
}

Path ComebackAttendance::IconImagePath() const { return GetIconPath(data.icon); }
std::string ComebackAttendance::Name() const { return LocaleControl::GetString(data.localeName); }
std::string ComebackAttendance::DisplayName() const { return FormatText(Name() + " {0:N0}", {data.quantity}); }

Path ComebackAttendanceProduct::iconPath() const { return GetIconPath(icon); }
std::string ComebackAttendanceProduct::DisplayName() const {
    // No space is put before the number, unlike in ComebackAttendance::DisplayName, so any gap has
    // to come from the localized text.
    return FormatText(LocaleControl::GetString(localeName) + "{0:N0}", {quantity});
}
host::Color ComebackAttendanceProduct::TextColor() const {
    // A text that can't be read as a color falls back to a default-constructed Color32.
    return EngineExtension::ToColor32(textColor).value_or(host::Color32());
}

}
