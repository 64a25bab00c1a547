#pragma once
#include "host/canvas/text.h"
#include "shared_ui/cards/card_small_view.h"

#include <optional>

namespace velmorine {

// An empty card slot, which can show a group member's name.
class SelectMusicEmptyCardView : public View {
public:
    void SetName(const std::string& name) { artistName->text = name; }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("artistName", &SelectMusicEmptyCardView::artistName);
    }

private:
    Ref<host::Text> artistName;
};

// A card slot. If it has no card, it can show a group member's name instead.
class SelectMusicCardView : public View {
public:
    struct Param {
        std::string artistName;  // shown if the slot is empty
        std::optional<CardSmallView::Param> cardParam;
    };
    void Refresh(const Param& param) {
        card->object().SetActive(param.cardParam.has_value()), empty->object().SetActive(!param.cardParam);
        if (param.cardParam) card->Refresh(*param.cardParam);
        else empty->SetName(param.artistName);
    }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("empty", &SelectMusicCardView::empty),
            visit("card", &SelectMusicCardView::card);
    }

private:
    Ref<SelectMusicEmptyCardView> empty;
    Ref<CardSmallView> card;
};

}
