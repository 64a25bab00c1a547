#pragma once
#include "shell/view.h"

namespace velmorine {

// The settings page for help, customer service and legal information.
class SupportView : public View {
public:
    enum class TouchEvent { Customer, Terms, Privacy, Rights, Help, Credit, Staff };
    static void VisitFields(auto& visit) {
        using T = SupportView;
        View::VisitFields(visit), visit("OnCustomer", &T::Send<TouchEvent::Customer>),
            visit("OnTerms", &T::Send<TouchEvent::Terms>);
        visit("OnPrivacy", &T::Send<TouchEvent::Privacy>), visit("OnRights", &T::Send<TouchEvent::Rights>);
        visit("OnHelp", &T::Send<TouchEvent::Help>), visit("OnCredit", &T::Send<TouchEvent::Credit>);
        visit("OnStaff", &T::Send<TouchEvent::Staff>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
};

}
