#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Each day of the monthly and event calendars has up to five rewards. A reward only counts if its iconType, icon and
// quantity are all set. In the monthly calendar, `packageIcon` selects the icon for the whole day: 3 is a package box,
// 4 the icon in `birthday`, and 5 the anniversary icon. Otherwise, the first reward's icon is shown.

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
    static void VisitFields(auto& visit) {
        using Self = AttendanceData;
        IAsset::VisitFields(visit);
        visit("years", &Self::years), visit("months", &Self::months), visit("days", &Self::days);
        visit("packageIcon", &Self::packageIcon), visit("iconText", &Self::iconText);
        visit("iconTextColor", &Self::iconTextColor), visit("iconType1", &Self::iconType1);
        visit("iconType2", &Self::iconType2), visit("iconType3", &Self::iconType3);
        visit("iconType4", &Self::iconType4), visit("iconType5", &Self::iconType5), visit("icon1", &Self::icon1);
        visit("icon2", &Self::icon2), visit("icon3", &Self::icon3), visit("icon4", &Self::icon4);
        visit("icon5", &Self::icon5), visit("quantity1", &Self::quantity1), visit("quantity2", &Self::quantity2);
        visit("quantity3", &Self::quantity3), visit("quantity4", &Self::quantity4);
        visit("quantity5", &Self::quantity5), visit("localeName1", &Self::localeName1);
        visit("localeName2", &Self::localeName2), visit("localeName3", &Self::localeName3);
        visit("localeName4", &Self::localeName4), visit("localeName5", &Self::localeName5);
        visit("birthday", &Self::birthday), visit("popupMsg", &Self::popupMsg);
    }
};

// A bonus for several consecutive days of attendance within a month.
struct AttendanceConsecutiveData : IAsset {
    int16_t years = 0, months = 0, consecutive = 0;
    IconType iconType{};
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string iconTextColor;  // RRGGBBAA
    static void VisitFields(auto& visit) {
        using Self = AttendanceConsecutiveData;
        IAsset::VisitFields(visit);
        visit("year", &Self::years), visit("months", &Self::months), visit("consecutive", &Self::consecutive);
        visit("iconType", &Self::iconType), visit("icon", &Self::icon), visit("quantity", &Self::quantity);
        visit("iconTextColor", &Self::iconTextColor);
    }
};

// An additional attendance calendar, for example for an event. It advances with each reward that the player collects,
// instead of following the date.
struct AttendanceEventData : IAsset, ITiming {
    int16_t days = 0;
    MediaRef imageJP, imageKR, imageUS;
    static void VisitFields(auto& visit) {
        using Self = AttendanceEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt), visit("days", &Self::days);
        visit("imageJP", &Self::imageJP), visit("imageKR", &Self::imageKR), visit("imageUS", &Self::imageUS);
    }
};

// One day of an event's attendance calendar.
struct AttendanceEventDaysData : IAsset {
    int16_t eventCode = 0;
    int16_t days = 0;  // day of attendance, starting at 1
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
    static void VisitFields(auto& visit) {
        using Self = AttendanceEventDaysData;
        IAsset::VisitFields(visit);
        visit("eventCode", &Self::eventCode), visit("days", &Self::days), visit("packageIcon", &Self::packageIcon);
        visit("birthday", &Self::birthday), visit("popupMsg", &Self::popupMsg), visit("iconText", &Self::iconText);
        visit("iconTextColor", &Self::iconTextColor), visit("localeName1", &Self::localeName1);
        visit("localeName2", &Self::localeName2), visit("localeName3", &Self::localeName3);
        visit("localeName4", &Self::localeName4), visit("localeName5", &Self::localeName5);
        visit("iconType1", &Self::iconType1), visit("iconType2", &Self::iconType2);
        visit("iconType3", &Self::iconType3), visit("iconType4", &Self::iconType4);
        visit("iconType5", &Self::iconType5), visit("icon1", &Self::icon1), visit("icon2", &Self::icon2);
        visit("icon3", &Self::icon3), visit("icon4", &Self::icon4), visit("icon5", &Self::icon5);
        visit("itemType1", &Self::itemType1), visit("itemType2", &Self::itemType2);
        visit("itemType3", &Self::itemType3), visit("itemType4", &Self::itemType4);
        visit("itemType5", &Self::itemType5), visit("quantity1", &Self::quantity1);
        visit("quantity2", &Self::quantity2), visit("quantity3", &Self::quantity3);
        visit("quantity4", &Self::quantity4), visit("quantity5", &Self::quantity5);
        visit("contentVoiceURLJP", &Self::contentVoiceURLJP), visit("contentVoiceURLKR", &Self::contentVoiceURLKR);
        visit("contentVoiceURLUS", &Self::contentVoiceURLUS);
    }
};

// One day of the attendance calendar for returning players.
struct ComebackAttendanceData : IAsset {
    int16_t days = 0;
    IconCode icon = 0;
    int32_t quantity = 0;
    std::string quantityTextColor;  // RRGGBBAA; if empty, the icon doesn't show the quantity
    TextId localeName = 0;
    static void VisitFields(auto& visit) {
        using Self = ComebackAttendanceData;
        IAsset::VisitFields(visit);
        visit("days", &Self::days), visit("icon", &Self::icon), visit("quantity", &Self::quantity);
        visit("quantityTextColor", &Self::quantityTextColor), visit("localeName", &Self::localeName);
    }
};

}
