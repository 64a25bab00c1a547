/*
 * Makes the card reveal available to the rest of the program. RegisterReveal registers the
 * components by name, sets the function pointer that leads to OpenCardPacks, and adds showcase
 * popups. The showcases run on packs that MakeSamplePack builds from the card list, so they need
 * no purchase.
 */
#include "screens/store/reveal/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/store/reveal/card_pack_presenter.h"
#include "screens/store/reveal/cards_got_popup.h"
#include "screens/store/reveal/gacha_popup.h"
#include "screens/store/reveal/gacha_sound.h"
#include "screens/store/reveal/stage_light.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

// Passed for the sample packs of type CardPackSpecial, which are given no pack image.
constexpr int noPackSprite = -1;

// Creates a pack with one card per letter in `grades`, such as "CCBR".
ProvideControl::CardRaw MakeSamplePack(std::string_view grades, ItemCategory category, int spriteIndex) {
    ProvideControl::CardRaw pack{.ItemType = category, .PackSpriteIndex = spriteIndex};
    auto& designs = CardDataWrapper::CardList();
    // An empty card list gives a pack without cards, which also keeps the modulo below from
    // dividing by zero.
    for (size_t i = 0; i < grades.size() && !designs.empty(); ++i) {
        // Steps of 7 spread the samples over the list and wrap around: with 20 designs, the first
        // four cards use 0, 7, 14 and 1.
        const CardDesign& design = designs[i * 7 % designs.size()];
        // The letter's position becomes the grade's value, so 'C' gives 0 and 'R' gives 4. Letters
        // outside this string have no valid grade and must not be passed.
        const auto grade = CardGrade(std::string_view("CBASR").find(grades[i]));
        pack.Cards.push_back(std::make_shared<Card>(CardEntity{.card = design.Code(), .grade = grade, .level = 1}));
    }
    return pack;
}

void OpenSamplePack(std::string_view grades, ItemCategory category, int spriteIndex, bool isPurchase) {
    // The reveal takes many frames, so it is handed to the task manager and this function returns
    // at once.
    CoroutineTaskManager::AddTask(
        OpenCardPacks({MakeSamplePack(grades, category, spriteIndex)}, {.isPurchase = isPurchase}, {}));
}

void ShowSampleCards() {
    // Packs of 10 and 14 cards, to show the popup with several packs of different sizes.
    auto param = CardsGotPopup::MakeParam({MakeSamplePack("CCBACBCRBC", ItemCategory::CardPackNormal, 1),
                                           MakeSamplePack("CSBCCBABCCBACB", ItemCategory::CardPackNormal, 1)});
    param.SetTexts(CardsGotPopup::textId);
    Popup::Open(CardsGotPopup::layout, param);
}

}

void RegisterReveal() {
    using host::Register;
    Register<GachaPopup>("GachaPopup"), Register<GachaSound>("GachaSound"), Register<StageLight>("StageLight");
    Register<CardsGotPopup>("CardsGotPopup");
    Register<CardGetPopup>("CardGetPopup"), Register<CardGetPopup::Layout>("CardGetLayout");
    Register<AppearCardUnitView>("AppearCardUnitView"), Register<OpenCardPackView>("OpenCardPackView");
    // ProvidePresenter reaches the reveal through this pointer, so it must be set before packs are
    // opened that way.
    ProvidePresenter::OpenCardPacks = &OpenCardPacks;

    Showcase::AddPopup("CardGetOne", [] { OpenSamplePack("A", ItemCategory::CardPackSpecial, noPackSprite, false); });
    Showcase::AddPopup("CardGetTen",
                       [] { OpenSamplePack("CCBACBCRBC", ItemCategory::CardPackSpecial, noPackSprite, false); });
    Showcase::AddPopup("CardsGot", &ShowSampleCards);
    Showcase::AddPopup("CardPack", [] { OpenSamplePack("CBCCS", ItemCategory::CardPackNormal, 3, false); });
    Showcase::AddPopup("CardPackOpening", [] { OpenSamplePack("BCCSCACBRC", ItemCategory::CardPackPremium, 1, true); });
}

}
