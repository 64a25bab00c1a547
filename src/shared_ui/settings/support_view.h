/*
 * Reports each button press on the support page as a TouchEvent and holds no data of its own.
 * Support::Bind attaches the actions, so a new button needs an enum value, a visit entry here and
 * a binding there.
 */
#pragma once
#include "shell/view.h"

namespace velmorine {

// The settings page for help, customer service and legal information.
class SupportView : public View {
public:
    enum class TouchEvent { Customer, Terms, Privacy, Rights, Help, Credit, Staff };
    static void VisitFields(auto& visit) {
        using Self = SupportView;
        View::VisitFields(visit), visit("OnCustomer", &Self::Send<TouchEvent::Customer>),
            visit("OnTerms", &Self::Send<TouchEvent::Terms>);
        visit("OnPrivacy", &Self::Send<TouchEvent::Privacy>), visit("OnRights", &Self::Send<TouchEvent::Rights>);
        visit("OnHelp", &Self::Send<TouchEvent::Help>), visit("OnCredit", &Self::Send<TouchEvent::Credit>);
        visit("OnStaff", &Self::Send<TouchEvent::Staff>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
};

}
