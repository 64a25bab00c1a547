#pragma once
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "records/enums.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// Plays the company logos and a safety notice, one after another.
class SplashView : public SceneView {
public:
    bool Play() const;  // whether an animation is playing
    void SetPlay();     // starts with the partner's logo
    void SetAttentionLanguage(Language language);
    void ShowShortNotice() { attention->start = "reminder"; }  // for returning players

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
    Ref<host::Clips> corvan, splashFirst, partner, attention;  // each clip plays while its object is active
    std::string japaneseImg, koreaImg, englishImg;
};

}
