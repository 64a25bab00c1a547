/*
 * Fills the popup about the song of the week from its Param. The popup type decides whether the
 * song and which buttons are shown, and the theme limit decides between the row of cards and a
 * plain text. The popup makes no decisions about scenes, as its buttons only raise events for the
 * presenter.
 */
#include "screens/music/appoint_popup.h"

#include "basic/urls_control.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void AppointMusicPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    const bool showsSong = param.popupType == PopupType::AlarmPopup || param.popupType == PopupType::PlayPopup;
    weeklyMusic->SetActive(showsSong);
    if (showsSong) {
        weeklyMusicTitle->text = param.appointMusicTitle, weeklyMusicName->text = param.appointMusicName;
        URLsControl::SetCdnTexture(weeklyMusicImage, param.appointMusicImagePath);
    }
    ShowTheme(param);
    ShowButtons(param);
}

void AppointMusicPopup::ShowTheme(const Param& param) {
    deck->SetActive(param.isThemeLimit), noDeck->SetActive(!param.isThemeLimit);
    if (!param.isThemeLimit) {
        constexpr float margins = 84;
        noTheme->text = param.noThemeText;
        // The background grows with the translated text. A text 216 wide gives an image 300 wide.
        UIExtension::SetWidth(noThemeImage, noTheme->PreferredWidth() + margins);
        return;
    }
    const auto cardCount = int(param.cardParams.size());
    // With three cards, x is 312 - 52 * 2 = 208.
    card->box.pos.x = CardBasePosX - CardIntervalPosX * float(cardCount - 1);
    RefreshCard(param);
    theme->text = param.appointTheme;
}

// Goes through the card views of the layout, not the params. Views without a card are hidden, and
// cards beyond the last view are not shown.
void AppointMusicPopup::RefreshCard(const Param& param) {
    for (size_t i = 0; i < cards.size(); ++i) {
        const bool hasCard = i < param.cardParams.size() && param.cardParams[i];
        cards[i]->object().SetActive(hasCard);
        if (hasCard) cards[i]->Refresh(*param.cardParams[i]);
    }
}

// AlarmPopup has just the OK button, PlayPopup has the shop and play buttons, and NotChangePopup
// has the message with the shop and inventory buttons.
void AppointMusicPopup::ShowButtons(const Param& param) {
    const PopupType type = param.popupType;
    SetMessageVisible(type == PopupType::NotChangePopup);
    SetBtnOkVisible(type == PopupType::AlarmPopup);
    const auto showButton = [](ExpandButton* button, bool isShown, const std::string& text) {
        button->object().SetActive(isShown);
        if (isShown) button->SetText(text);
    };
    showButton(btnShop, type != PopupType::AlarmPopup, param.btnShopText);
    showButton(btnPlay, type == PopupType::PlayPopup, param.btnPlayText);
    showButton(btnInventory, type == PopupType::NotChangePopup, param.btnInventoryText);
}

}
