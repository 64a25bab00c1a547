#pragma once
#include "support/patience.h"

#include <httplib.h>

namespace velmorine {

// An HTTP client for local servers. It waits long enough for a response even on a busy machine.
struct PatientClient : httplib::Client {
    template <class... A> explicit PatientClient(const A&... server) : Client(server...) {
        set_read_timeout(timeoutSeconds);
    }
};

}
