#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/player/user.h"
#include "shared_ui/cards/card_large_view.h"
#include "state/profile/name_card.h"

namespace velmorine {

// Who a player is: the favourite member with picture and colour, and what he tells of himself. The player's own card
// has a back, which tells what he can be proud of.
class NameCardView : public View {
public:
    void Refresh(const User& player, bool isSigned = false);
    void RefreshBack(const std::vector<NameCardStatistics>& statistics);  // as far as the layout has parts for it

    // What moves over the best card, which is only to be seen while the card shows its back.
    void ControlCardEffect();  // it was turned
    void ShowCardEffect() { SetEffect(isReverse_); }
    void HideCardEffect() { SetEffect(false); }

    static void Fields(auto& f) {
        using T = NameCardView;
        View::Fields(f), f("profileImage", &T::profileImage), f("nameImage", &T::nameImage);
        f("signatureImage", &T::signatureImage);
        f("artistImage", &T::artistImage), f("artistName", &T::artistName), f("rank", &T::rank);
        f("nickname", &T::nickname), f("userTitle", &T::userTitle), f("condition", &T::condition);
        f("nationImage", &T::nationImage), f("nation", &T::nation);
        f("backgroundJapan", &T::Background_Japan, true), f("backgroundTaiwan", &T::Background_Taiwan, true);
        f("card", &T::card, true), f("bestCardName", &T::bestCardName, true);
        f("bestCardGrade", &T::bestCardGrade, true), f("bestScore", &T::bestScore, true),
            f("mostPlay", &T::mostPlay, true);
    }

    struct SongPart {  // a song, and how well or how often it was played
        Ref<host::RawImage> image;
        Ref<host::Text> title, number;
        static void Fields(auto& f) {
            f("image", &SongPart::image, true), f("title", &SongPart::title, true);
            f("number", &SongPart::number, true);
        }
    };

private:
    void SetEffect(bool isShown);
    void ShowCard(const Card* best);
    static void ShowSong(const SongPart& part, const NameCardStatistics* song, int64_t countText = 0);

    Ref<host::RawImage> profileImage, nameImage, signatureImage, nationImage;
    Ref<host::Image> artistImage;  // takes the member's colour
    Ref<host::Text> artistName, rank, nickname, userTitle, condition, nation;
    Ref<host::SceneObject> Background_Japan, Background_Taiwan;
    Ref<CardLargeView> card;
    Ref<host::Text> bestCardName, bestCardGrade;
    SongPart bestScore, mostPlay;
    bool isReverse_ = false;
};

}
