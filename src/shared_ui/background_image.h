#pragma once
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"

namespace velmorine {

struct LobbyBackground;

// The background behind the menu screens. Screens choose one of the layouts below.
class BackgroundImage : public host::Component {
public:
    static BackgroundImage* Instance() { return instance_; }

    static void NormalLayout(int imageIndex);  // 0 or 1
    static void CoverLayout();                 // a darkened background
    static void Inactive();                    // hides the background
    static void StopAnim();                    // currently does nothing

    // The lobby's background shows one of the group's nine members. Touching her plays a voice line and switches to her
    // next background. `preLoad` adds the images of all her current backgrounds to PreloadControl and returns their
    // keys, two per background.
    static std::vector<std::string> preLoad(const std::string& keyPrefix, int16_t artistCode);
    static void DissolveLayout();
    static void SetArtistName(const std::string& name);
    static void SetParticleLayoutEnabled(bool value);

    void OnClickBG();
    void OnCreated() override { instance_ = this; }
    void OnStarted() override { Inactive(); }
    static void VisitFields(auto& visit) {
        using Self = BackgroundImage;
        Component::VisitFields(visit), visit("normalObj", &Self::normalObj),
            visit("backGroundImageObjs", &Self::backGroundImageObjs);
        visit("cover", &Self::cover), visit("lobby", &Self::lobby);
        visit("backGroundRawImage", &Self::backGroundRawImage), visit("memberRawImage", &Self::memberRawImage);
        visit("dissolveBack", &Self::dissolveBack), visit("dissolveMember", &Self::dissolveMember);
        visit("dissolveAnim", &Self::dissolveAnim), visit("particleLayout", &Self::particleLayout);
        visit("nameText", &Self::nameText), visit("backGroundTouchArea", &Self::backGroundTouchArea);
        visit("OnClickBG", &Self::OnClickBG);
    }

private:
    struct Layers {
        bool normal = false, cover = false, lobby = false;
    };
    void ShowLayers(const Layers& layers);  // hides all others
    void RefreshBackGroundImage(size_t index);
    host::Routine DuckMusicDuringVoice(int voiceId);

    static inline Ref<BackgroundImage> instance_;
    static const LobbyBackground* FindBackground(size_t index);  // null if there is no such background
    static inline std::vector<int16_t> backGroundCodes_;
    size_t backGroundIndex_ = 0;

    Ref<host::SceneObject> normalObj, cover, lobby, particleLayout;
    std::vector<Ref<host::SceneObject>> backGroundImageObjs;
    Ref<host::RawImage> backGroundRawImage, memberRawImage;
    Ref<host::RawImage> dissolveBack, dissolveMember;  // the previous images, while they fade out
    Ref<host::Clips> dissolveAnim;
    Ref<host::Text> nameText;
    Ref<host::Button> backGroundTouchArea;
};

}
