/*
 * Registers the view types of the inventory's panels under their names and adds a showcase entry
 * for the full-length popup.
 */
#include "host/layout/layout.h"
#include "screens/cards/inventory/full_length_popup.h"
#include "screens/cards/inventory/inven_card_select_view.h"
#include "screens/cards/inventory/inven_category_view.h"
#include "screens/cards/inventory/inven_info_view.h"
#include "screens/cards/inventory/inven_levelup_view.h"
#include "screens/cards/inventory/inven_main_view.h"
#include "screens/cards/inventory/inven_sell_view.h"
#include "screens/cards/inventory/inven_upgrade_view.h"
#include "shell/showcase.h"

namespace velmorine {

void RegisterInventoryPanels() {
    using host::Register;
    // Each string repeats the name of its type. Renaming a type alone leaves the registered name
    // as it was.
    Register<InvenCardView>("InvenCardView"), Register<InvenStatusView>("InvenStatusView");
    Register<InvenAlbumView>("InvenAlbumView"), Register<InvenMainLayout>("InvenMainLayout");
    Register<InvenMainView>("InvenMainView"), Register<InvenMainCellView>("InvenMainCellView");
    Register<InvenCardSelectView>("InvenCardSelectView"), Register<InvenInfoView>("InvenInfoView");
    Register<InvenLevelupView>("InvenLevelupView"), Register<InvenMaterialCardView>("InvenMaterialCardView");
    Register<InvenUpgradeView>("InvenUpgradeView"), Register<InvenSellView>("InvenSellView");
    Register<InvenCategoryView>("InvenCategoryView"), Register<FullLengthPopup>("FullLengthPopup");
    // The popup needs a card with a full movie, so the search stops at the first one whose
    // cardMovieFull isn't empty. If there is none, nothing opens.
    Showcase::AddPopup("FullLength", [] {
        for (const CardDesign& card : CardDataWrapper::CardList())
            if (!card.data.cardMovieFull.empty()) return FullLengthPopup::Open(card);
    });
}

}
