#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Each day has up to five reward slots. A slot only counts if its iconType, icon and quantity are all set.
// `packageIcon` chooses the icon for the whole day: 3 for a package box, 4 for `birthday`, 5 for the anniversary, or
// otherwise the icon of the first slot.

// One day of the monthly attendance calendar.
struct AttendanceData : IAsset {
    int16_t years = 0, months = 0, days = 0;
    std::optional<int16_t> packageIcon;
    std::optional<TextId> iconText;
    std::string iconTextColor;  // RRGGBBAA
    std::optional<IconType> iconType1;
    std::optional<IconType> iconType2, iconType3, iconType4, iconType5;
    std::optional<IconCode> icon1, icon2, icon3, icon4, icon5;
    std::optional<int32_t> quantity1, quantity2, quantity3, quantity4, quantity5;
    std::optional<TextId> localeName1, localeName2, localeName3, localeName4, localeName5;
    std::optional<IconCode> birthday;
    std::optional<TextId> popupMsg;
    static void Fields(auto& f) {
        using T = AttendanceData;
        IAsset::Fields(f);
        f("years", &T::years), f("months", &T::months), f("days", &T::days), f("packageIcon", &T::packageIcon);
        f("iconText", &T::iconText), f("iconTextColor", &T::iconTextColor), f("iconType1", &T::iconType1);
        f("iconType2", &T::iconType2), f("iconType3", &T::iconType3), f("iconType4", &T::iconType4);
        f("iconType5", &T::iconType5), f("icon1", &T::icon1), f("icon2", &T::icon2), f("icon3", &T::icon3);
        f("icon4", &T::icon4), f("icon5", &T::icon5), f("quantity1", &T::quantity1), f("quantity2", &T::quantity2);
        f("quantity3", &T::quantity3), f("quantity4", &T::quantity4), f("quantity5", &T::quantity5);
        f("localeName1", &T::localeName1), f("localeName2", &T::localeName2), f("localeName3", &T::localeName3);
        f("localeName4", &T::localeName4), f("localeName5", &T::localeName5), f("birthday", &T::birthday);
        f("popupMsg", &T::popupMsg);
    }
};

// A reward for consecutive attendance within a month.
struct AttendanceConsecutiveData : IAsset {
    int16_t years = 0, months = 0, consecutive = 0;
    IconType iconType{};
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string iconTextColor;  // RRGGBBAA
    static void Fields(auto& f) {
        using T = AttendanceConsecutiveData;
        IAsset::Fields(f);
        f("year", &T::years), f("months", &T::months), f("consecutive", &T::consecutive);
        f("iconType", &T::iconType), f("icon", &T::icon), f("quantity", &T::quantity);
        f("iconTextColor", &T::iconTextColor);
    }
};

// An attendance calendar that runs during an event.
struct AttendanceEventData : IAsset, ITiming {
    int16_t days = 0;
    MediaRef imageJP, imageKR, imageUS;
    static void Fields(auto& f) {
        using T = AttendanceEventData;
        IAsset::Fields(f);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt), f("days", &T::days), f("imageJP", &T::imageJP);
        f("imageKR", &T::imageKR), f("imageUS", &T::imageUS);
    }
};

// One day in the attendance calendar of an event.
struct AttendanceEventDaysData : IAsset {
    int16_t eventCode = 0;
    int16_t days = 0;  // counted from 1
    std::optional<int16_t> packageIcon;
    std::optional<IconCode> birthday;
    std::optional<TextId> popupMsg, iconText;
    std::string iconTextColor;  // RRGGBBAA
    std::optional<TextId> localeName1, localeName2, localeName3, localeName4, localeName5;
    std::optional<IconType> iconType1;
    std::optional<IconType> iconType2, iconType3, iconType4, iconType5;
    std::optional<IconCode> icon1, icon2, icon3, icon4, icon5;
    std::optional<ItemCode> itemType1, itemType2, itemType3, itemType4, itemType5;
    std::optional<int32_t> quantity1, quantity2, quantity3, quantity4, quantity5;
    MediaRef contentVoiceURLJP, contentVoiceURLKR, contentVoiceURLUS;
    static void Fields(auto& f) {
        using T = AttendanceEventDaysData;
        IAsset::Fields(f);
        f("eventCode", &T::eventCode), f("days", &T::days), f("packageIcon", &T::packageIcon);
        f("birthday", &T::birthday), f("popupMsg", &T::popupMsg), f("iconText", &T::iconText);
        f("iconTextColor", &T::iconTextColor), f("localeName1", &T::localeName1), f("localeName2", &T::localeName2);
        f("localeName3", &T::localeName3), f("localeName4", &T::localeName4), f("localeName5", &T::localeName5);
        f("iconType1", &T::iconType1), f("iconType2", &T::iconType2), f("iconType3", &T::iconType3);
        f("iconType4", &T::iconType4), f("iconType5", &T::iconType5), f("icon1", &T::icon1), f("icon2", &T::icon2);
        f("icon3", &T::icon3), f("icon4", &T::icon4), f("icon5", &T::icon5), f("itemType1", &T::itemType1);
        f("itemType2", &T::itemType2), f("itemType3", &T::itemType3), f("itemType4", &T::itemType4);
        f("itemType5", &T::itemType5), f("quantity1", &T::quantity1), f("quantity2", &T::quantity2);
        f("quantity3", &T::quantity3), f("quantity4", &T::quantity4), f("quantity5", &T::quantity5);
        f("contentVoiceURLJP", &T::contentVoiceURLJP), f("contentVoiceURLKR", &T::contentVoiceURLKR);
        f("contentVoiceURLUS", &T::contentVoiceURLUS);
    }
};

// One day in the attendance calendar for returning players.
struct ComebackAttendanceData : IAsset {
    int16_t days = 0;
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string quantityTextColor;  // RRGGBBAA; if empty, the quantity is hidden
    TextId localeName = 0;
    static void Fields(auto& f) {
        using T = ComebackAttendanceData;
        IAsset::Fields(f);
        f("days", &T::days), f("icon", &T::icon), f("quantity", &T::quantity);
        f("quantityTextColor", &T::quantityTextColor), f("localeName", &T::localeName);
    }
};

}
