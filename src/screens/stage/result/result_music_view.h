#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "shell/view.h"

namespace velmorine {

// The song just played, with the stars that the player has earned.
class ResultMusicView : public View {
public:
    enum class EVENT { StarSound };  // sent by the star animation
    struct Param {
        std::string musicTitle, praise;
        int starCount = 0, difficult = 0;
    };
    void Refresh(const Param& param);
    void StartAnim();
    void SkipAnim();
    void ShowPraise() { praise->object().SetActive(true); }
    host::SceneObject* GetStarTrans(int index) const;  // returns null if `index` is out of range

    void OnEventAnimation(std::string_view starName) override { DoEvent(EVENT::StarSound, {.text = starName}); }
    static void VisitFields(auto& visit) {
        using Self = ResultMusicView;
        View::VisitFields(visit), visit("musicTitle", &Self::musicTitle), visit("praise", &Self::praise),
            visit("difficults", &Self::difficults);
        visit("starBase", &Self::starBase), visit("starAnim", &Self::starAnim);
        visit("starAniName", &Self::starAniName), visit("stars", &Self::stars);
        visit("starSprites", &Self::starSprites), visit("blurs", &Self::blurs), visit("blurColors", &Self::blurColors);
        visit("OnEvent", &Self::OnEventAnimation);
    }

private:
    Ref<FlowTitle> musicTitle;
    Ref<host::Text> praise;
    std::vector<Ref<host::SceneObject>> difficults;  // one per difficulty; only one is visible
    Ref<host::SceneObject> starBase;
    Ref<host::Clips> starAnim;
    std::string starAniName = "result_star_0";  // prefix of the clip names; a number from 1 to 9 follows
    std::vector<Ref<host::Image>> stars, blurs;
    std::vector<std::string> starSprites;  // indexed by difficulty, like `blurColors`
    std::vector<host::Color> blurColors;
    std::string animName_;  // name of the last clip started, or empty
    int difficulty_ = 0, starCount_ = 0;
};

}
