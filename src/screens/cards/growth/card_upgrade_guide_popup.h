#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_large_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

class CardUpgradeGuideCellView : public View {
public:
    struct Param {
        CardLargeView::Param cardParam;
    };
    void SetData(const Param& param, std::function<void(int index)> callback) {
        card->Refresh(param.cardParam), callback_ = std::move(callback);
    }
    void OnTap() { callback_(object().tag); }
    static void Fields(auto& f) {
        using T = CardUpgradeGuideCellView;
        View::Fields(f), f("card", &T::card), f("OnTap", &T::OnTap);
    }

private:
    Ref<CardLargeView> card;
    std::function<void(int index)> callback_;
};

// Lists cards at their maximum level, which can be upgraded. Each tab shows the cards of one grade.
class CardUpgradeGuidePopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Upgrade_Guide";
    enum class EventType { Tab, Card };  // event value: the index of the tab or card
    struct Param : Popup::Param {
        std::vector<std::string> btnTabText;
        int tabIndex = 0;
        std::string notice, empty;
        CardGrade gradeBefore{}, gradeAfter{};
        std::vector<CardUpgradeGuideCellView::Param> cellParams;
    };
    void OnTab(ExpandButton& button) { DoEvent(EventType::Tab, {.number = double(button.object().tag)}); }
    void Update() override;
    static void Fields(auto& f) {
        using T = CardUpgradeGuidePopup;
        Popup::Fields(f), f("gradeSprites", &T::gradeSprites), f("btnTab", &T::btnTab);
        f("layoutFew", &T::layoutFew), f("layoutOther", &T::layoutOther), f("gradeBefore", &T::gradeBefore);
        f("gradeAfter", &T::gradeAfter), f("notice", &T::notice), f("empty", &T::empty), f("left", &T::left);
        f("right", &T::right), f("OnTab", &T::OnTab);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void SetTab(int index);
    void Fill(CardUpgradeGuideCellView& cell, int index);

    Ref<SpritesComponent> gradeSprites;  // indexed by CardGrade
    std::vector<Ref<ExpandButton>> btnTab;
    std::vector<Ref<CardUpgradeGuideCellView>> layoutFew;  // centred; used instead of the list if there are few cards
    Ref<host::List> layoutOther;
    Ref<host::Image> gradeBefore, gradeAfter;
    Ref<host::Text> notice, empty;
    Ref<host::SceneObject> left, right;  // arrows, visible if there are more cards on that side
};

}
