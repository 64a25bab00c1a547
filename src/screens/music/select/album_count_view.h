#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// Shows how many songs an album has, how many are playable, and how many stars the player has earned.
class AlbumCountView : public View {
public:
    struct Param {
        std::string albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
        std::string unlockTicketCount;
        Difficult difficult{};  // determines the star colour
    };
    void Refresh(const Param& param) {
        albumMusicCount->text = param.albumMusicCount, unlockTicketCount->text = param.unlockTicketCount;
        ableMusicCountTitle->text = param.ableMusicCountTitle, ableMusicCount->text = param.ableMusicCount;
        albumStarCountTitle->text = param.albumStarCountTitle, albumStarCount->text = param.albumStarCount;
        switch (param.difficult) {
            case Difficult::EASY: albumStarCountTitle->color = easyTextColor; break;
            case Difficult::NORMAL: albumStarCountTitle->color = normalTextColor; break;
            case Difficult::HARD: albumStarCountTitle->color = hardTextColor; break;
            default: break;
        }
        star->SetSprite(starSprites->GetSprite(param.difficult));
        object().SetActive(
            !(param.albumMusicCount + param.ableMusicCount + param.albumStarCount + param.unlockTicketCount).empty());
    }
    static void Fields(auto& field) {
        using T = AlbumCountView;
        View::Fields(field), field("albumMusicCount", &T::albumMusicCount),
            field("ableMusicCountTitle", &T::ableMusicCountTitle);
        field("ableMusicCount", &T::ableMusicCount), field("albumStarCountTitle", &T::albumStarCountTitle);
        field("albumStarCount", &T::albumStarCount), field("unlockTicketCount", &T::unlockTicketCount);
        field("easyTextColor", &T::easyTextColor), field("normalTextColor", &T::normalTextColor);
        field("hardTextColor", &T::hardTextColor), field("star", &T::star), field("starSprites", &T::starSprites);
    }

private:
    Ref<host::Text> albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
    Ref<host::Text> unlockTicketCount;
    host::Color easyTextColor, normalTextColor, hardTextColor;
    Ref<host::Image> star;
    Ref<SpritesComponent> starSprites;
};

}
