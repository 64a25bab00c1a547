#pragma once
#include "host/web/web_request.h"

// Sending JSON to a server, and reading its answer.
namespace velmorine {

enum class HeaderType { Normal, SequentialLogin };

struct ResponseData {
    int responseCode = 0;  // 0 if no answer came
    std::string responseText;
    bool isSuccess = false;  // an answer came, of whatever code
    bool isTimeOut = false;
};

struct RequestData {
    std::string url, jsonToBytes;
    std::function<void(const ResponseData&)> callBack;
    int timeOut = 0;  // seconds; 10 if there is none
};

namespace EngineExtension {

host::Routine EngineWebRequestFromJson(RequestData data, HeaderType headerType);
std::vector<std::pair<std::string, std::string>> RequestHeader(HeaderType headerType);
// The server's own word on how it went, or else its code; "NOT FOUND" without an answer.
std::string GetHttpStatus(const host::WebRequest& www);

}
}
