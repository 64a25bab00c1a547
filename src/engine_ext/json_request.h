#pragma once
#include "host/web/web_request.h"

// Sends JSON to a server and reads the response.
namespace velmorine {

enum class HeaderType { Normal, SequentialLogin };

struct ResponseData {
    int responseCode = 0;  // HTTP status, or 0 without a response
    std::string responseText;
    bool isSuccess = false;  // true for any response, even with an error status
    bool isTimeOut = false;
};

struct RequestData {
    std::string url, jsonToBytes;
    std::function<void(const ResponseData&)> callBack;
    int timeOut = 0;  // in seconds; 0 for the default of 10 seconds
};

namespace EngineExtension {

host::Routine EngineWebRequestFromJson(RequestData data, HeaderType headerType);
std::vector<std::pair<std::string, std::string>> CreateHeaders(HeaderType headerType);
// Returns the "Status" header or, if missing, the HTTP status code. Returns "NOT FOUND" if there was no response.
std::string GetHttpStatus(const host::WebRequest& request);

}
}
