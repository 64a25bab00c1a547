#include "basic/paths/sound_names.h"
#include "foundation/preferences.h"
#include "foundation/text/string_extension.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/time_control.h"
#include "state/cards/card_screens.h"
#include "state/events/game_event_control.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

void InventoryScene::RefreshEvents() {
    Inventory::ProbabilityEventValue = GameEventControl::GetGameEventValue(GameEventType::INTENSIFY_PROBABILITY_UP);
    Inventory::DiscountEventValue = GameEventControl::GetGameEventValue(GameEventType::INTENSIFY_DISCOUNT);
}

void InventoryScene::OnLevelup() {
    PlaySound(PopupSoundType::Select);
    ClearMaterialCards();
    RefreshEvents();
    SetStateLevelup(true, true);
}

void InventoryScene::SetStateLevelup(bool isReload, bool isEventReload) {
    using Event = GameEventControl;
    constexpr auto luck = GameEventType::INTENSIFY_PROBABILITY_UP, discount = GameEventType::INTENSIFY_DISCOUNT;
    const bool isShown = IsIn(StateType::Levelup) && view().LevelupView().object().activeSelf();
    Inventory::UpdateDisplayUnitList();
    Enter(StateType::Levelup);

    std::optional<LevelupPreview> growth;
    if (selectedCard) growth.emplace(*selectedCard, materialCards);
    InvenLevelupView::Param param;
    param.isEmpty = !selectedCard;
    param.statusParam = GetStatusParam(growth ? &*growth : nullptr);
    param.abilityParam =
        GetCardAbilityParam(selectedCard.get(), growth ? growth->score : 0, growth ? growth->energy : 0);
    for (int i = 0; i < Inventory::MaxMaterial; ++i) {
        InvenLevelupView::Material material{GetMaterialCardParam(i), {}};
        if (selectedCard && i < int(materialCards.size())) {
            Card& card = *materialCards[size_t(i)];
            card.IsMaterial = true;
            material.exp = "EXP +" + StringExtension::ToCommaSeparatedStringI(selectedCard->GetMaterialExp(card), 3);
        }
        param.materialParams.push_back(std::move(material));
    }
    param.price = growth ? growth->price : 0;
    param.isOpenProbabilityEventFunc = [] { return Event::IsOpenGameEvent(luck); };
    param.isOpenDiscountEventFunc = [] { return Event::IsOpenGameEvent(discount); };
    param.nowFunc = [] { return TimeControl::CurrentTime(); };
    param.probabilityEventCloseTimeFunc = [] { return Event::GetEventCloseTime(luck); };
    param.discountEventCloseTimeFunc = [] { return Event::GetEventCloseTime(discount); };
    param.probabilityEventText = LocaleControl::GetString(20403602),
    param.discountEventText = LocaleControl::GetString(20403601);
    param.recommendText = LocaleControl::GetString(20404029);

    if (!isShown) view().ShowLevelupLayout(LocaleControl::GetString(30300003));
    view().LevelupView().Refresh(param, isReload, isEventReload);
    ShowCards(isReload, true);
    OpenHelp();
}

bool InventoryScene::TakesMaterial() const {
    return int(materialCards.size()) < Inventory::MaxMaterial &&
           !LevelupPreview(*selectedCard, materialCards).isMaxLevel;
}

void InventoryScene::RegistMaterialCard(const CardRef& card) {
    card->IsMaterial = true;
    materialCards.push_back(card);
    view().LevelupView().SetMaterialScroll(materialCards.size() > 5 ? 0 : 1);
}

void InventoryScene::UnregistMaterialCard(const CardRef& card) {
    card->IsMaterial = false;
    std::erase(materialCards, card);
    view().LevelupView().SetMaterialScroll(materialCards.size() > 4 ? 0 : 1);
}

void InventoryScene::OnLevelupCard(const CardRef& card) {
    if (!selectedCard) {
        PlaySound(PopupSoundType::Small);
        SetCard(card);
        return SetStateLevelup(true, false);
    }
    if (card->IsMaterial) {
        PlaySound(PopupSoundType::Cancel);
        UnregistMaterialCard(card);
    } else if (TakesMaterial()) {
        PlaySound(PopupSoundType::Equip);
        RegistMaterialCard(card);
    } else {
        return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    }
    SetStateLevelup(false, false);
}

void InventoryScene::OnLevelupMaterial(int index) {
    if (index < 0 || index >= int(materialCards.size())) return;
    host::Canvas::Get().Guard();  // a double click must not remove the next card, which moves into this slot
    PlaySound(PopupSoundType::Cancel);
    UnregistMaterialCard(CardRef(materialCards[size_t(index)]));
    SetStateLevelup(false, false);
}

void InventoryScene::OnLevelupSelectedCard() {
    if (!selectedCard) return;
    PlaySound(PopupSoundType::Cancel);
    SetCard({});
    ClearMaterialCards();
    RefreshEvents();
    SetStateLevelup(true, false);
}

bool InventoryScene::ForgetLostCard() {
    if (!selectedCard || Inventory::GetCard(selectedCard->ObjectId())) return false;
    SetCard({});
    return true;
}

host::Routine InventoryScene::OnLevelupExecute() {
    if (materialCards.empty() || !selectedCard) co_return;
    PlaySound(PopupSoundType::Select);
    co_await PresenterFactory::Run(Presenter::CardLevelup, CardLevelupParam{selectedCard, materialCards});
    ClearMaterialCards();
    ForgetLostCard();
    if (selectedCard && selectedCard->IsMaxLevel()) {
        OrderlyStateList();  // Back then skips the level-up
        SetStateInfo(true, true);
    } else {
        RefreshEvents();
        SetStateLevelup(true, false);
    }
}

// Automatic selection of materials: the weakest cards that match the player's filters

void InventoryScene::OnAutoRegist() {
    if (!selectedCard) return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    PlaySound(PopupSoundType::Select);
    RecommendedRegistParam param;
    param.grade = Preferences::GetInt("RecommendGrade"), param.level = Preferences::GetInt("RecommendLevel");
    param.attributes = CardChoice::FilterOf(CardChoice::By::RecommendAttribute);
    param.members = CardChoice::FilterOf(CardChoice::By::RecommendMember);
    param.ok = [scene = Ref(this)](const RecommendedRegistParam& chosen) {
        if (scene) scene->ChooseMaterials(chosen);
    };
    PresenterFactory::Open(Presenter::RecommendedRegist, param);
}

void InventoryScene::ChooseMaterials(const RecommendedRegistParam& wish) {
    Preferences::SetInt("RecommendGrade", wish.grade), Preferences::SetInt("RecommendLevel", wish.level);
    CardChoice::SetFilter(CardChoice::By::RecommendAttribute, wish.attributes);
    CardChoice::SetFilter(CardChoice::By::RecommendMember, wish.members);
    ClearMaterialCards();
    if (!selectedCard) return;
    CardList candidates;
    for (const CardRef& card : Inventory::CardMap)
        if (card->Data && !card->IsBenefit() && card != selectedCard && !card->IsLock() &&
            !Inventory::IsEquipAllUnit(*card) && int(card->Grade()) <= wish.grade &&
            (wish.level != 0 || card->Level() <= 1) && CardChoice::Passes(wish.attributes, card->Attribute()) &&
            CardChoice::Passes(wish.members, card->ArtistCode()))
            candidates.push_back(card);
    std::ranges::sort(candidates, {},
                      [](const CardRef& card) { return std::pair(card->StatSummary(), card->ObjectId()); });
    for (const CardRef& card : candidates) {
        if (!TakesMaterial()) break;
        RegistMaterialCard(card);
    }
    SetStateLevelup(false, false);
}

}
