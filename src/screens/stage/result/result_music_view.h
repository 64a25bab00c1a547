#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "shell/view.h"

namespace velmorine {

// The song that was played, and the stars that it has brought.
class ResultMusicView : public View {
public:
    enum class EVENT { StarSound };  // a star has landed
    struct Param {
        std::string musicTitle, praise;
        int starCount = 0, difficult = 0;
    };
    void Refresh(const Param& param);
    void StartAnim();
    void SkipAnim();
    void ShowPraise() { praise->object().SetActive(true); }
    host::SceneObject* GetStarTrans(int index) const;  // null outside

    void OnEventAnimation(std::string_view star) override { DoEvent(EVENT::StarSound, {.text = star}); }
    static void Fields(auto& f) {
        using T = ResultMusicView;
        View::Fields(f), f("musicTitle", &T::musicTitle), f("praise", &T::praise), f("difficults", &T::difficults);
        f("starBase", &T::starBase), f("starAnim", &T::starAnim), f("starAniName", &T::starAniName);
        f("stars", &T::stars), f("starSprites", &T::starSprites), f("blurs", &T::blurs);
        f("blurColors", &T::blurColors), f("OnEvent", &T::OnEventAnimation);
    }

private:
    Ref<FlowTitle> musicTitle;
    Ref<host::Text> praise;
    std::vector<Ref<host::SceneObject>> difficults;  // one of them shows
    Ref<host::SceneObject> starBase;
    Ref<host::Clips> starAnim;
    std::string starAniName = "result_star_0";  // how its clips begin; then come 1 to 9
    std::vector<Ref<host::Image>> stars, blurs;
    std::vector<std::string> starSprites;  // by difficulty, as the colours
    std::vector<host::Color> blurColors;
    std::string animName_;  // that was started; empty: none
    int difficulty_ = 0, starCount_ = 0;
};

}
