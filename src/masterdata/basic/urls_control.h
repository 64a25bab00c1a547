#pragma once
#include "network/model/asset/reference.h"

namespace velmorine {

// Files on the content server. Rows name them by code, or by a whole address.
class URLsControl {
public:
    static void Open();
    static void Close() { isOpened_ = false; }
    static const URLs* Find(int64_t code);  // none, too, while closed

    // The address behind a reference: that of its row if it is a code, empty if there is none.
    static std::string FindUrl(const std::string& url);

private:
    static inline bool isOpened_ = false;
};

}
