#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// That something new waits in an area of the game. Whenever it is set, it is announced for who shows it on the way
// there.
//     static inline NewMark IsNewMark{"Schedule"};
//     if (!ScheduleControl::IsNewMark()) ScheduleControl::IsNewMark.Set(true);
class NewMark {
public:
    static constexpr const char* Update = "com.corvanthel.update.mark";
    constexpr explicit NewMark(const char* area, const char* key = Update) : area_(area), key_(key) {}
    bool operator()() const { return isNew_; }
    void Set(bool isNew) {
        isNew_ = isNew;
        UpdateTunnel::Notify(key_, {area_});
    }

private:
    const char *area_, *key_;
    bool isNew_ = false;
};

}
