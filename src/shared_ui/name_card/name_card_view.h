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
        using T = NameCardView;
        View::VisitFields(visit), visit("profileImage", &T::profileImage), visit("nameImage", &T::nameImage);
        visit("signatureImage", &T::signatureImage);
        visit("artistImage", &T::artistImage), visit("artistName", &T::artistName), visit("rank", &T::rank);
        visit("nickname", &T::nickname), visit("userTitle", &T::userTitle), visit("condition", &T::condition);
        visit("nationImage", &T::nationImage), visit("nation", &T::nation);
        visit("backgroundJapan", &T::Background_Japan, true), visit("backgroundTaiwan", &T::Background_Taiwan, true);
        visit("card", &T::card, true), visit("bestCardName", &T::bestCardName, true);
        visit("bestCardGrade", &T::bestCardGrade, true), visit("bestScore", &T::bestScore, true),
            visit("mostPlay", &T::mostPlay, true);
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
