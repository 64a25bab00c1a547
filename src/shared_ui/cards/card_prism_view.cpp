#include "shared_ui/cards/card_prism_view.h"

#include "engine_ext/widgets/ui_extension.h"
#include "host/time/clock.h"

#include <array>
#include <numbers>

namespace velmorine {

using host::Vec2;

// Draws a diagonal rainbow with dark edges, which is used to brighten the image of the card.
static std::shared_ptr<host::Texture> MakeLight(float strength) {
    static constexpr int size = 64;
    host::Picture picture{size, size, {}};
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float across = (x + 0.5f * y) / (1.5f * size);  // 0 to 1 across the rainbow
            const auto edge = [](int at) { return std::min({1.f, (at + 0.5f) / 14, (size - at - 0.5f) / 14}); };
            const float bright =
                std::pow(std::sin(std::numbers::pi_v<float> * across), 3.f) * edge(x) * edge(y) * strength;
            uint32_t pixel = 0xFF000000;
            for (int i = 0; i < 3; ++i) {
                const float hue = 0.5f + 0.5f * std::cos(2 * std::numbers::pi_v<float> * (across * 2.2f - i / 3.f));
                pixel |= uint32_t(255 * std::min(hue * bright, 1.f)) << (8 * i);
            }
            picture.pixels.push_back(pixel);
        }
    return std::make_shared<host::Texture>(std::move(picture));
}

static std::shared_ptr<host::Texture> LightOf(CardGrade grade) {
    static constexpr std::array strengths{0.6f, 0.65f, 0.7f, 0.8f, 0.9f, 0.55f};
    static std::array<std::weak_ptr<host::Texture>, strengths.size()> lights;  // shared by all cards of a grade
    const size_t index = std::min(size_t(grade), strengths.size() - 1);
    auto light = lights[index].lock();
    if (!light) lights[index] = light = MakeLight(strengths[index]);
    return light;
}

void CardPrismView::Play(CardGrade grade, bool forcePlay, float from) {
    if (isPlay_ && !forcePlay) return;
    if (!std::exchange(isPlay_, true)) {
        background().material = material_ = std::make_shared<host::Material>("Sheen");
        movingA->box.pos = startPos + (endPos - startPos) * from;
    }
    (*material_)["_AlphaMaskA"].texture = LightOf(grade);
    OnUpdate();
}

void CardPrismView::Stop() {
    if (std::exchange(isPlay_, false)) background().material = material_ = nullptr;
}

void CardPrismView::Update() {
    if (!isPlay_) return;
    const Vec2 way = endPos - movingA->box.pos;
    const float left = std::hypot(way.x, way.y), step = speed * float(host::Clock::delta);
    movingA->box.pos = left <= step ? startPos : movingA->box.pos + way * (step / left);
    OnUpdate();
}

// Converts the corners of the image to positions within the light.
void CardPrismView::OnUpdate() {
    const Vec2 half = host::SizeOf(object()) * 0.5f, size = host::SizeOf(*movingA);
    const Vec2 at = movingA->box.pos;
    auto inLight = [&](Vec2 corner) {
        return std::array{(corner.x - at.x) / size.x + 0.5f, (corner.y - at.y) / size.y + 0.5f, 0.f, 0.f};
    };
    (*material_)["_MinA"].value = inLight({-half.x, -half.y});
    (*material_)["_MaxA"].value = inLight(half);
}

}
