/*
 * Opens a popup with a card's full image and shows the card's movie once its frames arrive.
 */
#include "screens/cards/inventory/full_length_popup.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void FullLengthPopup::Open(const CardDesign& card) {
    Param param;
    param.btnOkIsImage = true;
    param.image = card.FullImagePath(), param.movieURL = card.data.cardMovieFull;
    Popup::Open(layout, param);
}

void FullLengthPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    WWWManaged::SetCdnTexture(image, param.image);
    // Stays hidden until the callback below delivers a frame, so without a movie only the image
    // appears.
    movieImage->object().SetActive(false);
    cardMovie->Play(param.movieURL, [this](auto frame) {
        movieImage->texture = std::move(frame);
        movieImage->object().SetActive(true);  // showing the movie starts its fade-in
    });
}

}
