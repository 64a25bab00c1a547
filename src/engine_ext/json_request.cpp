#include "engine_ext/json_request.h"

#include <algorithm>

namespace velmorine::EngineExtension {

std::vector<std::pair<std::string, std::string>> RequestHeader(HeaderType headerType) {
    std::vector<std::pair<std::string, std::string>> header{{"Content-Type", "application/json"}};
    if (headerType == HeaderType::SequentialLogin) header.emplace_back("Accept", "application/velmorine.klq.v1");
    return header;
}

std::string GetHttpStatus(const host::WebRequest& www) {
    const std::string status = www.header("Status");
    return status.empty() ? "NOT FOUND" : status;
}

static bool IsTimeOut(std::string error) {
    std::ranges::transform(error, error.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
    return error.find("timeout") != error.npos;
}

host::Routine EngineWebRequestFromJson(RequestData data, HeaderType headerType) {
    host::WebRequest request({.url = data.url,
                              .post = data.jsonToBytes,
                              .headers = RequestHeader(headerType),
                              .timeLimit = data.timeOut > 0 ? double(data.timeOut) : 10});
    co_await request;
    if (!data.callBack) co_return;
    const ResponseData response{request.status(), request.body(), request.answered(), IsTimeOut(request.error())};
    data.callBack(response);
}

}
