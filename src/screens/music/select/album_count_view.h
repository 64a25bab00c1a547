#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// The number of songs in an album, how many of them can be played, and how many stars the player has earned. Hidden if
// all counts are empty.
class AlbumCountView : public View {
public:
    struct Param {
        std::string albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
        std::string unlockTicketCount;
        Difficult difficult{};  // determines the colour of the stars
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
    static void Fields(auto& f) {
        using T = AlbumCountView;
        View::Fields(f), f("albumMusicCount", &T::albumMusicCount), f("ableMusicCountTitle", &T::ableMusicCountTitle);
        f("ableMusicCount", &T::ableMusicCount), f("albumStarCountTitle", &T::albumStarCountTitle);
        f("albumStarCount", &T::albumStarCount), f("unlockTicketCount", &T::unlockTicketCount);
        f("easyTextColor", &T::easyTextColor), f("normalTextColor", &T::normalTextColor);
        f("hardTextColor", &T::hardTextColor), f("star", &T::star), f("starSprites", &T::starSprites);
    }

private:
    Ref<host::Text> albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
    Ref<host::Text> unlockTicketCount;
    host::Color easyTextColor, normalTextColor, hardTextColor;
    Ref<host::Image> star;
    Ref<SpritesComponent> starSprites;
};

}
