#pragma once
#include "host/web/web_request.h"

namespace velmorine {

enum class HeaderType { Normal, SequentialLogin };

struct ResponseData {
    int responseCode = 0;  // HTTP status code, or 0 if there was no response
    std::string responseText;
    bool isSuccess = false;  // true if a complete response arrived, even with an HTTP error
    bool isTimeOut = false;
};

struct RequestData {
    std::string url, jsonToBytes;
    std::function<void(const ResponseData&)> callBack;
    int timeOut = 0;  // timeout in seconds; 0 means the default of 10 seconds
};

namespace EngineExtension {

host::Routine EngineWebRequestFromJson(RequestData requestData, HeaderType headerType);
std::vector<std::pair<std::string, std::string>> CreateHeaders(HeaderType headerType);
// Returns the response's "Status" header or, if it is missing, the HTTP status code. Returns "NOT FOUND" if there was
// no response.
std::string GetHttpStatus(const host::WebRequest& request);

}
}
