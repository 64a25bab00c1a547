/*
 * Registers the team popups, their cell view and their presenters, and adds a sample of each popup
 * to the showcase. The samples for equipping and the theme guide go through the real presenters,
 * while the detail sample builds its param here and opens the popup directly. The samples use the
 * player's own cards or album, so the card samples show nothing if there are no selectable cards.
 */
#include "screens/cards/team/register.h"

#include "host/layout/layout.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/team/card_detail_popup.h"
#include "screens/cards/team/card_equip_popup.h"
#include "screens/cards/team/card_equip_presenter.h"
#include "screens/cards/team/card_theme_guide_popup.h"
#include "screens/cards/team/card_theme_guide_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "state/cards/card_screens.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

// Opens a sample popup for the option `--popup CardEquip`. It compares the first card with another one of the same
// member and album or, if there is none, with the last card.
static void ShowEquipPopup() {
    const CardList cards = CardChoice::GetSelectableCards(InventoryState::Info, {});
    if (cards.empty()) return;
    // The last card is the fallback for the selected card. If there is only one card, it is
    // compared with itself.
    CardEquipParam param{cards.back(), cards.front()};
    // The loop doesn't stop at a match, so the last one wins. If cards 0, 2 and 5 are the same
    // member and album, card 0 is compared with card 5.
    for (const CardRef& candidate : cards)
        if (candidate != cards[0] && candidate->IsSameCard(*cards[0]) &&
            candidate->AlbumCode() == cards[0]->AlbumCode())
            param.selectedCard = candidate;
    // This runs the real presenter, so confirming the sample sends a real equip request.
    PresenterFactory::Open(Presenter::CardEquip, param);
}

static void ShowDetailPopup() {
    constexpr int nameTextId = 30300031, weightTextId = 30300032, albumTextId = 30300033, releasedTextId = 30300034;
    const auto getText = [](TextId textId) { return LocaleControl::GetString(textId); };
    const CardList cards = CardChoice::GetSelectableCards(InventoryState::Info, {});
    // The sample needs an artist for the name, birthday and body data, so it opens nothing without
    // one.
    const Artist* artist = cards.empty() ? nullptr : cards[0]->Data->ArtistData();
    if (!artist) return;
    const Card& card = *cards[0];
    CardDetailPopup::Param param;
    param.title = card.CardName();
    param.artistName = artist->Name(), param.themeName = card.ThemeName();
    // The popup shows the level as plain text, so the prefix and number are joined here.
    param.level = getText(CardTextIds::levelPrefix) + std::to_string(card.Level());
    param.cardParam = GetCardLargeParam(card, true), param.abilityParam = GetCardAbilityParam(&card, 0, 0);
    param.realNameHeader = getText(nameTextId), param.realName = artist->RealName();
    param.birthdayHeader = getText(CardTextIds::birthday), param.birthday = artist->Birthday();
    param.bloodTypeHeader = getText(CardTextIds::bloodType), param.bloodType = getText(artist->data.bloodType);
    // The units are part of the value. With 170 and 55, the popup shows "170 cm / 55 kg".
    param.heightHeader = getText(CardTextIds::height), param.height = std::to_string(artist->data.height) + " cm";
    param.weightHeader = getText(weightTextId), param.weight = std::to_string(artist->data.weight) + " kg";
    param.albumNameHeader = getText(albumTextId), param.albumName = card.AlbumName();
    param.albumReleaseHeader = getText(releasedTextId), param.albumRelease = card.AlbumReleaseTime();
    Popup::Open(CardDetailPopup::layout, param);
}

// The presenters are registered under the types that PresenterFactory::Open() takes, including in
// the samples above.
void RegisterCardTeam() {
    using host::Register;
    Register<CardEquipPopup>("CardEquipPopup"), Register<CardDetailPopup>("CardDetailPopup");
    Register<CardThemeGuidePopup>("CardThemeGuidePopup");
    Register<CardThemeGuideCellView>("CardThemeGuideCellView");
    PresenterFactory::Register<CardEquipPresenter>(Presenter::CardEquip);
    PresenterFactory::Register<CardThemeGuidePresenter>(Presenter::CardThemeGuide);
    // The string is the name of the sample, as in `--popup CardEquip`.
    Showcase::AddPopup("CardEquip", &ShowEquipPopup);
    Showcase::AddPopup("CardDetail", &ShowDetailPopup);
    Showcase::AddPopup("CardThemeGuide", [] {
        // The album is read when the sample is opened, not at registration, so it is the one
        // selected at that time.
        PresenterFactory::Open(Presenter::CardThemeGuide, CardThemeGuideParam{Inventory::SelectedAlbum()});
    });
}

}
