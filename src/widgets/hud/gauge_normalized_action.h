#pragma once

namespace velmorine {

// A value from 0 to 1 that goes where it is sent, faster up than down. Times are the caller's, in seconds.
struct UIGaugeNormalizedAction {
    enum ACTION_STATE { None, Add, Erase };
    float ActionSecTimeFullLengthAdd = 2, ActionSecTimeFullLengthErase = 4;  // between 0 and 1
    float ActionAccelAdd = 1.5f, ActionAccelErase = 1.5f;                    // above 1 it starts slowly; 0: at once

    float Value = 0;
    ACTION_STATE State = None;

    void Set(float value);               // at once
    bool Play(float value, double now);  // false if it is there already, or at once
    void Update(double now);
    void Stop() { Set(destination_); }  // it is where it was sent
    bool IsAction() const { return State != None; }

    static void Fields(auto& f) {
        using T = UIGaugeNormalizedAction;
        f("ActionSecTimeFullLengthAdd", &T::ActionSecTimeFullLengthAdd), f("ActionAccelAdd", &T::ActionAccelAdd);
        f("ActionSecTimeFullLengthErase", &T::ActionSecTimeFullLengthErase);
        f("ActionAccelErase", &T::ActionAccelErase);
    }

private:
    float source_ = 0, destination_ = 0, length_ = 0;
    double start_ = 0;
};

}
