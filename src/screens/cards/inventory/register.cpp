/*
 * Makes the inventory known to the rest of the program: its views, its scene, its expansion
 * presenter and its showcase entries. RegisterInventory does this in one call. The showcase
 * entries are stored as functions, so no card is looked up until one of them is run, and
 * OpenInventory then prepares the state before it opens the scene.
 */
#include "screens/cards/inventory/register.h"

#include "host/layout/layout.h"
#include "screens/cards/inventory/card_sort_popup.h"
#include "screens/cards/inventory/inventory_expand_popup.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "state/store/inven_expansions.h"

#include <algorithm>

namespace velmorine {

// Opens a panel of the inventory, for options such as `--scene InventoryLevelup`. Also selects a card, except for
// sales. For level-ups and upgrades, the card must have suitable materials.
static void OpenInventory(InventoryState state) {
    InventoryControl::SetInventoryStateType(state);
    const CardList cards = CardChoice::GetSelectableCards(state, {});
    // Tries each card as the selected one and takes the first that leaves something to select. If
    // the first card has no suitable material and the second has one, the second is taken.
    const auto it = std::ranges::find_if(
        cards, [state](const CardRef& candidate) { return !CardChoice::GetSelectableCards(state, candidate).empty(); });
    // If no card qualifies, SaveCard keeps its value and the scene still opens.
    if (state != InventoryState::Sell && it != cards.end()) InventoryControl::SaveCard = *it;
    SceneControl::OpenScene(SCENE_TYPE::Inventory);
}

static void AddShowcaseScenes() {
    using enum InventoryState;
    Showcase::AddScene(SCENE_TYPE::Inventory);
    Showcase::scenes["InventoryUnit"] = [] { OpenInventory(Unit); };
    Showcase::scenes["InventoryInfo"] = [] { OpenInventory(Info); };
    // Skips OpenInventory, which would choose a card, and so leaves SaveCard as it is.
    Showcase::scenes["InventoryInfoEmpty"] = [] {
        InventoryControl::SetInventoryStateType(Info);
        SceneControl::OpenScene(SCENE_TYPE::Inventory);
    };
    Showcase::scenes["InventorySell"] = [] { OpenInventory(Sell); };
    Showcase::scenes["InventoryLevelup"] = [] { OpenInventory(Levelup); };
    Showcase::scenes["InventoryUpgrade"] = [] { OpenInventory(Upgrade); };
}

void RegisterInventory() {
    using host::Register;
    Register<InventoryView>("InventoryView"), Register<InvenTopView>("InvenTopView");
    Register<InvenCollectView>("InvenCollectView"), Register<CardSortPopup>("CardSortPopup");
    Register<InventoryExpandPopup>("InventoryExpandPopup");
    SceneControl::Register<InventoryScene>(SCENE_TYPE::Inventory);
    PresenterFactory::Register<InventoryExpandPresenter>(PresenterFactory::Type::InventoryExpand);
    // Adds the remaining panels, which are registered in a function of their own.
    RegisterInventoryPanels();
    AddShowcaseScenes();
    Showcase::AddPopup("CardSort", [] { CardSortPopup::OpenForInventory(); });
    Showcase::AddPopup("InventoryExpand",
                       [] { PresenterFactory::Open(PresenterFactory::Type::InventoryExpand, InventoryExpandParam{}); });
}

}
