#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_small_view.h"

namespace velmorine {

// A card or an empty slot in the inventory.
class InvenCardView : public View {
public:
    enum class MarkType { New, Lock, Favorite, Equip, None };
    struct Param {
        std::string artistName;                         // text shown in an empty slot
        std::optional<CardSmallView::Param> cardParam;  // empty if the slot has no card
        bool isNew = false, isLock = false, isEquip = false, isFavorite = false;
        bool useLight = false, isSelected = false;
    };
    using ParamGetter = std::function<std::optional<Param>(int index)>;  // an empty result hides the cell
    using OnClick = std::function<void(int index, bool isLongTap)>;

    void Refresh(const Param& param);
    void SetOnClickListener(OnClick listener) { onClick_ = std::move(listener); }
    bool LightVisible() const { return light && light->isSelfActive(); }
    void SetLightVisible(bool visible) {
        if (light) light->SetActive(visible);
    }
    bool MarkVisible() const { return currentMark_ && currentMark_->isSelfActive(); }
    void SetMarkVisible(bool visible) {
        if (currentMark_) currentMark_->SetActive(visible);
    }
    static void Show(host::List& list, int cardCount, ParamGetter getCardParam, OnClick onClick);

    static void VisitFields(auto& visit) {
        using Self = InvenCardView;
        View::VisitFields(visit), visit("card", &Self::card), visit("empty", &Self::empty),
            visit("emptyText", &Self::emptyText);
        visit("light", &Self::light, true), visit("selected", &Self::selectionFrame, true);
        visit("marks", &Self::marks), visit("markUnder", &Self::markUnder, true), visit("OnTap", &Self::OnTap<false>);
        visit("OnLongTap", &Self::OnTap<true>);
    }

private:
    template <bool isLong> void OnTap() {
        if (const auto listener = onClick_) listener(object().tag, isLong);
    }
    MarkType GetMarkType(const Param& param) const;

    OnClick onClick_;
    Ref<host::SceneObject> currentMark_;  // the current badge, or null
    Ref<CardSmallView> card;
    Ref<host::SceneObject> empty, light, selectionFrame;
    Ref<host::Text> emptyText;
    std::vector<Ref<host::SceneObject>> marks;  // indexed by MarkType; at most one is visible
    Ref<host::SceneObject> markUnder;           // an additional lock icon, for cards that are both in a unit and locked
};

}
