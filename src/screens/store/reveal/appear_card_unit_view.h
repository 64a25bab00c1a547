#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "host/clips/clips.h"
#include "shared_ui/cards/card_large_view.h"
#include "shell/popup/popup_sound.h"

namespace velmorine {

// A card that somebody has just been given: it comes face down, and he turns it. Its back tells a grade, which may jump
// up at the first touch. S and R are turned by whoever listens: they have a scene of their own.
class AppearCardUnitView : public View {
public:
    struct Param {
        CardGrade grade{}, gradePrev{};  // its own, and what its back lets one believe
        CardLargeView::Param cardParam;
        WWWFile::DownloadPath albumPath;
        std::string themeName, artistName;
        bool isMark = false;  // the card book has it already
    };
    using Listener = std::function<void(PopupSoundType sound, AppearCardUnitView& card)>;

    void Ready(const Param& param, Listener listener);
    void Appear();
    void OnTouch();
    void Complete();  // face up, at once
    void Skip();      // the same, whatever it is doing
    void SetInfoVisible(bool visible);
    bool IsCompleted() const { return isCompleted_; }
    const Param& param() const { return param_; }

    void OnEvent(const std::string& event);  // of its clips: "jackpot" and "turn"

    static void Fields(auto& f) {
        using T = AppearCardUnitView;
        View::Fields(f), f("button", &T::button), f("anim", &T::anim), f("back", &T::back), f("aura", &T::aura);
        f("rare", &T::rare), f("backSprites", &T::backSprites), f("card", &T::card), f("info", &T::info);
        f("album", &T::album), f("gradeImage", &T::gradeImage), f("themeName", &T::themeName);
        f("artistName", &T::artistName), f("mark", &T::mark), f("OnTouch", &T::OnTouch), f("OnEvent", &T::OnEvent);
    }

private:
    void ShowBack(CardGrade grade);
    host::Routine PlayClip(std::string name, std::function<void()> done);

    Ref<host::Button> button;
    Ref<host::Clips> anim;  // appear, jackpot, turn, and how it rests after them
    Ref<host::Image> back;
    Ref<SpritesComponent> backSprites;  // by grade
    Ref<host::Graphic> aura;            // the light behind the back, in the colour of its grade
    Ref<host::SceneObject> rare;        // what glitters on a back of S and R
    Ref<CardLargeView> card;
    Ref<host::SceneObject> info, mark;
    Ref<host::RawImage> album, gradeImage;
    Ref<host::Text> themeName, artistName;

    Param param_;
    Listener listener_;
    Ref<host::Job> clip_;
    bool isJackpot_ = false, isCompleted_ = false;
};

}
