#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/player/user.h"
#include "shared_ui/cards/card_large_view.h"
#include "state/profile/name_card.h"

namespace velmorine {

// A player's name card, with their profile picture, name and status message. The back, which only the player's own card
// has, shows their best card, best score and most-played song.
class NameCardView : public View {
public:
    void Refresh(const User& player, bool isSigned = false);
    void RefreshBack(const std::vector<NameCardStatistics>& statistics);  // skips elements missing from the layout

    // These functions control the animations of the player's best card, on the back of the name card.
    void ControlCardEffect();  // call this each time the name card is flipped
    void ShowCardEffect() { SetCardEffectVisible(isReverse_); }
    void HideCardEffect() { SetCardEffectVisible(false); }

    static void VisitFields(auto& visit) {
        using Self = NameCardView;
        View::VisitFields(visit), visit("profileImage", &Self::profileImage), visit("nameImage", &Self::nameImage);
        visit("signatureImage", &Self::signatureImage), visit("artistImage", &Self::artistImage);
        visit("artistName", &Self::artistName), visit("rank", &Self::rank), visit("nickname", &Self::nickname);
        visit("userTitle", &Self::userTitle), visit("condition", &Self::condition);
        visit("nationImage", &Self::nationImage), visit("nation", &Self::nation);
        visit("backgroundJapan", &Self::Background_Japan, true);
        visit("backgroundTaiwan", &Self::Background_Taiwan, true), visit("card", &Self::card, true);
        visit("bestCardName", &Self::bestCardName, true), visit("bestCardGrade", &Self::bestCardGrade, true);
        visit("bestScore", &Self::bestScore, true), visit("mostPlay", &Self::mostPlay, true);
    }

    struct SongWidgets {  // a song with its score or play count
        Ref<host::RawImage> image;
        Ref<host::Text> title, number;
        static void VisitFields(auto& visit) {
            visit("image", &SongWidgets::image, true), visit("title", &SongWidgets::title, true);
            visit("number", &SongWidgets::number, true);
        }
    };

private:
    void SetCardEffectVisible(bool isShown);
    void ShowCard(const Card* bestCard);
    static void ShowSong(const SongWidgets& widgets, const NameCardStatistics* statistics, int64_t countTextId = 0);

    Ref<host::RawImage> profileImage, nameImage, signatureImage, nationImage;
    Ref<host::Image> artistImage;  // tinted in the member's colour
    Ref<host::Text> artistName, rank, nickname, userTitle, condition, nation;
    Ref<host::SceneObject> Background_Japan, Background_Taiwan;
    Ref<CardLargeView> card;
    Ref<host::Text> bestCardName, bestCardGrade;
    SongWidgets bestScore, mostPlay;
    bool isReverse_ = false;
};

}
