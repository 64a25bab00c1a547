#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/clips/clips.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// A closed card pack, which the player tears open with a touch. A special light behind it hints at an S or R card.
class OpenCardPackView : public View {
public:
    enum class AnimType { Loop, Open };

    void Open(std::function<void(bool)> nextCallback, int packSpriteIndex, const std::string& touchText,
              CardGrade grade, std::function<void()> soundListener);
    void OnTouch();
    void SetState(AnimType type);
    void Close();
    bool IsLoop() const { return IsActivate() && state == AnimType::Loop; }

    static void VisitFields(auto& visit) {
        using Self = OpenCardPackView;
        View::VisitFields(visit), visit("anim", &Self::anim), visit("pack", &Self::pack),
            visit("packSprites", &Self::packSprites);
        visit("light", &Self::light), visit("lightSprites", &Self::lightSprites), visit("lightS", &Self::lightS);
        visit("lightR", &Self::lightR), visit("fraction", &Self::fraction), visit("btnTouch", &Self::btnTouch);
        visit("OnTouch", &Self::OnTouch);
    }

private:
    void ShowLight(CardGrade grade);
    host::Routine NotifyWhenOpened();

    Ref<host::Clips> anim;  // has the clips "loop" and "open"
    Ref<host::Image> pack, light;
    Ref<host::Image> fraction;                        // the strip that is torn off
    Ref<SpritesComponent> packSprites, lightSprites;  // indexed by ProvideControl::CardRaw::PackSpriteIndex
    Ref<host::SceneObject> lightS, lightR;
    Ref<ExpandButton> btnTouch;

    AnimType state = AnimType::Loop;
    std::function<void(bool)> nextCallback_;
    std::function<void()> soundListener_;
};

}
