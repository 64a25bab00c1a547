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
        bool isEmpty = false, isFavorite = false, isLock = false, isMaxLevel = false;
        bool isEquip = false, isInUnit = false;  // isEquip: in its album's team; isInUnit: in the selected unit
        std::string albumName;
        WWWFile::DownloadPath albumPath;
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        std::string notice, upgradeText, levelupText, benefitText, unequipText, equipText, skillText, skillInfo;
        bool isOpenProbabilityEvent = false, isOpenDiscountEvent = false, isNewBenefit = false;
    };
    void Refresh(const Param& param);
    void ShowLayout() { statusView->ShowLayout(); }
    void HideLayout() { statusView->HideLayout(); }

    static void VisitFields(auto& visit) {
        using T = InvenInfoView;
        View::VisitFields(visit), visit("status", &T::statusView), visit("ability", &T::abilityView),
            visit("album", &T::albumView);
        visit("setIcon", &T::setIcon), visit("favoriteButton", &T::favoriteButton, true);
        visit("skill", &T::skill), visit("skillInfo", &T::skillInfo), visit("notice", &T::notice);
        visit("lockButton", &T::lockButton), visit("lockIcons", &T::lockIcons),
            visit("levelupButton", &T::levelupButton);
        visit("upgradeButton", &T::upgradeButton), visit("equipButton", &T::equipButton);
        visit("unequipButton", &T::unequipButton), visit("benefitButton", &T::benefitButton),
            visit("newBenefit", &T::newBenefit);
        visit("events", &T::eventCaptions), visit("probabilityEvent", &T::probabilityEvent),
            visit("discountEvent", &T::discountEvent);
        visit("movie", &T::moviePlayer);
        visit("OnDetail", &T::RaiseEvent<EventType::Detail>), visit("OnLock", &T::RaiseEvent<EventType::Lock>);
        visit("OnFavorite", &T::RaiseEvent<EventType::Favorite>);
        visit("OnLevelup", &T::RaiseEvent<EventType::Levelup>), visit("OnUpgrade", &T::RaiseEvent<EventType::Upgrade>);
        visit("OnEquip", &T::RaiseEvent<EventType::Equip>), visit("OnUnequip", &T::RaiseEvent<EventType::Unequip>);
        visit("OnBenefit", &T::RaiseEvent<EventType::Benefit>);
    }

private:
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
    Ref<CardMovie> moviePlayer;
};

}
