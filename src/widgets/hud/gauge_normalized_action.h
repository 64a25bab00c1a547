#pragma once

namespace velmorine {

// A value from 0 to 1 that moves to where it is sent, faster up than down. Times are the caller's, in seconds.
struct UIGaugeNormalizedAction {
    enum ACTION_STATE { None, Add, Erase };
    float ActionSecTimeFullLengthAdd = 2, ActionAccelAdd = 1.5f;  // from 0 to 1; above 1 it starts slowly
    float ActionSecTimeFullLengthErase = 4, ActionAccelErase = 1.5f;

    ACTION_STATE State = None;
    float Value = 0;

    void Set(float value);               // at once
    bool Play(float value, double now);  // false if it stands there already, or goes there at once
    void Update(double now);
    void Stop() { Set(ValueDestination); }
    bool IsAction() const { return State != None; }

    static void Fields(auto& f) {
        using T = UIGaugeNormalizedAction;
        f("ActionSecTimeFullLengthAdd", &T::ActionSecTimeFullLengthAdd), f("ActionAccelAdd", &T::ActionAccelAdd);
        f("ActionSecTimeFullLengthErase", &T::ActionSecTimeFullLengthErase);
        f("ActionAccelErase", &T::ActionAccelErase);
    }

    float ValueSource = 0, ValueDestination = 0;
    double ActionSecTimeStart = 0;
    float ActionSecTimeLength = 0;
};

}
