#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/player/user.h"
#include "shell/view.h"

namespace velmorine {

// Who a player is: the favourite member with picture and colour, and what he tells of himself.
class NameCardView : public View {
public:
    void Refresh(const User& player, bool isSigned = false);
    static void Fields(auto& f) {
        using T = NameCardView;
        View::Fields(f), f("profileImage", &T::profileImage), f("nameImage", &T::nameImage);
        f("signatureImage", &T::signatureImage);
        f("artistImage", &T::artistImage), f("artistName", &T::artistName), f("rank", &T::rank);
        f("nickname", &T::nickname), f("userTitle", &T::userTitle), f("condition", &T::condition);
        f("nationImage", &T::nationImage), f("nation", &T::nation);
    }

private:
    Ref<host::RawImage> profileImage, nameImage, signatureImage, nationImage;
    Ref<host::Image> artistImage;  // takes the member's colour
    Ref<host::Text> artistName, rank, nickname, userTitle, condition, nation;
};

}
