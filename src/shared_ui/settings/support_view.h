#pragma once
#include "shell/view.h"

namespace velmorine {

// The settings page for help, customer service and legal information.
class SupportView : public View {
public:
    enum class TouchEvent { Customer, Terms, Privacy, Rights, Help, Credit, Staff };
    static void Fields(auto& f) {
        using T = SupportView;
        View::Fields(f), f("OnCustomer", &T::Send<TouchEvent::Customer>), f("OnTerms", &T::Send<TouchEvent::Terms>);
        f("OnPrivacy", &T::Send<TouchEvent::Privacy>), f("OnRights", &T::Send<TouchEvent::Rights>);
        f("OnHelp", &T::Send<TouchEvent::Help>), f("OnCredit", &T::Send<TouchEvent::Credit>);
        f("OnStaff", &T::Send<TouchEvent::Staff>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
};

}
