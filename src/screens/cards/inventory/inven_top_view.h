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
    // Shows as many cards on the button as fit. If `cards` is empty, only the button's icon is shown.
    void ShowCards(TouchEvent button, const CardList& cards);
    void UpdateAlbumNewMark(bool enable) { btnAlbum->SetIconVisible(enable); }

    static void Fields(auto& field) {
        using T = InvenTopView;
        using E = TouchEvent;
        View::Fields(field), field("image", &T::image), field("btnUnit", &T::btnUnit), field("btnInfo", &T::btnInfo);
        field("btnLevelup", &T::btnLevelup), field("btnUpgrade", &T::btnUpgrade), field("btnSell", &T::btnSell);
        field("btnAlbum", &T::btnAlbum), field("OnUnit", &T::RaiseEvent<E::Unit>),
            field("OnInfo", &T::RaiseEvent<E::Info>);
        field("OnLevelup", &T::RaiseEvent<E::Levelup>), field("OnUpgrade", &T::RaiseEvent<E::Upgrade>);
        field("OnSell", &T::RaiseEvent<E::Sell>), field("OnAlbum", &T::RaiseEvent<E::Album>), field("tiles", &T::tiles);
    }

private:
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }
    struct Tile {
        std::vector<Ref<CardSmallView>> cards;
        Ref<host::SceneObject> sign;
        static void Fields(auto& field) { field("cards", &Tile::cards), field("sign", &Tile::sign, true); }
    };

    Ref<host::RawImage> image;  // portrait of a group member
    Ref<ExpandButton> btnUnit, btnInfo, btnLevelup, btnUpgrade, btnSell, btnAlbum;
    std::vector<Tile> tiles;  // indexed by TouchEvent
};

}
