#pragma once
#include "support/patience.h"

#include <httplib.h>

namespace velmorine {

// Asks a server on this machine. By itself, the library gives up after five seconds.
struct PatientClient : httplib::Client {
    template <class... A> explicit PatientClient(const A&... server) : Client(server...) {
        set_read_timeout(longEnough);
    }
};

}
