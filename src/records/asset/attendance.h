#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Each day of the monthly and event calendars has up to five rewards. A reward only counts if its iconType, icon and
// quantity are all set. `packageIcon` selects the icon for the whole day: 3 for a package box, 4 for `birthday`, 5 for
// the anniversary, or otherwise the icon of the first reward.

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
    static void Fields(auto& field) {
        using T = AttendanceData;
        IAsset::Fields(field);
        field("years", &T::years), field("months", &T::months), field("days", &T::days);
        field("packageIcon", &T::packageIcon), field("iconText", &T::iconText);
        field("iconTextColor", &T::iconTextColor), field("iconType1", &T::iconType1), field("iconType2", &T::iconType2);
        field("iconType3", &T::iconType3), field("iconType4", &T::iconType4), field("iconType5", &T::iconType5);
        field("icon1", &T::icon1), field("icon2", &T::icon2), field("icon3", &T::icon3), field("icon4", &T::icon4);
        field("icon5", &T::icon5), field("quantity1", &T::quantity1), field("quantity2", &T::quantity2);
        field("quantity3", &T::quantity3), field("quantity4", &T::quantity4), field("quantity5", &T::quantity5);
        field("localeName1", &T::localeName1), field("localeName2", &T::localeName2);
        field("localeName3", &T::localeName3), field("localeName4", &T::localeName4);
        field("localeName5", &T::localeName5), field("birthday", &T::birthday), field("popupMsg", &T::popupMsg);
    }
};

// A reward for consecutive attendance within a month.
struct AttendanceConsecutiveData : IAsset {
    int16_t years = 0, months = 0, consecutive = 0;
    IconType iconType{};
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string iconTextColor;  // RRGGBBAA
    static void Fields(auto& field) {
        using T = AttendanceConsecutiveData;
        IAsset::Fields(field);
        field("year", &T::years), field("months", &T::months), field("consecutive", &T::consecutive);
        field("iconType", &T::iconType), field("icon", &T::icon), field("quantity", &T::quantity);
        field("iconTextColor", &T::iconTextColor);
    }
};

// The attendance calendar of an event.
struct AttendanceEventData : IAsset, ITiming {
    int16_t days = 0;
    MediaRef imageJP, imageKR, imageUS;
    static void Fields(auto& field) {
        using T = AttendanceEventData;
        IAsset::Fields(field);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt), field("days", &T::days);
        field("imageJP", &T::imageJP), field("imageKR", &T::imageKR), field("imageUS", &T::imageUS);
    }
};

// One day of an event's attendance calendar.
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
    static void Fields(auto& field) {
        using T = AttendanceEventDaysData;
        IAsset::Fields(field);
        field("eventCode", &T::eventCode), field("days", &T::days), field("packageIcon", &T::packageIcon);
        field("birthday", &T::birthday), field("popupMsg", &T::popupMsg), field("iconText", &T::iconText);
        field("iconTextColor", &T::iconTextColor), field("localeName1", &T::localeName1);
        field("localeName2", &T::localeName2), field("localeName3", &T::localeName3);
        field("localeName4", &T::localeName4), field("localeName5", &T::localeName5), field("iconType1", &T::iconType1);
        field("iconType2", &T::iconType2), field("iconType3", &T::iconType3), field("iconType4", &T::iconType4);
        field("iconType5", &T::iconType5), field("icon1", &T::icon1), field("icon2", &T::icon2);
        field("icon3", &T::icon3), field("icon4", &T::icon4), field("icon5", &T::icon5);
        field("itemType1", &T::itemType1), field("itemType2", &T::itemType2), field("itemType3", &T::itemType3);
        field("itemType4", &T::itemType4), field("itemType5", &T::itemType5), field("quantity1", &T::quantity1);
        field("quantity2", &T::quantity2), field("quantity3", &T::quantity3), field("quantity4", &T::quantity4);
        field("quantity5", &T::quantity5), field("contentVoiceURLJP", &T::contentVoiceURLJP);
        field("contentVoiceURLKR", &T::contentVoiceURLKR), field("contentVoiceURLUS", &T::contentVoiceURLUS);
    }
};

// One day of the attendance calendar for returning players.
struct ComebackAttendanceData : IAsset {
    int16_t days = 0;
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string quantityTextColor;  // RRGGBBAA; if empty, the quantity is hidden
    TextId localeName = 0;
    static void Fields(auto& field) {
        using T = ComebackAttendanceData;
        IAsset::Fields(field);
        field("days", &T::days), field("icon", &T::icon), field("quantity", &T::quantity);
        field("quantityTextColor", &T::quantityTextColor), field("localeName", &T::localeName);
    }
};

}
