#pragma once
#include "widgets/ui_cache.h"

#include <limits>

namespace velmorine {

// Shows a number with one picture a digit. Its children "0", "1", "2" … are the ones, the tens, the hundreds …: a
// larger number than they can show is all nines.
class UINumber : public host::Component {
public:
    // Left: the ones stay in the slot on the right. Right: the first digit takes the slot on the left. Fixed: each
    // digit stays where the layout has it.
    enum PivotType { Left, Center, Right, Fixed };
    PivotType Pivot = Left;
    PivotType JustFit = Fixed;           // Left: the first digit then goes on to the place of the hidden one beside it
    std::string NumberSpriteNamePrefix;  // of the pictures: it is followed by the digit
    uint32_t InitValue = 0;
    int FillZero = 0;             // so many digits show at least
    std::vector<UICache> Commas;  // for a Fixed number. The first stands before the last group of digits
    int CommaDigitDistance = 3;   // digits in a group
    std::vector<UICache> Signs;
    int SelectedSign = -1;  // stands before the first digit; -1 for none
    float SignPadding = 0;
    // The outer edges of the slots, between which they lie evenly. Those that are not given are those of the digits in
    // the layout.
    static constexpr float kMeasured = std::numeric_limits<float>::max();
    float ManualPosLeft = kMeasured, ManualPosRight = kMeasured;

    uint32_t Value();
    void SetValue(uint32_t value);  // what shows already is left alone
    void ForceSetValue(uint32_t value);
    void Refresh() { ForceSetValue(InitValue); }
    int Length() const { return length_; }  // of the digits that show
    void CleanPivotPosition();              // all digits, shown or not, go back to their slots, unless they are Fixed

    void Started() override { Init(); }
    void Switched() override { ShowDigits(); }  // off, it hides them
    static void Fields(auto& f) {
        Component::Fields(f), f("Pivot", &UINumber::Pivot), f("InitValue", &UINumber::InitValue);
        f("NumberSpriteNamePrefix", &UINumber::NumberSpriteNamePrefix), f("FillZero", &UINumber::FillZero);
        f("Commas", &UINumber::Commas), f("CommaDigitDistance", &UINumber::CommaDigitDistance);
        f("Signs", &UINumber::Signs), f("SelectedSign", &UINumber::SelectedSign);
        f("SignPadding", &UINumber::SignPadding), f("JustFit", &UINumber::JustFit);
        f("ManualPosLeft", &UINumber::ManualPosLeft), f("ManualPosRight", &UINumber::ManualPosRight);
    }

protected:
    // Of each child that bears a number: what shows that digit, or nothing if it is none.
    virtual UICache CreateNumberObject(host::SceneObject& child, int index);
    virtual void SetSprite(UICache& digit, int number);

private:
    void Init();
    void ShowDigits();
    void PlaceDigits();
    void PlaceCommas();
    void PlaceSign();
    void Fit();

    std::vector<UICache> digits_;     // the ones first
    std::vector<host::Vec2> places_;  // theirs in the layout
    std::vector<std::string> names_;
    float onesAt_ = 0, step_ = 0;  // of their slots, from right to left
    uint32_t value_ = 0;
    int length_ = 0;
    bool isReady_ = false;
};

// The same with textures from anywhere.
class UINumberTexture : public UINumber {
public:
    void SetCache(std::vector<std::shared_ptr<const host::Texture>> textures);  // of the digits 0 to 9

private:
    UICache CreateNumberObject(host::SceneObject& child, int index) override;
    void SetSprite(UICache& digit, int number) override;
    std::vector<std::shared_ptr<const host::Texture>> textures_;
};

}
