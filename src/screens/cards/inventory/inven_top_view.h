#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "shared_ui/cards/card_small_view.h"
#include "state/cards/card_map.h"

namespace velmorine {

// The inventory's start panel, with a button for each section.
class InvenTopView : public View {
public:
    enum class TouchEvent { Unit, Info, Levelup, Upgrade, Sell, Album };
    struct Texts {
        std::string unit, info, levelup, upgrade, sell, album;
    };
    void Initialize(const WWWFile::DownloadPath& imagePath, const Texts& texts);
    // Shows cards on the section's button, as many as fit. If `cards` is empty, large buttons show an icon instead.
    void ShowCards(TouchEvent section, const CardList& cards);
    void UpdateAlbumNewMark(bool enable) { btnAlbum->SetIconVisible(enable); }

    static void VisitFields(auto& visit) {
        using Self = InvenTopView;
        using E = TouchEvent;
        View::VisitFields(visit), visit("image", &Self::image), visit("btnUnit", &Self::btnUnit),
            visit("btnInfo", &Self::btnInfo);
        visit("btnLevelup", &Self::btnLevelup), visit("btnUpgrade", &Self::btnUpgrade);
        visit("btnSell", &Self::btnSell), visit("btnAlbum", &Self::btnAlbum);
        visit("OnUnit", &Self::RaiseEvent<E::Unit>), visit("OnInfo", &Self::RaiseEvent<E::Info>);
        visit("OnLevelup", &Self::RaiseEvent<E::Levelup>), visit("OnUpgrade", &Self::RaiseEvent<E::Upgrade>);
        visit("OnSell", &Self::RaiseEvent<E::Sell>), visit("OnAlbum", &Self::RaiseEvent<E::Album>);
        visit("tiles", &Self::tiles);
    }

private:
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }
    struct Tile {
        std::vector<Ref<CardSmallView>> cards;
        Ref<host::SceneObject> sign;
        static void VisitFields(auto& visit) { visit("cards", &Tile::cards), visit("sign", &Tile::sign, true); }
    };

    Ref<host::RawImage> image;  // portrait of a group member
    Ref<ExpandButton> btnUnit, btnInfo, btnLevelup, btnUpgrade, btnSell, btnAlbum;
    std::vector<Tile> tiles;  // indexed by TouchEvent
};

}
