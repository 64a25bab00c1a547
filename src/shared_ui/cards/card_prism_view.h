#pragma once
#include "host/canvas/image.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// The coloured light that wanders over a prism: a band, drawn with the picture beside it. The better the card, the more
// of it.
class CardPrismView : public View {
public:
    void Play(CardGrade grade, bool forcePlay, float from = 0);  // from: the part of its way that it has behind it
    void Stop();
    bool isPlay() const { return isPlay_; }
    void Update() override;
    static void Fields(auto& f) {
        using T = CardPrismView;
        View::Fields(f), f("movingA", &T::movingA), f("startPos", &T::startPos), f("endPos", &T::endPos);
        f("speed", &T::speed);
    }

private:
    void OnUpdate();

    host::Graphic& background() const { return *object().Get<host::Graphic>(); }

    std::shared_ptr<host::Material> material_;
    Ref<host::SceneObject> movingA;  // where the light is
    host::Vec2 startPos, endPos;     // its way, again and again
    float speed = 60;                // units a second
    bool isPlay_ = false;
};

}
