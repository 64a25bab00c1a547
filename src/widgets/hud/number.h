#pragma once
#include "widgets/ui_cache.h"

#include <limits>

namespace velmorine {

// Displays a number with one image per digit. The children named "0", "1", "2" … show the ones, tens, hundreds …
// Numbers with too many digits are shown as all nines.
class UINumber : public host::Component {
public:
    // Alignment. Despite its name, Left aligns the number to the right, and Right to the left. With Fixed, digits keep
    // their positions from the layout, unless JustFit moves the first one.
    enum PivotType { Left, Center, Right, Fixed };
    PivotType Pivot = Left;
    PivotType JustFit = Fixed;           // if Left, the first digit moves to the place of the hidden digit before it
    std::string NumberSpriteNamePrefix;  // sprite names consist of this prefix and a digit
    uint32_t InitValue = 0;
    int FillZero = 0;             // minimum number of digits, padded with leading zeros
    std::vector<UICache> Commas;  // digit separators, from right to left; only updated if Pivot is Fixed
    int CommaDigitDistance = 3;   // digits per group
    std::vector<UICache> Signs;
    int SelectedSign = -1;  // index of the sign before the number, or -1 if none
    float SignPadding = 0;
    // Left and right edges of the row of digits, unless Pivot is Fixed. By default, they are taken from the layout.
    static constexpr float kFromLayout = std::numeric_limits<float>::max();
    float ManualPosLeft = kFromLayout, ManualPosRight = kFromLayout;

    uint32_t Value();
    void SetValue(uint32_t value);  // does nothing if the value is unchanged
    void ForceSetValue(uint32_t value);
    void Refresh() { ForceSetValue(InitValue); }
    int Length() const { return digitCount_; }  // number of digits shown
    void CleanPivotPosition();                  // spaces digits evenly, including hidden ones, unless Pivot is Fixed

    void OnStarted() override { Init(); }
    void OnEnabledChanged() override { UpdateDigitVisibility(); }  // hides the digits while disabled
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Pivot", &UINumber::Pivot), visit("InitValue", &UINumber::InitValue);
        visit("NumberSpriteNamePrefix", &UINumber::NumberSpriteNamePrefix), visit("FillZero", &UINumber::FillZero);
        visit("Commas", &UINumber::Commas), visit("CommaDigitDistance", &UINumber::CommaDigitDistance);
        visit("Signs", &UINumber::Signs), visit("SelectedSign", &UINumber::SelectedSign);
        visit("SignPadding", &UINumber::SignPadding), visit("JustFit", &UINumber::JustFit);
        visit("ManualPosLeft", &UINumber::ManualPosLeft), visit("ManualPosRight", &UINumber::ManualPosRight);
    }

protected:
    // Called for each child whose name is a number. Returns the widget for that digit, or an empty cache to ignore the
    // child.
    virtual UICache CreateNumberObject(host::SceneObject& child, int index);
    virtual void SetSprite(UICache& digit, int number);

private:
    void Init();
    void UpdateDigitVisibility();
    void PlaceDigits();
    void UpdateCommaVisibility();
    void PlaceSign();
    void MoveFirstDigitLeft();

    std::vector<UICache> digits_;              // starting with the ones
    std::vector<host::Vec2> layoutPositions_;  // positions of the digits in the layout
    std::vector<std::string> spriteNames_;
    float rightmostDigitX_ = 0, digitSpacing_ = 0;  // x position of the rightmost place, and distance between places
    uint32_t value_ = 0;
    int digitCount_ = 0;
    bool isInitialized_ = false;
};

// A UINumber that takes its digits from textures instead of an atlas.
class UINumberTexture : public UINumber {
public:
    void SetCache(std::vector<std::shared_ptr<const host::Texture>> textures);  // images of the digits 0 to 9

private:
    UICache CreateNumberObject(host::SceneObject& child, int index) override;
    void SetSprite(UICache& digit, int number) override;
    std::vector<std::shared_ptr<const host::Texture>> textures_;
};

}
