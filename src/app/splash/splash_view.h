#pragma once
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "records/enums.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// Plays the company logos and a safety notice, one after another.
class SplashView : public SceneView {
public:
    bool Play() const;  // whether a logo or the notice is still being shown
    void SetPlay();     // starts with the partner's logo
    void SetAttentionLanguage(Language language);
    void ShowShortNotice() { attention->start = "reminder"; }  // shows a shorter safety notice to returning players

    void Created() override;
    void Update() override;
    static void Fields(auto& field) {
        using T = SplashView;
        SceneView::Fields(field), field("background", &T::background), field("corvan", &T::corvan, true);
        field("splashFirst", &T::splashFirst, true), field("partner", &T::partner), field("attention", &T::attention);
        field("attentionImage", &T::attentionImage), field("japaneseImg", &T::japaneseImg);
        field("koreaImg", &T::koreaImg), field("englishImg", &T::englishImg);
    }

private:
    Ref<host::Image> background, attentionImage;
    // Animations of the logos and the safety notice; each plays while its object is active.
    Ref<host::Clips> corvan, splashFirst, partner, attention;
    std::string japaneseImg, koreaImg, englishImg;
};

}
