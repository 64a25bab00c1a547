#pragma once
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "records/enums.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// Who has made the game, and a word of care before it begins: animations that follow one another.
class SplashView : public SceneView {
public:
    bool Play() const;  // one of them runs
    void SetPlay();     // from the partner's on
    void SetAttentionLanguage(Language language);
    void Remind() { attention->start = "reminder"; }  // who has read it before need not read it whole

    void Created() override;
    void Update() override;
    static void Fields(auto& f) {
        using T = SplashView;
        SceneView::Fields(f), f("background", &T::background), f("corvan", &T::corvan, true);
        f("splashFirst", &T::splashFirst, true), f("partner", &T::partner), f("attention", &T::attention);
        f("attentionImage", &T::attentionImage), f("japaneseImg", &T::japaneseImg);
        f("koreaImg", &T::koreaImg), f("englishImg", &T::englishImg);
    }

private:
    Ref<host::Image> background, attentionImage;
    Ref<host::Clips> corvan, splashFirst, partner, attention;  // each runs while its object is active
    std::string japaneseImg, koreaImg, englishImg;
};

}
