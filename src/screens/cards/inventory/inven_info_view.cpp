/*
 * Presents the selected card, or placeholders if there is none. Refresh passes the parameters to
 * the album, status and ability views, then derives the buttons, event captions and movie from the
 * same Param. Its helpers check `isEmpty` themselves, so stale flags of a former card have no
 * effect on an empty selection.
 */
#include "screens/cards/inventory/inven_info_view.h"

namespace velmorine {

void InvenInfoView::Refresh(const Param& param) {
    albumView->Refresh(param.albumPath, param.albumName);
    statusView->Refresh(param.statusParam);
    abilityView->Refresh(param.abilityParam);
    skill->text = param.skillText, skillInfo->text = param.isEmpty ? "---" : param.skillInfo;
    notice->object().SetActive(param.isEmpty);
    notice->text = param.notice;
    setIcon->SetActive(!param.isEmpty && param.isInUnit);
    ShowButtons(param);
    ShowEvents(param);
    ShowMovie(param);
}

void InvenInfoView::ShowButtons(const Param& param) {
    using enum ExpandButton::ButtonType;
    // These combine the flags with `hasCard`, so an empty selection counts as unlocked and below
    // the maximum level.
    const bool hasCard = !param.isEmpty, isAtMaxLevel = hasCard && param.isMaxLevel, isLocked = hasCard && param.isLock;
    lockButton->SetButtonType(isLocked ? Cyan : Sky);
    lockButton->SetIconSprite(lockIcons->GetSprite(isLocked ? 0 : 1));
    lockButton->SetUsable(hasCard);

    if (favoriteButton) {
        favoriteButton->object().SetActive(hasCard);
        favoriteButton->SetButtonType(param.isFavorite ? Cyan : Sky);
    }

    levelupButton->SetText(param.levelupText), upgradeButton->SetText(param.upgradeText);
    // Exactly one of the two is visible. With no card it is the level-up button, which the next
    // line disables.
    levelupButton->object().SetActive(!isAtMaxLevel), upgradeButton->object().SetActive(isAtMaxLevel);
    levelupButton->SetUsable(hasCard && !isAtMaxLevel);

    if (!param.equipText.empty()) equipButton->SetText(param.equipText);  // if empty, the button keeps its text
    if (!param.unequipText.empty()) unequipButton->SetText(param.unequipText);
    equipButton->object().SetActive(hasCard && !param.isEquip);
    unequipButton->object().SetActive(hasCard && param.isEquip);

    benefitButton->SetText(param.benefitText), benefitButton->SetUsable(hasCard);
    newBenefit->SetActive(hasCard && param.isNewBenefit);
}

void InvenInfoView::ShowEvents(const Param& param) {
    const bool canLevelUp = !param.isEmpty && !param.isMaxLevel;
    const bool hasProbabilityEvent = canLevelUp && param.isOpenProbabilityEvent,
               hasDiscountEvent = canLevelUp && param.isOpenDiscountEvent;
    // Alternation must stop before the captions are set directly, or it could change them again.
    eventCaptions->EnableStop(0);
    // With both events open, the component controls the captions, so the direct switching below is
    // skipped.
    if (hasProbabilityEvent && hasDiscountEvent) return eventCaptions->EnableStart(1, 0);
    probabilityEvent->SetActive(hasProbabilityEvent), discountEvent->SetActive(hasDiscountEvent);
}

void InvenInfoView::ShowMovie(const Param& param) {
    CardLargeView& card = statusView->CardLargeView();
    // Returns to the photo first, so the former card's movie doesn't remain until a new frame
    // arrives.
    card.ChangePhotoView();
    const auto& cardParam = param.statusParam.cardParam;
    const bool hasCard = !param.isEmpty && cardParam;
    // An empty label means that there is no movie to play.
    moviePlayer->Play(hasCard ? cardParam->largeMovieURL : "",
                      [&card = statusView->CardLargeView()](auto frame) { card.ChangeMovieView(std::move(frame)); });
}

}
