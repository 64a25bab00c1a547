#pragma once
#include "support/patience.h"

#include <httplib.h>

namespace velmorine {

// An HTTP client for local servers. The library's default timeout of five seconds is too short for a busy machine.
struct PatientClient : httplib::Client {
    template <class... A> explicit PatientClient(const A&... server) : Client(server...) {
        set_read_timeout(longEnough);
    }
};

}
