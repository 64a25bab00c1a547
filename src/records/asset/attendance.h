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
        using T = AttendanceData;
        IAsset::VisitFields(visit);
        visit("years", &T::years), visit("months", &T::months), visit("days", &T::days);
        visit("packageIcon", &T::packageIcon), visit("iconText", &T::iconText);
        visit("iconTextColor", &T::iconTextColor), visit("iconType1", &T::iconType1), visit("iconType2", &T::iconType2);
        visit("iconType3", &T::iconType3), visit("iconType4", &T::iconType4), visit("iconType5", &T::iconType5);
        visit("icon1", &T::icon1), visit("icon2", &T::icon2), visit("icon3", &T::icon3), visit("icon4", &T::icon4);
        visit("icon5", &T::icon5), visit("quantity1", &T::quantity1), visit("quantity2", &T::quantity2);
        visit("quantity3", &T::quantity3), visit("quantity4", &T::quantity4), visit("quantity5", &T::quantity5);
        visit("localeName1", &T::localeName1), visit("localeName2", &T::localeName2);
        visit("localeName3", &T::localeName3), visit("localeName4", &T::localeName4);
        visit("localeName5", &T::localeName5), visit("birthday", &T::birthday), visit("popupMsg", &T::popupMsg);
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
        using T = AttendanceConsecutiveData;
        IAsset::VisitFields(visit);
        visit("year", &T::years), visit("months", &T::months), visit("consecutive", &T::consecutive);
        visit("iconType", &T::iconType), visit("icon", &T::icon), visit("quantity", &T::quantity);
        visit("iconTextColor", &T::iconTextColor);
    }
};

// An additional attendance calendar, for example for an event. It counts the days of attendance instead of following
// the dates.
struct AttendanceEventData : IAsset, ITiming {
    int16_t days = 0;
    MediaRef imageJP, imageKR, imageUS;
    static void VisitFields(auto& visit) {
        using T = AttendanceEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt), visit("days", &T::days);
        visit("imageJP", &T::imageJP), visit("imageKR", &T::imageKR), visit("imageUS", &T::imageUS);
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
        using T = AttendanceEventDaysData;
        IAsset::VisitFields(visit);
        visit("eventCode", &T::eventCode), visit("days", &T::days), visit("packageIcon", &T::packageIcon);
        visit("birthday", &T::birthday), visit("popupMsg", &T::popupMsg), visit("iconText", &T::iconText);
        visit("iconTextColor", &T::iconTextColor), visit("localeName1", &T::localeName1);
        visit("localeName2", &T::localeName2), visit("localeName3", &T::localeName3);
        visit("localeName4", &T::localeName4), visit("localeName5", &T::localeName5), visit("iconType1", &T::iconType1);
        visit("iconType2", &T::iconType2), visit("iconType3", &T::iconType3), visit("iconType4", &T::iconType4);
        visit("iconType5", &T::iconType5), visit("icon1", &T::icon1), visit("icon2", &T::icon2);
        visit("icon3", &T::icon3), visit("icon4", &T::icon4), visit("icon5", &T::icon5);
        visit("itemType1", &T::itemType1), visit("itemType2", &T::itemType2), visit("itemType3", &T::itemType3);
        visit("itemType4", &T::itemType4), visit("itemType5", &T::itemType5), visit("quantity1", &T::quantity1);
        visit("quantity2", &T::quantity2), visit("quantity3", &T::quantity3), visit("quantity4", &T::quantity4);
        visit("quantity5", &T::quantity5), visit("contentVoiceURLJP", &T::contentVoiceURLJP);
        visit("contentVoiceURLKR", &T::contentVoiceURLKR), visit("contentVoiceURLUS", &T::contentVoiceURLUS);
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
        using T = ComebackAttendanceData;
        IAsset::VisitFields(visit);
        visit("days", &T::days), visit("icon", &T::icon), visit("quantity", &T::quantity);
        visit("quantityTextColor", &T::quantityTextColor), visit("localeName", &T::localeName);
    }
};

}
