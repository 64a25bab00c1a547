#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/profiles.h"
#include "shell/view.h"

namespace velmorine {

// A compact version of the player's name card, shown in My Room.
class ProfileCardView : public View {
public:
    void Refresh(const Profile* profile);  // `profile`: the player's picture; null if there is none
    void RefreshNickname(const std::string& name);
    void RefreshComment(const std::string& comment);
    static void VisitFields(auto& visit) {
        using T = ProfileCardView;
        View::VisitFields(visit), visit("photoRawImage", &T::photoRawImage), visit("rank", &T::rank);
        visit("nicknameItemText", &T::nicknameItemText), visit("nicknameText", &T::nicknameText);
        visit("commentItemText", &T::commentItemText), visit("commentText", &T::commentText);
        visit("artistColor", &T::artistColor), visit("artistNameReading", &T::artistNameReading);
        visit("artistName", &T::artistName);
    }

private:
    Ref<host::RawImage> photoRawImage, artistNameReading;  // the profile picture, and an image of the member's name
    Ref<host::Text> rank, nicknameItemText, nicknameText, commentItemText, commentText, artistName;
    Ref<host::Image> artistColor;
};

}
