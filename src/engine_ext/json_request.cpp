/*
 * Sends JSON as the body of a web request and reports the outcome to a callback. The routine owns
 * its RequestData, so the body and the callback outlive the caller's own variables while it waits.
 */
#include "engine_ext/json_request.h"

#include "foundation/text/lower.h"

namespace velmorine::EngineExtension {

std::vector<std::pair<std::string, std::string>> CreateHeaders(HeaderType headerType) {
    std::vector<std::pair<std::string, std::string>> headers{{"Content-Type", "application/json"}};
    if (headerType == HeaderType::SequentialLogin) headers.emplace_back("Accept", "application/velmorine.klq.v1");
    return headers;
}

std::string GetHttpStatus(const host::WebRequest& request) {
    const std::string status = request.header("Status");
    // The header takes precedence over the numeric code, which is 0 without a response.
    if (!status.empty()) return status;
    return request.status() ? std::to_string(request.status()) : "NOT FOUND";
}

host::Routine EngineWebRequestFromJson(RequestData requestData, HeaderType headerType) {
    host::WebRequest request({.url = requestData.url,
                              .postBody = requestData.jsonToBytes,
                              .headers = CreateHeaders(headerType),
                              .timeLimit = requestData.timeOut > 0 ? double(requestData.timeOut) : 10});
    co_await request;
    // The callback also runs after a failed request, so it has to check `isSuccess`.
    if (!requestData.callBack) co_return;
    // A timeout is recognised only by the error text, in any case.
    const bool isTimeOut = ToLower(request.error()).find("timeout") != std::string::npos;
    const ResponseData response{request.status(), request.body(), request.hasResponse(), isTimeOut};
    requestData.callBack(response);
}

}
