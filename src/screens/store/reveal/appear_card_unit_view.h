#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "host/clips/clips.h"
#include "shared_ui/cards/card_large_view.h"
#include "shell/popup/popup_sound.h"

namespace velmorine {

// A newly received card that the player turns over by touching it. At first, its back may show a lower grade than the
// card really has.
class AppearCardUnitView : public View {
public:
    struct Param {
        CardGrade grade{}, gradePrev{};  // the card's actual grade, and the grade that its back shows first
        CardLargeView::Param cardParam;
        WWWFile::DownloadPath albumPath;
        std::string themeName, artistName;
        bool isMark = false;  // whether to mark the card as already in the player's card book
    };
    using TouchCallback = std::function<void(PopupSoundType sound, AppearCardUnitView& card)>;

    void Ready(const Param& param, TouchCallback onTouched);
    void Appear();
    void OnTouch();
    void Complete();  // turns the card face up immediately
    void Skip();      // like Complete(), but also works while the card is moving or before it appears
    void SetInfoVisible(bool visible);
    bool IsCompleted() const { return isCompleted_; }
    const Param& param() const { return param_; }

    void OnEvent(const std::string& event);  // handles the events "jackpot" and "turn" of the animation clips

    static void VisitFields(auto& visit) {
        using Self = AppearCardUnitView;
        View::VisitFields(visit), visit("button", &Self::button), visit("anim", &Self::anim),
            visit("back", &Self::back), visit("aura", &Self::aura);
        visit("rare", &Self::rare), visit("backSprites", &Self::backSprites), visit("card", &Self::card);
        visit("info", &Self::info), visit("album", &Self::album), visit("gradeImage", &Self::gradeImage);
        visit("themeName", &Self::themeName), visit("artistName", &Self::artistName), visit("mark", &Self::mark);
        visit("OnTouch", &Self::OnTouch), visit("OnEvent", &Self::OnEvent);
    }

private:
    void ShowCardBack(CardGrade grade);
    host::Routine PlayClip(std::string clipName, std::function<void()> onEnd);

    Ref<host::Button> button;
    Ref<host::Clips> anim;  // contains "appear", "jackpot", "turn" and "rest"
    Ref<host::Image> back;
    Ref<SpritesComponent> backSprites;  // indexed by CardGrade
    Ref<host::Graphic> aura;            // glow around the back, in the grade's colour
    Ref<host::SceneObject> rare;        // glitter, shown if the back's grade is S or R
    Ref<CardLargeView> card;
    Ref<host::SceneObject> info, mark;
    Ref<host::RawImage> album, gradeImage;
    Ref<host::Text> themeName, artistName;

    Param param_;
    TouchCallback onTouched_;
    Ref<host::Job> animationRoutine_;
    bool isJackpot_ = false, isCompleted_ = false;
};

}
