#include "shared_ui/mail.h"

#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"

namespace velmorine {

host::Routine OpenMail(std::string receiver, std::string subject, std::string body) {
    const auto busy = LoadingIndicator::Hold();
    co_await Wait::Locked(0.5f);
    host::Device::OpenAddress("mailto:" + receiver + "?subject=" + UriQuery::Encode(subject) +
                              "&body=" + UriQuery::Encode(body));
}

}
