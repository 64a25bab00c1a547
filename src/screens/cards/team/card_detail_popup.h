/*
 * Defines a popup that shows one card together with its artist and album. The caller fills Param
 * with localized headers and values, and OnPopupDidStart() copies them into the views that
 * VisitFields() exposes by name. The popup looks nothing up itself, so a caller can show any card
 * for which it can build a Param.
 */
#pragma once
#include "foundation/time/date_time.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The layout name is what callers pass to Popup::Open(), along with a Param of this class.
class CardDetailPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Detail";
    struct Param : Popup::Param {
        std::string artistName, themeName, level;
        CardLargeView::Param cardParam;
        CardAbilityView::Param abilityParam;
        std::string realNameHeader, realName, birthdayHeader, bloodTypeHeader, bloodType;
        // Height and weight share one line. Their headers aren't shown.
        std::string heightHeader, height, weightHeader, weight;
        std::string albumNameHeader, albumName, albumReleaseHeader;
        // Kept as dates rather than text, because the popup formats them itself.
        DateTime birthday, albumRelease;
    };
    static void VisitFields(auto& visit) {
        using Self = CardDetailPopup;
        Popup::VisitFields(visit), visit("artistName", &Self::artistName), visit("themeName", &Self::themeName),
            visit("level", &Self::level);
        visit("levelInterval", &Self::levelInterval), visit("card", &Self::card), visit("ability", &Self::abilityView);
        visit("realName", &Self::realName), visit("birthday", &Self::birthday), visit("bloodType", &Self::bloodType);
        // The name "body" differs from the field's name, so renaming the field must not change the
        // string.
        visit("body", &Self::heightAndWeight), visit("albumName", &Self::albumName);
        visit("albumRelease", &Self::albumRelease);
    }

private:
    void OnPopupDidStart() override;

    // A header and its value, which are always set together by Show().
    struct Line {
        Ref<host::Text> header, value;
        static void VisitFields(auto& visit) { visit("header", &Line::header), visit("value", &Line::value); }
        void Show(const std::string& title, const std::string& text) const { header->text = title, value->text = text; }
    };
    Ref<host::Text> artistName, themeName, level, heightAndWeight;
    float levelInterval = 12;  // gap between the member's name and the card's level
    Ref<CardLargeView> card;
    Ref<CardAbilityView> abilityView;
    Line realName, birthday, bloodType, albumName, albumRelease;
};

}
