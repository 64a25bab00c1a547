#pragma once
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "records/enums.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// Plays the company's logo and then a safety notice.
class SplashView : public SceneView {
public:
    bool Play() const;  // whether a logo or the notice is still being shown
    void SetPlay();     // starts with the logo, which is the animation `partner`
    void SetAttentionLanguage(Language language);
    void ShowShortNotice() { attention->startClipName = "reminder"; }  // shows the notice briefly to returning players

    void OnCreated() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = SplashView;
        SceneView::VisitFields(visit), visit("background", &Self::background), visit("corvan", &Self::corvan, true);
        visit("splashFirst", &Self::splashFirst, true), visit("partner", &Self::partner);
        visit("attention", &Self::attention), visit("attentionImage", &Self::attentionImage);
        visit("japaneseImg", &Self::japaneseImg), visit("koreaImg", &Self::koreaImg);
        visit("englishImg", &Self::englishImg);
    }

private:
    Ref<host::Image> background, attentionImage;
    // Animations of logos and the safety notice; each plays while its object is active. The layout only has the last
    // two.
    Ref<host::Clips> corvan, splashFirst, partner, attention;
    std::string japaneseImg, koreaImg, englishImg;
};

}
