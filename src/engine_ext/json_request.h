#pragma once
#include "host/web/web_request.h"

// Sends JSON to a server and reads the response.
namespace velmorine {

enum class HeaderType { Normal, SequentialLogin };

struct ResponseData {
    int responseCode = 0;  // HTTP status, or 0 if there was no response
    std::string responseText;
    bool isSuccess = false;  // whether there was a response, with any status
    bool isTimeOut = false;
};

struct RequestData {
    std::string url, jsonToBytes;
    std::function<void(const ResponseData&)> callBack;
    int timeOut = 0;  // seconds, or 0 for the default of 10 seconds
};

namespace EngineExtension {

host::Routine EngineWebRequestFromJson(RequestData data, HeaderType headerType);
std::vector<std::pair<std::string, std::string>> CreateHeaders(HeaderType headerType);
// Returns the header "Status" or, without one, the HTTP status code. Returns "NOT FOUND" if there was no response.
std::string GetHttpStatus(const host::WebRequest& request);

}
}
