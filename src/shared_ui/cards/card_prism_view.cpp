/*
 * Sweeps a rainbow light over a card by giving its Graphic a "Sheen" material. Play creates the
 * material and places `movingA` on its path, Update moves it each frame, and OnUpdate converts its
 * position for the material. The material exists only while `isPlay_` is true, so both must change
 * together. The light's textures are computed here and shared between cards.
 */
#include "shared_ui/cards/card_prism_view.h"

#include "engine_ext/widgets/ui_extension.h"
#include "host/time/clock.h"

#include <array>
#include <numbers>

namespace velmorine {

using host::Vec2;

// Creates the texture of the light that moves across the card: a diagonal rainbow that fades to black at the edges.
static std::shared_ptr<host::Texture> CreateLightTexture(float strength) {
    static constexpr int size = 64;
    host::Picture picture{size, size, {}};
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Moving two pixels down counts as much as moving one to the right, which slants the
            // bands. The last pixel gives 94.5 / 96, just below 1.
            const float rainbowPosition = (x + 0.5f * y) / (1.5f * size);  // 0 to 1
            const auto getEdgeFade = [](int pixelIndex) {
                // Fades over 14 pixels at each side: pixel 0 gets about 0.04, pixel 13 about 0.96,
                // and the middle 1.
                return std::min({1.f, (pixelIndex + 0.5f) / 14, (size - pixelIndex - 0.5f) / 14});
            };
            // Cubing the sine narrows the bright band: it is 1 halfway along the diagonal but only
            // about 0.35 at a quarter.
            const float brightness = std::pow(std::sin(std::numbers::pi_v<float> * rainbowPosition), 3.f) *
                                     getEdgeFade(x) * getEdgeFade(y) * strength;
            uint32_t pixel = 0xFF000000;
            for (int channel = 0; channel < 3; ++channel) {
                // The colours run through 2.2 cycles along the diagonal, and each channel peaks a
                // third of a cycle after the previous one.
                const float channelIntensity =
                    0.5f + 0.5f * std::cos(2 * std::numbers::pi_v<float> * (rainbowPosition * 2.2f - channel / 3.f));
                pixel |= uint32_t(255 * std::min(channelIntensity * brightness, 1.f)) << (8 * channel);
            }
            picture.pixels.push_back(pixel);
        }
    return std::make_shared<host::Texture>(std::move(picture));
}

static std::shared_ptr<host::Texture> GetLightTexture(CardGrade grade) {
    // Indexed by the numeric value of CardGrade, so the entries must follow that enum's order.
    // Larger values share the last entry.
    static constexpr std::array strengths{0.6f, 0.65f, 0.7f, 0.8f, 0.9f, 0.55f};
    // Shared by all cards of the same grade.
    static std::array<std::weak_ptr<host::Texture>, strengths.size()> lightTextures;
    const size_t index = std::min(size_t(grade), strengths.size() - 1);
    // The cache holds weak pointers, so a texture is freed with the last material that uses it and
    // created again when next needed. The local shared pointer keeps a new one alive until the
    // caller has it.
    auto texture = lightTextures[index].lock();
    if (!texture) lightTextures[index] = texture = CreateLightTexture(strengths[index]);
    return texture;
}

void CardPrismView::Play(CardGrade grade, bool forcePlay, float startFraction) {
    if (isPlay_ && !forcePlay) return;
    // If the light is already moving, `forcePlay` only swaps the texture for the new grade; the
    // position is kept and `startFraction` is ignored. On a path from x = -200 to 200, a fraction
    // of 0.25 starts at -100.
    if (!std::exchange(isPlay_, true)) {
        background().material = material_ = std::make_shared<host::Material>("Sheen");
        movingA->box.pos = startPos + (endPos - startPos) * startFraction;
    }
    (*material_)["_AlphaMaskA"].texture = GetLightTexture(grade);
    // Sets the coordinates at once, so that the material doesn't wait for the next Update to get
    // them.
    OnUpdate();
}

void CardPrismView::Stop() {
    // Touches the Graphic only if the light was playing, so repeated calls don't remove a material
    // set by others.
    if (std::exchange(isPlay_, false)) background().material = material_ = nullptr;
}

void CardPrismView::Update() {
    if (!isPlay_) return;
    const Vec2 remainingPath = endPos - movingA->box.pos;
    const float distance = std::hypot(remainingPath.x, remainingPath.y), stepLength = speed * float(host::Clock::delta);
    // Scales the remaining path to one step: at speed 60, a frame of 1/60 s moves the light 1
    // unit. A step that would reach or pass the end jumps back to the start instead, which also
    // rules out dividing by a distance of 0.
    movingA->box.pos = distance <= stepLength ? startPos : movingA->box.pos + remainingPath * (stepLength / distance);
    OnUpdate();
}

// Converts the image's corners to the light's texture coordinates.
void CardPrismView::OnUpdate() {
    const Vec2 halfSize = host::SizeOf(object()) * 0.5f, lightSize = host::SizeOf(*movingA);
    const Vec2 lightPosition = movingA->box.pos;
    auto toLightCoordinates = [&](Vec2 corner) {
        // The light's centre maps to 0.5 and its edges to 0 and 1. With a width of 100 at x = 20,
        // a corner at x = 70 gives 1; corners outside the light fall below 0 or above 1.
        return std::array{(corner.x - lightPosition.x) / lightSize.x + 0.5f,
                          (corner.y - lightPosition.y) / lightSize.y + 0.5f, 0.f, 0.f};
    };
    (*material_)["_MinA"].value = toLightCoordinates({-halfSize.x, -halfSize.y});
    (*material_)["_MaxA"].value = toLightCoordinates(halfSize);
}

}
