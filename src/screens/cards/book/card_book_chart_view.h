#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A member in the card book's chart, with the player's friendship level and percentage of unlocked benefits.
class CardBookChartCellView : public View {
public:
    struct Param {
        int16_t member = 0;
        float rate = 0;  // percentage of unlocked benefits
        std::string name;
        host::Color artistColor;
        WWWFile::DownloadPath imagePath, namePath;
        bool isNewBenefit = false;  // whether to show a "new" badge; see CardBookControl::HasNewMark()
        // Friendship level, current points, and points needed for the next level
        int level = 1, friendship_Now = 0, friendship_Next = 0;
    };
    using OnClick = std::function<void(int16_t member)>;
    void Refresh(const Param& param, OnClick onClick);

    static void VisitFields(auto& visit) {
        using Self = CardBookChartCellView;
        View::VisitFields(visit), visit("photo", &Self::photo), visit("nameImage", &Self::nameImage),
            visit("name", &Self::name);
        visit("rateBar", &Self::rateBar), visit("rate", &Self::rate), visit("gauge", &Self::friendshipGauge);
        visit("GaugeRateNow", &Self::GaugeRateNow), visit("GaugeRateMax", &Self::GaugeRateMax);
        visit("RateValue", &Self::RateValue), visit("newIcon", &Self::newIcon), visit("OnTap", &Self::OnTap);
    }

private:
    void OnTap() { onClick_(memberCode_); }
    Ref<host::RawImage> photo, nameImage;
    Ref<host::Text> name, rate, GaugeRateNow, GaugeRateMax, RateValue;
    Ref<host::Image> rateBar, friendshipGauge;
    Ref<host::SceneObject> newIcon;
    int16_t memberCode_ = 0;
    OnClick onClick_;
};

class CardBookChartView : public View {
public:
    enum class EventType { MemberDetail };  // MemberDetail carries the clicked member's code
    struct Param {
        std::vector<CardBookChartCellView::Param> cellParams;
    };
    void Refresh(Param param);

    static void VisitFields(auto& visit) {
        using Self = CardBookChartView;
        View::VisitFields(visit), visit("members", &Self::memberList);
    }

private:
    void OnMemberDetail(int16_t member) { DoEvent(EventType::MemberDetail, {.number = double(member)}); }
    Ref<host::List> memberList;
};

}
