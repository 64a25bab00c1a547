/*
 * Declares the detail panel for one card, built from smaller views for album, status and abilities
 * plus a row of action buttons. Data flows in through a single Param given to Refresh, and button
 * presses flow out as EventType values without further data. The owner therefore has to know which
 * card is shown when it handles an event. Refresh expects a complete Param, since it rewrites the
 * whole panel and doesn't merge with earlier values.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "screens/cards/inventory/inven_album_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

class InvenInfoView : public View {
public:
    enum class EventType { Detail, Favorite, Lock, Levelup, Upgrade, Equip, Unequip, Benefit };
    struct Param {
        // If `isEmpty` is set, the panel shows `notice`, and the other flags in this struct don't
        // affect it.
        bool isEmpty = false, isFavorite = false, isLock = false, isMaxLevel = false;
        bool isEquip = false, isInUnit = false;  // isEquip: in its album's team; isInUnit: in the selected unit
        std::string albumName;
        WWWFile::DownloadPath albumPath;
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        // `equipText` and `unequipText` may stay empty to keep the current captions; the other
        // texts are written as they are.
        std::string notice, upgradeText, levelupText, benefitText, unequipText, equipText, skillText, skillInfo;
        // The two event flags count only for a card that can still gain levels.
        bool isOpenProbabilityEvent = false, isOpenDiscountEvent = false, isNewBenefit = false;
    };
    void Refresh(const Param& param);
    void ShowLayout() { statusView->ShowLayout(); }
    void HideLayout() { statusView->HideLayout(); }

    static void VisitFields(auto& visit) {
        using Self = InvenInfoView;
        View::VisitFields(visit), visit("status", &Self::statusView), visit("ability", &Self::abilityView),
            visit("album", &Self::albumView);
        // The last argument marks the field as optional, and ShowButtons tests it before use. The
        // other references are used untested, so a layout has to supply them.
        visit("setIcon", &Self::setIcon), visit("favoriteButton", &Self::favoriteButton, true);
        visit("skill", &Self::skill), visit("skillInfo", &Self::skillInfo), visit("notice", &Self::notice);
        visit("lockButton", &Self::lockButton), visit("lockIcons", &Self::lockIcons);
        visit("levelupButton", &Self::levelupButton), visit("upgradeButton", &Self::upgradeButton);
        visit("equipButton", &Self::equipButton), visit("unequipButton", &Self::unequipButton);
        visit("benefitButton", &Self::benefitButton), visit("newBenefit", &Self::newBenefit);
        visit("events", &Self::eventCaptions), visit("probabilityEvent", &Self::probabilityEvent);
        visit("discountEvent", &Self::discountEvent), visit("movie", &Self::moviePlayer);
        visit("OnDetail", &Self::RaiseEvent<EventType::Detail>), visit("OnLock", &Self::RaiseEvent<EventType::Lock>);
        visit("OnFavorite", &Self::RaiseEvent<EventType::Favorite>);
        visit("OnLevelup", &Self::RaiseEvent<EventType::Levelup>);
        visit("OnUpgrade", &Self::RaiseEvent<EventType::Upgrade>);
        visit("OnEquip", &Self::RaiseEvent<EventType::Equip>);
        visit("OnUnequip", &Self::RaiseEvent<EventType::Unequip>);
        visit("OnBenefit", &Self::RaiseEvent<EventType::Benefit>);
    }

private:
    // Creates one handler without parameters for each event, which VisitFields can register by
    // name. A new EventType needs its own line there to be raised by a button.
    template <EventType type> void RaiseEvent() { DoEvent(type); }
    void ShowButtons(const Param& param);
    void ShowEvents(const Param& param);
    void ShowMovie(const Param& param);

    Ref<InvenStatusView> statusView;
    Ref<CardAbilityView> abilityView;
    Ref<InvenAlbumView> albumView;
    Ref<host::Text> skill, skillInfo, notice;
    Ref<ExpandButton> lockButton, levelupButton, upgradeButton, equipButton, unequipButton, benefitButton;
    Ref<ExpandButton> favoriteButton;  // null if the layout has no such button
    Ref<SpritesComponent> lockIcons;   // [0]: locked; [1]: unlocked
    Ref<host::SceneObject> setIcon, newBenefit, probabilityEvent, discountEvent;
    Ref<EnableComponent> eventCaptions;  // alternates between the captions of two events
    // Delivers frames to the large card inside `statusView`, which replaces its photo with them.
    Ref<CardMovie> moviePlayer;
};

}
