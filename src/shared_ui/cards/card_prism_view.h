#pragma once
#include "host/canvas/image.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// Moves a coloured light across a prism card's image, which must be on the same object. Higher grades have a stronger
// light.
class CardPrismView : public View {
public:
    // `startFraction` is the light's initial position on its path, from 0 to 1.
    void Play(CardGrade grade, bool forcePlay, float startFraction = 0);
    void Stop();
    bool isPlay() const { return isPlay_; }
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = CardPrismView;
        View::VisitFields(visit), visit("movingA", &Self::movingA), visit("startPos", &Self::startPos),
            visit("endPos", &Self::endPos);
        visit("speed", &Self::speed);
    }

private:
    void OnUpdate();

    host::Graphic& background() const { return *object().Get<host::Graphic>(); }

    std::shared_ptr<host::Material> material_;
    Ref<host::SceneObject> movingA;  // marks the position and size of the light
    host::Vec2 startPos, endPos;     // the light moves repeatedly from `startPos` to `endPos`
    float speed = 60;                // units per second
    bool isPlay_ = false;
};

}
