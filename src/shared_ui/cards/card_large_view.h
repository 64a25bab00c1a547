#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

struct CardDesign;

// A card as large as it stands in its own screens, with all that shines on it. A movie may take the picture's place.
class CardLargeView : public CardView {
public:
    struct Param : CardView::Param {
        WWWFile::DownloadPath namePath, nameStrokePath;  // the member's name, and its outline
        int maxLevel = 0;                                // 0 does not show
        bool isAnimation = false;
        std::string largeMovieURL, fullMovieURL;  // labels of its movies
    };
    void Refresh(const Param& param);
    void SetLevel(int value, CardGrade grade, bool isCover) override;

    void ShowAnimation(CardGrade grade) { ShowEffects(grade); }
    void HideAnimation() { ShowEffects(CardGrade::N); }
    void ShowEffect() { effect->SetActive(true); }  // all that moves over it
    void HideEffect() { effect->SetActive(false); }
    void SetLayout(bool isOn);  // that, and the prism's

    void ShowMovieView();    // room for a movie that is on its way
    void ChangePhotoView();  // the picture again
    void ChangeMovieView(std::shared_ptr<const host::Texture> movie);

    static void Fields(auto& f) {
        using T = CardLargeView;
        CardView::Fields(f), f("artistName", &T::artistName), f("artistNameStroke", &T::artistNameStroke, true);
        f("effect", &T::effect), f("movieImage", &T::movieImage);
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
