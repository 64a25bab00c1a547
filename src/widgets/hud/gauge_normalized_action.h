#pragma once

namespace velmorine {

// Animates a value between 0 and 1. By default, it rises faster than it falls. Callers pass the current time in
// seconds.
struct UIGaugeNormalizedAction {
    enum ACTION_STATE { None, Add, Erase };
    float ActionSecTimeFullLengthAdd = 2, ActionSecTimeFullLengthErase = 4;  // seconds from 0 to 1, and from 1 to 0
    float ActionAccelAdd = 1.5f, ActionAccelErase = 1.5f;                    // easing exponents; 0 for no animation

    float Value = 0;
    ACTION_STATE State = None;

    void Set(float newValue);                       // sets the value without animation
    bool Play(float newValue, double currentTime);  // returns false if `newValue` was set without animation
    void Update(double currentTime);
    void Stop() { Set(targetValue_); }  // skips to the final value
    bool IsAction() const { return State != None; }

    static void VisitFields(auto& visit) {
        using Self = UIGaugeNormalizedAction;
        visit("ActionSecTimeFullLengthAdd", &Self::ActionSecTimeFullLengthAdd);
        visit("ActionAccelAdd", &Self::ActionAccelAdd);
        visit("ActionSecTimeFullLengthErase", &Self::ActionSecTimeFullLengthErase);
        visit("ActionAccelErase", &Self::ActionAccelErase);
    }

private:
    float startValue_ = 0, targetValue_ = 0, duration_ = 0;
    double startTime_ = 0;
};

}
