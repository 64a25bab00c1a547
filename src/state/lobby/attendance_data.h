#pragma once
#include "engine_ext/engine_extension.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/attendance.h"

#include <limits>

namespace velmorine {

// One reward of an attendance calendar.
struct AttendanceProduct {
    static constexpr TextId Nameless = std::numeric_limits<TextId>::min();

    velmorine::IconType IconType{};
    IconCode Icon = 0;
    int Quantity = 0;
    TextId localeName = Nameless;
    WWWFile::DownloadPath IconPath() const, BigIconPath() const;  // empty if the reward has no such icon
    std::string Name() const;
};

// The rewards for one day of a calendar. The day's cell shows either the first reward or a single image for all of
// them.
struct AttendanceDay {
    std::vector<AttendanceProduct> Products;
    IconType PackageIconType = IconType::Normal;
    IconCode PackageIcon = 0;
    int PackageQuantity = 0;
    bool IsPackage = false;

    // Colour of the text below the icon. If empty, the view uses its default colour.
    std::optional<host::Color> IconTextColor;

    explicit AttendanceDay(const auto& row)
        : IsPackage(row.packageIcon.has_value()),
          IconTextColor(EngineExtension::ToColor32(row.iconTextColor)),
          iconText_(row.iconText),
          popupMessage_(row.popupMsg) {
        AddProduct(row.iconType1, row.icon1, row.quantity1, row.localeName1);
        AddProduct(row.iconType2, row.icon2, row.quantity2, row.localeName2);
        AddProduct(row.iconType3, row.icon3, row.quantity3, row.localeName3);
        AddProduct(row.iconType4, row.icon4, row.quantity4, row.localeName4);
        AddProduct(row.iconType5, row.icon5, row.quantity5, row.localeName5);
        SelectPackageIcon(IconType(row.packageIcon.value_or(int16_t(IconType::None))), row.birthday.value_or(0));
    }
    WWWFile::DownloadPath PackageIconPath() const;
    std::string IconText() const, popupMessage() const;

private:
    void AddProduct(std::optional<IconType> type, std::optional<IconCode> iconCode, std::optional<int32_t> quantity,
                    std::optional<TextId> nameTextId);
    void SelectPackageIcon(IconType packageType, IconCode birthdayIcon);
    std::optional<TextId> iconText_, popupMessage_;
};

// A day of the monthly calendar. The display list contains the days of the current month.
struct DailyAttendance : AttendanceDay {
    explicit DailyAttendance(const AttendanceData& data) : AttendanceDay(data), data(data) {}
    const AttendanceData& data;
    int Days() const { return data.days; }
    bool IsDisplayed(DateTime now) const { return data.years == now.Year() && data.months == now.Month(); }
    int Order() const { return data.days; }
};
class AttendanceDataWrapper : public TableView<AttendanceData, DailyAttendance> {};

// A bonus for consecutive attendance within one month.
struct ConsecutiveAttendance {
    explicit ConsecutiveAttendance(const AttendanceConsecutiveData& data)
        : data(data),
          Product{data.iconType, data.icon, data.quantity, /*localeName=*/-1},
          IconTextColor(EngineExtension::ToColor32(data.iconTextColor).value_or(host::Color32())) {}
    const AttendanceConsecutiveData& data;
    AttendanceProduct Product;
    host::Color IconTextColor;
    int Consecutive() const { return data.consecutive; }
    bool IsDisplayed(DateTime now) const { return data.years == now.Year() && data.months == now.Month(); }
    int Order() const { return data.consecutive; }
};
class AttendanceConsecutiveDataWrapper : public TableView<AttendanceConsecutiveData, ConsecutiveAttendance> {
public:
    static int LastConsecutive() { return DisplayList().empty() ? 0 : DisplayList().back()->Consecutive(); }
};

// An event that gives players a reward for each day on which they sign in.
struct AttendanceEvent {
    explicit AttendanceEvent(const AttendanceEventData& data);
    const AttendanceEventData& data;
    int Days() const { return data.days; }
    int64_t StartAt() const { return data.timeStartAt.value_or(0); }
    int64_t EndAt() const { return data.timeEndAt.value_or(0); }
    WWWFile::DownloadPath EventImagePath() const;  // the image for the player's language
};
struct AttendanceEventDay : AttendanceDay {
    explicit AttendanceEventDay(const AttendanceEventDaysData& data);
    const AttendanceEventDaysData& data;
    int Days() const { return data.days; }
    WWWFile::DownloadPath VoiceURL() const;  // the voice line for the player's language
};
class AttendanceEventDaysDataWrapper : public TableView<AttendanceEventDaysData, AttendanceEventDay> {};
class AttendanceEventDataWrapper : public TableView<AttendanceEventData, AttendanceEvent> {
public:
    static const AttendanceEventDay* GetDaysData(int16_t eventCode, int dayIndex);  // `dayIndex` starts at 0
};

// A day of the calendar for players who return after a long break. The row codes count the days from 0.
struct ComebackAttendance {
    explicit ComebackAttendance(const ComebackAttendanceData& data)
        : data(data), TextColor(EngineExtension::ToColor32(data.quantityTextColor).value_or(host::Color32())) {}
    const ComebackAttendanceData& data;
    host::Color TextColor;
    int Day() const { return data.days; }
    WWWFile::DownloadPath IconImagePath() const;
    std::string Name() const, DisplayName() const;  // `DisplayName` includes the quantity
    bool IsShowQuantity() const { return !data.quantityTextColor.empty(); }
};
class ComebackAttendanceDataWrapper : public TableView<ComebackAttendanceData, ComebackAttendance> {};

// One reward for a returning player.
struct ComebackAttendanceProduct {
    IconCode icon = 0;
    int quantity = 0;
    TextId localeName = 0;
    std::string textColor;  // colour of the quantity; if empty, the quantity is hidden
    WWWFile::DownloadPath iconPath() const;
    std::string DisplayName() const;  // appends the quantity without a space
    host::Color TextColor() const;
    bool IsShowQuantity() const { return !textColor.empty(); }
};

}
