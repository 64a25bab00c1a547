#pragma once
#include "widgets/ui_cache.h"

namespace velmorine {

// Shows a number with one picture a digit. Its children "0", "1", "2" … are the ones, the tens, the hundreds …: what
// does not fit shows as nines.
class UINumber : public host::Component {
public:
    enum PivotType { Left, Center, Right, Fixed };
    std::string NumberSpriteNamePrefix;  // the pictures are this and a digit
    PivotType Pivot = Left;  // Left: the ones stay in the last slot. Right: the first digit takes the first slot
    PivotType JustFit = Fixed;
    uint32_t InitValue = 0;
    int FillZero = 0;             // digits to show at least
    std::vector<UICache> Commas;  // the last one first
    int CommaDigitDistance = 3;
    std::vector<UICache> Signs;
    float SignPadding = 0;
    int SelectedSign = -1;  // none

    uint32_t Value();
    void SetValue(uint32_t value);  // nothing happens if it shows already
    void ForceSetValue(uint32_t value);
    void Refresh() { ForceSetValue(InitValue); }
    void CleanPivotPosition();                               // all digits stand in their slots
    int Length() const { return ValueLength + ZeroLength; }  // digits that show

    void Started() override { Init(); }
    static void Fields(auto& f) {
        Component::Fields(f), f("NumberSpriteNamePrefix", &UINumber::NumberSpriteNamePrefix);
        f("Pivot", &UINumber::Pivot), f("JustFit", &UINumber::JustFit), f("InitValue", &UINumber::InitValue);
        f("FillZero", &UINumber::FillZero), f("Commas", &UINumber::Commas);
        f("CommaDigitDistance", &UINumber::CommaDigitDistance), f("Signs", &UINumber::Signs);
        f("SignPadding", &UINumber::SignPadding), f("SelectedSign", &UINumber::SelectedSign);
    }

protected:
    void Init();
    virtual UICache CreateNumberObject(host::SceneObject& child);  // empty if it is no digit
    virtual void SetSprite(UICache& digit, int number);

private:
    std::vector<UICache> digits_;  // the ones first
    std::vector<std::string> names_;
    uint32_t value_ = 0;
    int ValueLength = 0, ZeroLength = 0;
    bool isInit_ = false;
};

}
