#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "screens/cards/inventory/inven_album_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

// Details of a card, with buttons to lock it, level it up and so on.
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
    void ShowLayout() { status->ShowLayout(); }
    void HideLayout() { status->HideLayout(); }

    static void Fields(auto& f) {
        using T = InvenInfoView;
        View::Fields(f), f("status", &T::status), f("ability", &T::ability), f("album", &T::album);
        f("setIcon", &T::setIcon), f("favoriteButton", &T::favoriteButton, true);
        f("skill", &T::skill), f("skillInfo", &T::skillInfo), f("notice", &T::notice);
        f("lockButton", &T::lockButton), f("lockIcons", &T::lockIcons), f("levelupButton", &T::levelupButton);
        f("upgradeButton", &T::upgradeButton), f("equipButton", &T::equipButton);
        f("unequipButton", &T::unequipButton), f("benefitButton", &T::benefitButton), f("newBenefit", &T::newBenefit);
        f("events", &T::events), f("probabilityEvent", &T::probabilityEvent), f("discountEvent", &T::discountEvent);
        f("movie", &T::movie);
        f("OnDetail", &T::RaiseEvent<EventType::Detail>), f("OnLock", &T::RaiseEvent<EventType::Lock>);
        f("OnFavorite", &T::RaiseEvent<EventType::Favorite>);
        f("OnLevelup", &T::RaiseEvent<EventType::Levelup>), f("OnUpgrade", &T::RaiseEvent<EventType::Upgrade>);
        f("OnEquip", &T::RaiseEvent<EventType::Equip>), f("OnUnequip", &T::RaiseEvent<EventType::Unequip>);
        f("OnBenefit", &T::RaiseEvent<EventType::Benefit>);
    }

private:
    template <EventType type> void RaiseEvent() { DoEvent(type); }
    void ShowButtons(const Param& param);
    void ShowEvents(const Param& param);
    void ShowMovie(const Param& param);

    Ref<InvenStatusView> status;
    Ref<CardAbilityView> ability;
    Ref<InvenAlbumView> album;
    Ref<host::Text> skill, skillInfo, notice;
    Ref<ExpandButton> lockButton, levelupButton, upgradeButton, equipButton, unequipButton, benefitButton;
    Ref<ExpandButton> favoriteButton;  // optional
    Ref<SpritesComponent> lockIcons;   // locked and unlocked
    Ref<host::SceneObject> setIcon, newBenefit, probabilityEvent, discountEvent;
    Ref<EnableComponent> events;  // alternates between the two events
    Ref<CardMovie> movie;
};

}
