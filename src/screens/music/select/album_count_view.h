#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// Shows the numbers of songs, stars and tickets. Hidden if all of them are empty.
class AlbumCountView : public View {
public:
    struct Param {
        std::string albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
        std::string unlockTicketCount;
        Difficult difficult{};  // sets the colour of the star and its title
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
    static void VisitFields(auto& visit) {
        using T = AlbumCountView;
        View::VisitFields(visit), visit("albumMusicCount", &T::albumMusicCount),
            visit("ableMusicCountTitle", &T::ableMusicCountTitle);
        visit("ableMusicCount", &T::ableMusicCount), visit("albumStarCountTitle", &T::albumStarCountTitle);
        visit("albumStarCount", &T::albumStarCount), visit("unlockTicketCount", &T::unlockTicketCount);
        visit("easyTextColor", &T::easyTextColor), visit("normalTextColor", &T::normalTextColor);
        visit("hardTextColor", &T::hardTextColor), visit("star", &T::star), visit("starSprites", &T::starSprites);
    }

private:
    Ref<host::Text> albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
    Ref<host::Text> unlockTicketCount;
    host::Color easyTextColor, normalTextColor, hardTextColor;
    Ref<host::Image> star;
    Ref<SpritesComponent> starSprites;
};

}
