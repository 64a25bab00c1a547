#pragma once
#include "host/canvas/image.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// The coloured light that moves across a prism card. It is drawn together with the image on the same object. Better
// cards have a stronger light.
class CardPrismView : public View {
public:
    void Play(CardGrade grade, bool forcePlay, float start = 0);  // `start`: where on its path the light starts, 0 to 1
    void Stop();
    bool isPlay() const { return isPlay_; }
    void Update() override;
    static void Fields(auto& field) {
        using T = CardPrismView;
        View::Fields(field), field("movingA", &T::movingA), field("startPos", &T::startPos),
            field("endPos", &T::endPos);
        field("speed", &T::speed);
    }

private:
    void OnUpdate();

    host::Graphic& background() const { return *object().Get<host::Graphic>(); }

    std::shared_ptr<host::Material> material_;
    Ref<host::SceneObject> movingA;  // position of the light
    host::Vec2 startPos, endPos;     // the light repeats this path
    float speed = 60;                // units per second
    bool isPlay_ = false;
};

}
