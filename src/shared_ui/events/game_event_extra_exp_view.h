#pragma once
#include "foundation/time/date_time.h"
#include "host/canvas/text.h"
#include "records/entity/events.h"
#include "shell/view.h"

namespace velmorine {

// Announces an event with bonus experience and counts down to its end. Hidden if no such event is running, or if the
// event has no end.
class GameEventExtraExpView : public View {
public:
    void Refresh(GameEventType type);
    void Update() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("exp", &GameEventExtraExpView::exp);
        visit("remainingTime", &GameEventExtraExpView::remainingTime);
    }

private:
    Ref<host::Text> exp, remainingTime;
    DateTime closeTime_;
};

}
