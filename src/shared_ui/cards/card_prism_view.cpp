#include "shared_ui/cards/card_prism_view.h"

#include "engine_ext/widgets/ui_extension.h"
#include "host/time/clock.h"

#include <array>
#include <numbers>

namespace velmorine {

using host::Vec2;

// Creates a diagonal rainbow texture with dark edges, which brightens the card's image.
static std::shared_ptr<host::Texture> CreateLight(float strength) {
    static constexpr int size = 64;
    host::Picture picture{size, size, {}};
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float progress = (x + 0.5f * y) / (1.5f * size);  // position across the rainbow, 0 to 1
            const auto edgeFade = [](int pixelIndex) {
                return std::min({1.f, (pixelIndex + 0.5f) / 14, (size - pixelIndex - 0.5f) / 14});
            };
            const float brightness =
                std::pow(std::sin(std::numbers::pi_v<float> * progress), 3.f) * edgeFade(x) * edgeFade(y) * strength;
            uint32_t pixel = 0xFF000000;
            for (int i = 0; i < 3; ++i) {
                const float hue = 0.5f + 0.5f * std::cos(2 * std::numbers::pi_v<float> * (progress * 2.2f - i / 3.f));
                pixel |= uint32_t(255 * std::min(hue * brightness, 1.f)) << (8 * i);
            }
            picture.pixels.push_back(pixel);
        }
    return std::make_shared<host::Texture>(std::move(picture));
}

static std::shared_ptr<host::Texture> GetLight(CardGrade grade) {
    static constexpr std::array strengths{0.6f, 0.65f, 0.7f, 0.8f, 0.9f, 0.55f};
    static std::array<std::weak_ptr<host::Texture>, strengths.size()> lights;  // shared by all cards of the same grade
    const size_t index = std::min(size_t(grade), strengths.size() - 1);
    auto light = lights[index].lock();
    if (!light) lights[index] = light = CreateLight(strengths[index]);
    return light;
}

void CardPrismView::Play(CardGrade grade, bool forcePlay, float start) {
    if (isPlay_ && !forcePlay) return;
    if (!std::exchange(isPlay_, true)) {
        background().material = material_ = std::make_shared<host::Material>("Sheen");
        movingA->box.pos = startPos + (endPos - startPos) * start;
    }
    (*material_)["_AlphaMaskA"].texture = GetLight(grade);
    OnUpdate();
}

void CardPrismView::Stop() {
    if (std::exchange(isPlay_, false)) background().material = material_ = nullptr;
}

void CardPrismView::Update() {
    if (!isPlay_) return;
    const Vec2 path = endPos - movingA->box.pos;
    const float distance = std::hypot(path.x, path.y), step = speed * float(host::Clock::delta);
    movingA->box.pos = distance <= step ? startPos : movingA->box.pos + path * (step / distance);
    OnUpdate();
}

// Converts the image's corners to the light's texture coordinates.
void CardPrismView::OnUpdate() {
    const Vec2 halfSize = host::SizeOf(object()) * 0.5f, lightSize = host::SizeOf(*movingA);
    const Vec2 lightPosition = movingA->box.pos;
    auto toLightCoordinates = [&](Vec2 corner) {
        return std::array{(corner.x - lightPosition.x) / lightSize.x + 0.5f,
                          (corner.y - lightPosition.y) / lightSize.y + 0.5f, 0.f, 0.f};
    };
    (*material_)["_MinA"].value = toLightCoordinates({-halfSize.x, -halfSize.y});
    (*material_)["_MaxA"].value = toLightCoordinates(halfSize);
}

}
