/*
 * Copies finished texts into labels, picks the star's look by difficulty and hides the whole
 * object when there is nothing to show. The view does no counting or formatting itself: the caller
 * passes strings in Param, and Refresh() applies them all at once.
 */
#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// Shows how many songs, stars and tickets there are. Hidden if all counts are empty.
class AlbumCountView : public View {
public:
    struct Param {
        std::string albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
        std::string unlockTicketCount;
        Difficult difficult{};  // sets the colour of the star and its title
    };
    // Overwrites every label, so a text left empty in `param` clears the old one.
    void Refresh(const Param& param) {
        albumMusicCount->text = param.albumMusicCount, unlockTicketCount->text = param.unlockTicketCount;
        ableMusicCountTitle->text = param.ableMusicCountTitle, ableMusicCount->text = param.ableMusicCount;
        albumStarCountTitle->text = param.albumStarCountTitle, albumStarCount->text = param.albumStarCount;
        switch (param.difficult) {
            case Difficult::EASY: albumStarCountTitle->color = easyTextColor; break;
            case Difficult::NORMAL: albumStarCountTitle->color = normalTextColor; break;
            case Difficult::HARD: albumStarCountTitle->color = hardTextColor; break;
            // Any other difficulty keeps the title colour from the previous call.
            default: break;
        }
        star->SetSprite(starSprites->GetSprite(param.difficult));
        // Joins the four counts, so a single non-empty one keeps the view visible. The count "0"
        // is also a non-empty text and keeps it visible, while a title without a count doesn't.
        object().SetActive(
            !(param.albumMusicCount + param.ableMusicCount + param.albumStarCount + param.unlockTicketCount).empty());
    }
    static void VisitFields(auto& visit) {
        using Self = AlbumCountView;
        View::VisitFields(visit), visit("albumMusicCount", &Self::albumMusicCount),
            visit("ableMusicCountTitle", &Self::ableMusicCountTitle);
        visit("ableMusicCount", &Self::ableMusicCount), visit("albumStarCountTitle", &Self::albumStarCountTitle);
        visit("albumStarCount", &Self::albumStarCount), visit("unlockTicketCount", &Self::unlockTicketCount);
        visit("easyTextColor", &Self::easyTextColor), visit("normalTextColor", &Self::normalTextColor);
        visit("hardTextColor", &Self::hardTextColor), visit("star", &Self::star);
        visit("starSprites", &Self::starSprites);
    }

private:
    Ref<host::Text> albumMusicCount, ableMusicCountTitle, ableMusicCount, albumStarCountTitle, albumStarCount;
    Ref<host::Text> unlockTicketCount;
    // These colour only the star's title. The star itself changes by swapping its sprite.
    host::Color easyTextColor, normalTextColor, hardTextColor;
    Ref<host::Image> star;
    Ref<SpritesComponent> starSprites;
};

}
