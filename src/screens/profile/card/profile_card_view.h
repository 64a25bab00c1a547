#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/profiles.h"
#include "shell/view.h"

namespace velmorine {

// A compact version of the player's name card, shown in My Room.
class ProfileCardView : public View {
public:
    void Refresh(const Profile* profile);  // `profile`: the player's profile picture, or null
    void RefreshNickname(const std::string& name);
    void RefreshComment(const std::string& comment);
    static void VisitFields(auto& visit) {
        using Self = ProfileCardView;
        View::VisitFields(visit), visit("photoRawImage", &Self::photoRawImage), visit("rank", &Self::rank);
        visit("nicknameItemText", &Self::nicknameItemText), visit("nicknameText", &Self::nicknameText);
        visit("commentItemText", &Self::commentItemText), visit("commentText", &Self::commentText);
        visit("artistColor", &Self::artistColor), visit("artistNameReading", &Self::artistNameReading);
        visit("artistName", &Self::artistName);
    }

private:
    Ref<host::RawImage> photoRawImage, artistNameReading;  // the profile picture, and an image of the member's name
    Ref<host::Text> rank, nicknameItemText, nicknameText, commentItemText, commentText, artistName;
    Ref<host::Image> artistColor;
};

}
