#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

struct CardDesign;

// A large card with light effects. A movie can replace its image.
class CardLargeView : public CardView {
public:
    struct Param : CardView::Param {
        WWWFile::DownloadPath namePath, nameStrokePath;  // images of the member's name and its outline
        int maxLevel = 0;                                // hidden if 0
        bool isAnimation = false;
        std::string largeMovieURL, fullMovieURL;  // not URLs, but labels that identify the card's movies
    };
    void Refresh(const Param& param);
    void SetLevel(int newLevel, CardGrade grade, bool isCover) override;

    void ShowAnimation(CardGrade grade) { ShowEffects(grade); }
    void HideAnimation() { ShowEffects(CardGrade::N); }
    void ShowEffect() { effect->SetActive(true); }  // shows the animated effects, except for the light on prism cards
    void HideEffect() { effect->SetActive(false); }
    void SetLayout(bool isOn);  // shows or hides the animated effects, including the light on prism cards

    void ShowMovieView();    // shows the movie image, at first transparent
    void ChangePhotoView();  // switches back to the image
    void ChangeMovieView(std::shared_ptr<const host::Texture> movieTexture);

    static void VisitFields(auto& visit) {
        using Self = CardLargeView;
        CardView::VisitFields(visit), visit("artistName", &Self::artistName),
            visit("artistNameStroke", &Self::artistNameStroke, true);
        visit("effect", &Self::effect), visit("movieImage", &Self::movieImage);
    }

private:
    int maxLevel_ = 0;
    bool isPrism_ = false;
    Ref<host::RawImage> artistName, artistNameStroke, movieImage;
    Ref<host::SceneObject> effect;
};

CardLargeView::Param GetCardLargeParam(const Card& card, bool isAnimation);
CardLargeView::Param GetCardLargeParam(const CardDesign& design, CardGrade grade, int level, int maxLevel,
                                       bool isAnimation);

}
