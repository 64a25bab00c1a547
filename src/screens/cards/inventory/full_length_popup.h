#pragma once
#include "shared_ui/cards/card_movie.h"
#include "shell/popup/popup.h"
#include "state/cards/card_design.h"

namespace velmorine {

// Shows an image or, if available, a movie in full screen.
class FullLengthPopup : public Popup {
public:
    static constexpr auto layout = "Popup_FullLength";
    struct Param : Popup::Param {
        WWWFile::DownloadPath image;
        std::string movieURL;  // the movie's label, not a URL; empty if there is no movie
    };
    static void Open(const CardDesign& card);

    static void VisitFields(auto& visit) {
        using Self = FullLengthPopup;
        Popup::VisitFields(visit), visit("image", &Self::image), visit("movieImage", &Self::movieImage),
            visit("cardMovie", &Self::cardMovie);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override { cardMovie->Play("", {}); }

    Ref<host::RawImage> image, movieImage;
    Ref<CardMovie> cardMovie;
};

}
