#pragma once
#include "host/canvas/list.h"
#include "screens/lobby/attendance/calendar_item_view.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class ComebackRewardItemView : public View {
public:
    struct Param {
        WWWFile::DownloadPath iconPath;
        bool isRewarded = false, isQuantity = false, isFocus = false;
        std::string dayText, displayNameText, quantityText;
        host::Color textColor;
    };
    void SetData(const Param& param, std::function<void()> onReward);
    static void VisitFields(auto& visit) {
        using Self = ComebackRewardItemView;
        View::VisitFields(visit), visit("btnReward", &Self::btnReward), visit("day", &Self::day),
            visit("displayName", &Self::displayName);
        visit("quantity", &Self::quantity), visit("icon", &Self::icon), visit("focus", &Self::focus);
        visit("rewardedRect", &Self::rewardedRect), visit("OnReward", &Self::OnReward);
    }

private:
    void OnReward() { onReward_(); }
    std::function<void()> onReward_;
    Ref<host::Button> btnReward;
    Ref<host::Text> day, displayName, quantity;
    Ref<host::RawImage> icon;
    Ref<host::SceneObject> focus, rewardedRect;
};

// Welcomes players back after a long break and shows their daily rewards.
class ComebackAttendancePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Comeback_Attendance";
    enum class EVENT { Reward };
    struct Param : MessagePopup::Param {
        std::function<ComebackRewardItemView::Param(int index)> cellParams;
        int dayCount = 0, focusIndex = 0;
        WWWFile::DownloadPath member;  // image of the group member who welcomes the player
    };
    // Scrolls to the given day, or to the last one if `dataIndex` is negative. If `dataIndex` is too large, scrolls to
    // the second day.
    void JumpToDataIndex(int dataIndex, bool isTween);
    void OnBack() override;
    static void VisitFields(auto& visit) {
        using Self = ComebackAttendancePopup;
        MessagePopup::VisitFields(visit), visit("list", &Self::list), visit("member", &Self::member);
    }

private:
    void OnPopupDidStart() override;
    void ClaimReward() {  // raises the event only once, because the reward can't be claimed twice
        if (!std::exchange(isClaimed_, true)) DoEvent(EVENT::Reward);
    }
    Ref<host::List> list;
    Ref<host::RawImage> member;
    bool isClaimed_ = false;
};

// Shows returning players their attendance calendar, where they claim today's reward.
class ComebackAttendancePresenter : public IPresenter {
    host::Routine Run() override;
};

}
