/*
 * Defines the theme guide popup and the cell that it repeats for each theme. The popup's Param
 * holds one cell Param per theme, in display order, so sorting and filtering must be done before
 * the popup is opened.
 */
#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_small_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// One theme with a fixed row of card slots. SetData() sets every slot, shown or hidden, so a cell
// can be filled again with other data.
class CardThemeGuideCellView : public View {
public:
    struct Param {
        std::string themeName;
        std::vector<CardSmallView::Param> cardParams;  // cards beyond the number of slots aren't shown
    };
    void SetData(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = CardThemeGuideCellView;
        View::VisitFields(visit), visit("themeName", &Self::themeName), visit("items", &Self::items);
    }

private:
    Ref<host::Text> themeName;
    // The card slots from the layout. Their number limits how many cards of a theme are visible.
    std::vector<Ref<CardSmallView>> items;
};

// Lists cards of an album by theme.
class CardThemeGuidePopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Theme_Guide";
    struct Param : Popup::Param {
        std::string albumName;
        std::vector<CardThemeGuideCellView::Param> cellParams;
    };
    static void VisitFields(auto& visit) {
        using Self = CardThemeGuidePopup;
        Popup::VisitFields(visit), visit("albumName", &Self::albumName), visit("themes", &Self::themeList);
    }

private:
    void OnPopupDidStart() override;

    Ref<host::Text> albumName;
    Ref<host::List> themeList;
};

}
