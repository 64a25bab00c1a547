#include "engine_ext/json_request.h"

#include "foundation/text/lower.h"

namespace velmorine::EngineExtension {

std::vector<std::pair<std::string, std::string>> RequestHeader(HeaderType headerType) {
    std::vector<std::pair<std::string, std::string>> header{{"Content-Type", "application/json"}};
    if (headerType == HeaderType::SequentialLogin) header.emplace_back("Accept", "application/velmorine.klq.v1");
    return header;
}

std::string GetHttpStatus(const host::WebRequest& www) {
    const std::string status = www.header("Status");
    if (!status.empty()) return status;
    return www.status() ? std::to_string(www.status()) : "NOT FOUND";
}

host::Routine EngineWebRequestFromJson(RequestData data, HeaderType headerType) {
    host::WebRequest request({.url = data.url,
                              .post = data.jsonToBytes,
                              .headers = RequestHeader(headerType),
                              .timeLimit = data.timeOut > 0 ? double(data.timeOut) : 10});
    co_await request;
    if (!data.callBack) co_return;
    const bool isTimeOut = ToLower(request.error()).find("timeout") != std::string::npos;
    const ResponseData response{request.status(), request.body(), request.answered(), isTimeOut};
    data.callBack(response);
}

}
