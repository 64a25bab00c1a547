/*
 * Holds what the guide shows and passes clicks outwards. A cell draws one card and reports its
 * object's tag through the callback from its last SetData; the popup turns that number, or the tag
 * of a clicked tab button, into an event. The view references aren't assigned in these classes but
 * exposed by name through VisitFields.
 */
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
    // Replaces the callback together with the card, so a cell that is filled again follows its
    // newest data.
    void SetData(const Param& param, std::function<void(int index)> onClick) {
        card->Refresh(param.cardParam), onClick_ = std::move(onClick);
    }
    // Needs an earlier SetData, since calling an empty std::function throws. The tag must equal
    // the cell's index in `cellParams`, because the receiver looks up the card by it.
    void OnTap() { onClick_(object().tag); }
    static void VisitFields(auto& visit) {
        using Self = CardUpgradeGuideCellView;
        View::VisitFields(visit), visit("card", &Self::card), visit("OnTap", &Self::OnTap);
    }

private:
    Ref<CardLargeView> card;
    std::function<void(int index)> onClick_;
};

// Suggests cards to upgrade, divided into tabs by grade.
class CardUpgradeGuidePopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Upgrade_Guide";
    enum class EventType { Tab, Card };  // both carry the index of the clicked tab or card
    struct Param : Popup::Param {
        std::vector<std::string> btnTabText;
        int tabIndex = 0;
        std::string notice, empty;
        CardGrade gradeBefore{}, gradeAfter{};
        // Holds the cards of the open tab only, in the order that the Card event's index refers
        // to.
        std::vector<CardUpgradeGuideCellView::Param> cellParams;
    };
    void OnTab(ExpandButton& button) { DoEvent(EventType::Tab, {.number = double(button.object().tag)}); }
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = CardUpgradeGuidePopup;
        Popup::VisitFields(visit), visit("gradeSprites", &Self::gradeSprites), visit("btnTab", &Self::btnTab);
        visit("layoutFew", &Self::layoutFew), visit("layoutOther", &Self::layoutOther);
        visit("gradeBefore", &Self::gradeBefore), visit("gradeAfter", &Self::gradeAfter);
        visit("notice", &Self::notice), visit("empty", &Self::empty), visit("left", &Self::left);
        visit("right", &Self::right), visit("OnTab", &Self::OnTab);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void SetTab(int tabIndex);
    void FillCell(CardUpgradeGuideCellView& cell, int cellIndex);

    Ref<SpritesComponent> gradeSprites;  // indexed by CardGrade
    std::vector<Ref<ExpandButton>> btnTab;
    std::vector<Ref<CardUpgradeGuideCellView>> layoutFew;  // used instead of the list if there are only a few cards
    Ref<host::List> layoutOther;
    Ref<host::Image> gradeBefore, gradeAfter;
    Ref<host::Text> notice, empty;
    Ref<host::SceneObject> left, right;  // arrows, visible if there are more cards on that side
};

}
