/*
 * Fills the card info panel and handles its buttons. GetInfoParam turns the selected card, or its
 * absence, into one parameter object, and SetStateInfo records the visit, hands that object to the
 * view and redraws the card list. Favorite, lock and unequip share ChangeSelectedCard, which sends
 * the request, reports the result, drops the selection if the card is gone and ends in
 * SetStateInfo. Equipping runs a presenter instead but finishes with the same two steps.
 */
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "network/api_except_control.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/growth/card_errors.h"
#include "screens/cards/inventory/full_length_popup.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/card_book_control.h"
#include "state/cards/card_screens.h"
#include "state/events/game_event_control.h"

namespace velmorine {

using Inventory = InventoryControl;

// Starts from the card's present level and adds the gains of `preview` on top. The info panel
// passes no preview and so shows the level as it is. Without a selected card, just the header text
// is set.
CardLevelView::Param InventoryScene::GetCardLevelParam(const LevelupPreview* preview) const {
    if (!selectedCard) return {.levelHeader = LocaleControl::GetString(CardTextIds::levelPrefix)};
    CardLevelView::Param param = velmorine::GetCardLevelParam(*selectedCard);
    if (!preview) return param;
    param.isMaxLevel = preview->isMaxLevel, param.increaseLevel = preview->levelGain;
    param.increaseExp = preview->exp, param.increaseMaxExp = preview->maxExp, param.materialExp = preview->materialExp;
    return param;
}

// Shared by the info and level-up panels. The artist and the card are tested separately, because
// SetCard leaves selectedArtist null for a card that has no Data.
InvenStatusView::Param InventoryScene::GetStatusParam(const LevelupPreview* preview) const {
    InvenStatusView::Param param;
    param.artistName = selectedArtist ? selectedArtist->Name() : "---";
    param.realName = selectedArtist ? selectedArtist->RealName() : "---";
    param.cardName = selectedCard ? selectedCard->CardName() : "---";
    param.levelParam = GetCardLevelParam(preview);
    if (selectedCard) param.cardParam = GetCardLargeParam(*selectedCard, true), param.isEquip = selectedCard->IsEquip();
    return param;
}

std::string InventoryScene::GetSkillText(const Card* card) {
    if (!card) return "---";
    return card->SkillData ? card->SkillData->LocaleName() : LocaleControl::GetString(CardTextIds::noSkill);
}

InvenInfoView::Param InventoryScene::GetInfoParam() const {
    const Card* card = selectedCard.get();
    InvenInfoView::Param param;
    param.isEmpty = !card;
    // A selected card shows its own album, which may differ from the selected one. Without a card
    // the selected album is used, and if no album is found the name and path keep their defaults.
    if (const Album* album = card ? Inventory::GetAlbum(card->AlbumCode()) : Inventory::SelectedAlbum())
        param.albumName = album->Data->Name(), param.albumPath = album->Data->ImageSmallPath();
    param.statusParam = GetStatusParam();
    // The two zeros are the score and energy gains, which the level-up panel takes from its
    // preview.
    param.abilityParam = GetCardAbilityParam(card, 0, 0);
    param.notice = LocaleControl::GetString(CardTextIds::pickAnyCard),
    param.upgradeText = LocaleControl::GetString(CardTextIds::upgrade),
    param.levelupText = LocaleControl::GetString(CardTextIds::levelUp);
    param.benefitText = LocaleControl::GetString(CardTextIds::benefits),
    param.skillText = LocaleControl::GetString(CardTextIds::skill), param.skillInfo = GetSkillText(card);
    param.isOpenProbabilityEvent = GameEventControl::IsOpenGameEvent(GameEventType::INTENSIFY_PROBABILITY_UP);
    param.isOpenDiscountEvent = GameEventControl::IsOpenGameEvent(GameEventType::INTENSIFY_DISCOUNT);
    // Code above this line must work without a card, while the code below dereferences it.
    if (!card) return param;
    // Replaces the value set above: for a selected card, the plus figures come from the card's
    // entity, not from level-up gains.
    param.abilityParam = {.score = card->Score(),
                          .scorePlus = card->Entity.totalExtScore,
                          .energy = card->Energy(),
                          .energyPlus = card->Entity.totalExtEnergy};
    param.isLock = card->IsLock(), param.isMaxLevel = card->IsMaxLevel();
    param.isEquip = card->IsEquip(), param.isInUnit = Inventory::IsEquipCard(*card);
    param.isNewBenefit = CardBookControl::UnlockableCard(card->Code());
    return param;
}

void InventoryScene::SetStateInfo(bool isReload, bool isRefreshScroller) {
    // Read first, so that it describes the panel as it was before this call.
    const bool wasShown = view().InfoView().object().isSelfActive();
    // Must come before PushState, which copies materialCards into the history. An info visit is
    // therefore stored without materials.
    ClearMaterialCards();
    PushState(StateType::Info);
    // Skipped when the panel is already visible and the list needn't reload, for example after
    // locking a card. Refresh alone then updates the contents.
    if (!wasShown || isReload) view().ShowInfoLayout(LocaleControl::GetString(CardTextIds::cardInfoTitle));
    view().InfoView().Refresh(GetInfoParam());
    ShowCards(isReload, isRefreshScroller);
    OpenHelp();
}

void InventoryScene::ShowCardInfo(const CardRef& card) {
    PlaySound(PopupSoundType::Small);
    if (Inventory::GetAlbum(card->AlbumCode())) Inventory::SelectAlbumCode(card->AlbumCode());
    // Must come before SetStateInfo, which reads selectedCard both for the history entry and for
    // the panel.
    SetCard(card);
    SetStateInfo(reloadList, keepPosition);
}

void InventoryScene::OnDetail() {
    if (!selectedCard || !selectedCard->Data) return;
    PlaySound(PopupSoundType::Select);
    FullLengthPopup::Open(*selectedCard->Data);
}

// Sends a request that changes the selected card. On success, shows a toast with the text `successTextId`.
host::Routine InventoryScene::ChangeSelectedCard(Answer<int> (*sendRequest)(CardRef card), int successTextId) {
    const CardRef card = selectedCard;
    if (!card) co_return;
    int responseCode = 0;
    {
        // The enclosing braces end this object's lifetime once the answer has arrived, before a
        // toast or an error is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await sendRequest(card);
    }
    // Success and a missing card both continue to the refresh below. Any other code is passed to
    // ApiExceptControl and ends the routine with the panel unchanged.
    if (responseCode == ResponseCode::OK) Toast::Active(LocaleControl::GetString(successTextId));
    else if (responseCode == ResponseCode::NOT_EXIST_CARD) co_await TryShowCardError(responseCode);
    else co_return ApiExceptControl::Except(responseCode);
    // The result doubles as the reload flag: a lost card reloads the list, while a card that still
    // exists just has its panel refreshed.
    const bool isCardLost = DeselectCardIfLost();
    SetStateInfo(isCardLost, scrollToStart);
}

void InventoryScene::OnFavorite() {
    PlaySound(PopupSoundType::Select);
    Start(ChangeSelectedCard(&Inventory::FavoriteCard, CardTextIds::newFavorite));
}

void InventoryScene::OnLock() {
    if (!selectedCard) return;
    // Without this, a double click could send the same request twice or, once the first answer is
    // in, undo the change.
    host::Canvas::Get().IgnoreSecondPress();
    SoundFx::Play(SoundNames::SOUND_LOCK_CARD_INVENTORY);
    // Read once, so that the request and the toast text match: a locked card gets Unlock together
    // with the "unlocked" text.
    const bool isLocked = selectedCard->IsLock();
    Start(ChangeSelectedCard(isLocked ? &Inventory::Unlock : &Inventory::Lock,
                             isLocked ? CardTextIds::unlocked : CardTextIds::locked));
}

// Returns the card in the album's team that shows the same member as `card`, or null if there is none.
static CardRef FindTeamCard(const Album* album, const Card& card) {
    if (!album) return {};
    // Entries of `Cards` can be null, so each is tested before IsSameCard is called on it.
    const auto it =
        std::ranges::find_if(album->Cards, [&](const CardRef& other) { return other && other->IsSameCard(card); });
    return it == album->Cards.end() ? nullptr : *it;
}

host::Routine InventoryScene::OnEquip() {
    const CardRef card = selectedCard;
    if (!card) co_return;
    const Album* album = Inventory::GetAlbum(card->AlbumCode());  // may differ from the selected album
    co_await PresenterFactory::Run(PresenterFactory::Type::CardEquip, CardEquipParam{card, FindTeamCard(album, *card)});
    // The presenter's result isn't examined. The panel is refreshed however the presenter ended,
    // and the selection is dropped if the card no longer exists.
    const bool isCardLost = DeselectCardIfLost();
    SetStateInfo(isCardLost, scrollToStart);
}

void InventoryScene::OnUnequip() {
    PlaySound(PopupSoundType::Cancel);
    Start(ChangeSelectedCard(&Inventory::Unequip, CardTextIds::removedFromTeam));
}

void InventoryScene::OnBenefit() {
    PlaySound(PopupSoundType::Select);
    if (!selectedCard || !selectedCard->Data) return;
    LoadingIndicator::Active();
    // Must happen before the scene changes, because OnClose empties stateLists. OnLayout uses the
    // saved values to reopen the inventory at this card with the same Back history.
    Inventory::SaveSceneState(selectedCard, stateLists, selectedUnitCardIndex);
    CardBookControl::SetCardBookStateType(CardBookState::CardDetail, selectedCard->ArtistCode(), selectedCard->Code());
    SetStateOpenScene(SCENE_TYPE::CardBook);
}

}
