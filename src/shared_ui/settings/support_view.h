#pragma once
#include "shell/view.h"

namespace velmorine {

// The settings page for help, customer service and legal information.
class SupportView : public View {
public:
    enum class TouchEvent { Customer, Terms, Privacy, Rights, Help, Credit, Staff };
    static void Fields(auto& field) {
        using T = SupportView;
        View::Fields(field), field("OnCustomer", &T::Send<TouchEvent::Customer>),
            field("OnTerms", &T::Send<TouchEvent::Terms>);
        field("OnPrivacy", &T::Send<TouchEvent::Privacy>), field("OnRights", &T::Send<TouchEvent::Rights>);
        field("OnHelp", &T::Send<TouchEvent::Help>), field("OnCredit", &T::Send<TouchEvent::Credit>);
        field("OnStaff", &T::Send<TouchEvent::Staff>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
};

}
