/*
 * Declares the popup for one day's rewards and the view for a single reward in it. Callers use
 * Open, which makes one item param per product; the popup then hands these to its item views in
 * the same order.
 */
#pragma once
#include "screens/lobby/attendance/calendar_item_view.h"
#include "shell/popup/message_popup.h"
#include "state/lobby/attendance_data.h"

namespace velmorine {

class CalendarRewardItemView : public View {
public:
    struct Param {
        // Decides, together with the quantity, how rewardText is formatted.
        IconType iconType = IconType::Normal;
        WWWFile::DownloadPath iconDownloadPath;
        int iconQuantity = 0;
        std::string productText;
    };
    void RefreshReward(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = CalendarRewardItemView;
        View::VisitFields(visit), visit("rewardImage", &Self::rewardImage), visit("rewardText", &Self::rewardText);
        visit("productText", &Self::productText);
    }

private:
    Ref<host::RawImage> rewardImage;
    Ref<host::Text> rewardText, productText;
};

// Shows a day's attendance rewards.
class AttendanceRewardPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Attendance_Reward";
    struct Param : MessagePopup::Param {
        std::vector<CalendarRewardItemView::Param> rewards;
    };
    // Takes its arguments by value, because a suspended routine could outlive objects that it
    // merely referred to.
    static host::Routine Open(std::vector<AttendanceProduct> products, std::string message, int textId);
    static void VisitFields(auto& visit) {
        using Self = AttendanceRewardPopup;
        MessagePopup::VisitFields(visit), visit("rewards", &Self::rewards), visit("items", &Self::items),
            visit("plus", &Self::plus), visit("interval", &Self::interval);
        visit("maxCountItemPos", &Self::maxCountItemPos), visit("maxCountPlusPos", &Self::maxCountPlusPos);
    }

private:
    // Saves the one-row height before OnPopupDidStart changes it. Reading it there instead would
    // double an already doubled height if the popup were started again.
    void OnAwake() override { rowHeight_ = rewards->box.size.y; }
    void OnPopupDidStart() override;

    Ref<host::SceneObject> rewards;  // contains `items`, in one or two rows
    std::vector<Ref<CalendarRewardItemView>> items;
    std::vector<Ref<host::Image>> plus;
    // Horizontal distance between neighbours in a single row, for items and plus signs alike.
    float interval = 0;
    std::vector<host::Vec2> maxCountItemPos, maxCountPlusPos;  // positions for five rewards, in two rows
    float rowHeight_ = 0;
};

}
