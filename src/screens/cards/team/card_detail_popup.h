#pragma once
#include "foundation/time/date_time.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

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
        DateTime birthday, albumRelease;
    };
    static void Fields(auto& field) {
        using T = CardDetailPopup;
        Popup::Fields(field), field("artistName", &T::artistName), field("themeName", &T::themeName),
            field("level", &T::level);
        field("levelInterval", &T::levelInterval), field("card", &T::card), field("ability", &T::ability);
        field("realName", &T::realName), field("birthday", &T::birthday), field("bloodType", &T::bloodType),
            field("body", &T::body);
        field("albumName", &T::albumName), field("albumRelease", &T::albumRelease);
    }

private:
    void OnPopupDidStart() override;

    struct Line {
        Ref<host::Text> header, value;
        static void Fields(auto& field) { field("header", &Line::header), field("value", &Line::value); }
        void Show(const std::string& title, const std::string& text) const { header->text = title, value->text = text; }
    };
    Ref<host::Text> artistName, themeName, level, body;
    float levelInterval = 12;  // gap between the card's name and its level
    Ref<CardLargeView> card;
    Ref<CardAbilityView> ability;
    Line realName, birthday, bloodType, albumName, albumRelease;
};

}
