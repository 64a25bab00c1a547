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
    void ShowLayout() { status->ShowLayout(); }
    void HideLayout() { status->HideLayout(); }

    static void Fields(auto& field) {
        using T = InvenInfoView;
        View::Fields(field), field("status", &T::status), field("ability", &T::ability), field("album", &T::album);
        field("setIcon", &T::setIcon), field("favoriteButton", &T::favoriteButton, true);
        field("skill", &T::skill), field("skillInfo", &T::skillInfo), field("notice", &T::notice);
        field("lockButton", &T::lockButton), field("lockIcons", &T::lockIcons),
            field("levelupButton", &T::levelupButton);
        field("upgradeButton", &T::upgradeButton), field("equipButton", &T::equipButton);
        field("unequipButton", &T::unequipButton), field("benefitButton", &T::benefitButton),
            field("newBenefit", &T::newBenefit);
        field("events", &T::events), field("probabilityEvent", &T::probabilityEvent),
            field("discountEvent", &T::discountEvent);
        field("movie", &T::movie);
        field("OnDetail", &T::RaiseEvent<EventType::Detail>), field("OnLock", &T::RaiseEvent<EventType::Lock>);
        field("OnFavorite", &T::RaiseEvent<EventType::Favorite>);
        field("OnLevelup", &T::RaiseEvent<EventType::Levelup>), field("OnUpgrade", &T::RaiseEvent<EventType::Upgrade>);
        field("OnEquip", &T::RaiseEvent<EventType::Equip>), field("OnUnequip", &T::RaiseEvent<EventType::Unequip>);
        field("OnBenefit", &T::RaiseEvent<EventType::Benefit>);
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
    Ref<ExpandButton> favoriteButton;  // null if the layout has no such button
    Ref<SpritesComponent> lockIcons;   // first the locked icon, then the unlocked one
    Ref<host::SceneObject> setIcon, newBenefit, probabilityEvent, discountEvent;
    Ref<EnableComponent> events;  // alternates between the two event captions
    Ref<CardMovie> movie;
};

}
