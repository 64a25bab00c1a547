/*
 * Sends HTTP requests with libcurl without blocking the game. Each WebRequest owns a Transfer,
 * which is registered with one shared multi handle and starts in the constructor. Web::Update must
 * be called regularly: it moves the data along and marks transfers as finished, whether they
 * succeeded, failed or ran out of time. Until then, a request stays unfinished even if its data
 * has arrived.
 */
#include "host/web/web_request.h"

#include "host/time/clock.h"

#include <curl/curl.h>
#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>

namespace velmorine::host {

// libcurl keeps pointers to this object and its buffers, so its address must not change. Moving a
// WebRequest only moves the pointer to it.
struct WebRequest::Transfer {
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    WebCall call;
    std::string body, error;
    char errorBuffer[CURL_ERROR_SIZE] = "";
    double startTime = Clock::realTime;
    CURLcode result = CURLE_OK;
    bool isFinished = false;
    // Doesn't own the transfers. Finish removes each one, at the latest when it is destroyed.
    static inline std::vector<Transfer*> activeTransfers;

    // T must be exactly the type that libcurl writes for this value, such as long for the status
    // or curl_off_t for sizes.
    template <class T> T GetInfo(CURLINFO info) const {
        T value{};
        curl_easy_getinfo(handle, info, &value);
        return value;
    }
    void Finish(CURLcode code);
    ~Transfer();
};

namespace {

// Never cleaned up, so that requests can still be destroyed when the program exits.
CURLM* CurlMulti() {
    static CURLM* const multiHandle = curl_multi_init();
    return multiHandle;
}

// Returning any number other than `count` would make libcurl abort the transfer.
size_t AppendToBody(const char* bytes, size_t, size_t count, void* body) {
    static_cast<std::string*>(body)->append(bytes, count);
    return count;
}

// Escapes spaces, control characters and non-ASCII characters.
std::string EscapeUrl(const std::string& url) {
    // For example, "a b" becomes "a%20b". A percent sign is kept, so parts that are already
    // escaped aren't escaped twice.
    std::string escaped;
    for (const unsigned char character : url)
        if (character > ' ' && character < 0x7F) escaped += character;
        else escaped += fmt::format("%{:02X}", character);
    return escaped;
}

std::string MakeHeaderLine(const std::string& name, const std::string& value) {
    // libcurl sends a header without a value only if it is written as "Name;". It would take
    // "Name:" as a request to remove the header.
    std::string line = value.empty() ? name + ";" : name + ": " + value;
    // Removes line breaks, so that a value can't inject more headers.
    std::erase_if(line, [](char character) { return character == '\r' || character == '\n'; });
    return line;
}

}

WebRequest::WebRequest(WebCall call) : transfer_(std::make_unique<Transfer>()) {
    Transfer& transfer = *transfer_;
    transfer.call = std::move(call);
    auto setOption = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.handle, option, value); };
    // libcurl copies this string, so a temporary one is enough.
    setOption(CURLOPT_URL, EscapeUrl(transfer.call.url).c_str());
    for (auto option : {CURLOPT_PROTOCOLS_STR, CURLOPT_REDIR_PROTOCOLS_STR})
        setOption(option, "http,https");  // a server must not be able to redirect the game to local files
    setOption(CURLOPT_NOPROXY, Web::NoProxyHosts().c_str());
    setOption(CURLOPT_FOLLOWLOCATION, 1L);
    setOption(CURLOPT_MAXREDIRS, 10L);
    setOption(CURLOPT_NOSIGNAL, 1L);
    // Lets Web::Update find the Transfer that belongs to a handle.
    setOption(CURLOPT_PRIVATE, &transfer);
    setOption(CURLOPT_ERRORBUFFER, transfer.errorBuffer);
    setOption(CURLOPT_WRITEFUNCTION, &AppendToBody);
    setOption(CURLOPT_WRITEDATA, &transfer.body);
    for (auto& [name, value] : transfer.call.headers)
        transfer.headers = curl_slist_append(transfer.headers, MakeHeaderLine(name, value).c_str());
    setOption(CURLOPT_HTTPHEADER, transfer.headers);
    if (transfer.call.postBody) {
        // The size is given explicitly because the body may contain zero bytes. libcurl doesn't
        // copy the body, so it must stay in `call` until the transfer ends.
        setOption(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.call.postBody->size()));
        setOption(CURLOPT_POSTFIELDS, transfer.call.postBody->data());
    }
    Transfer::activeTransfers.push_back(&transfer);
    curl_multi_add_handle(CurlMulti(), transfer.handle);
    int runningCount;
    curl_multi_perform(CurlMulti(), &runningCount);  // starts the request immediately instead of in the next frame
}

// These are defined here because the unique_ptr needs the complete Transfer type to delete it.
WebRequest::WebRequest(WebRequest&&) noexcept = default;
WebRequest& WebRequest::operator=(WebRequest&&) noexcept = default;
WebRequest::~WebRequest() = default;

WebRequest::Transfer::~Transfer() {
    // Destroying an unfinished request cancels it. The handle must leave the multi handle before
    // it is cleaned up, and the headers must outlive it.
    if (!isFinished) Finish(CURLE_OK);
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
}

void WebRequest::Transfer::Finish(CURLcode code) {
    curl_multi_remove_handle(CurlMulti(), handle);
    std::erase(activeTransfers, this);
    isFinished = true, result = code;
    const long status = GetInfo<long>(CURLINFO_RESPONSE_CODE);
    // Prefers libcurl's detailed message to the general one. A status such as 404 also sets an
    // error, but hasResponse() stays true, so the server's answer can still be read.
    if (code != CURLE_OK) error = *errorBuffer ? errorBuffer : curl_easy_strerror(code);
    else if (status >= 400) error = fmt::format("HTTP error {}", status);
}

std::string Web::NoProxyHosts() {
    std::string hosts;
    for (const char* variableName : {"no_proxy", "NO_PROXY"})
        if (const char* const value = std::getenv(variableName); value && hosts.empty()) hosts = value;
    return hosts == "*" ? hosts : hosts + ",localhost,127.0.0.0/8,::1";
}

void Web::Update() {
    auto& activeTransfers = WebRequest::Transfer::activeTransfers;
    if (activeTransfers.empty()) return;
    using SteadyClock = std::chrono::steady_clock;
    const auto deadline = SteadyClock::now() + std::chrono::duration<double>(maxWait);
    int runningCount = 0, messagesLeft = 0;
    curl_multi_perform(CurlMulti(), &runningCount);
    // If maxWait is 0, this loop is skipped and the call doesn't wait. Otherwise it blocks until
    // all requests are done or the time is up; one poll takes up to 100 milliseconds, so it can
    // end slightly late.
    while (runningCount > 0 && SteadyClock::now() < deadline) {
        curl_multi_poll(CurlMulti(), nullptr, 0, 100, nullptr);
        curl_multi_perform(CurlMulti(), &runningCount);
    }
    while (const CURLMsg* message = curl_multi_info_read(CurlMulti(), &messagesLeft)) {
        WebRequest::Transfer* endedTransfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &endedTransfer);
        // The result is passed by value, because the message becomes invalid when Finish removes
        // the handle.
        endedTransfer->Finish(message->data.result);
    }
    // Goes backwards because Finish erases the transfer from this list. A timeLimit of 0 means no
    // limit. Clearing the buffer makes Finish use the general timeout message instead of an older
    // text.
    for (size_t i = activeTransfers.size(); i-- > 0;)
        if (auto& transfer = *activeTransfers[i];
            transfer.call.timeLimit > 0 && host::Clock::realTime - transfer.startTime > transfer.call.timeLimit)
            *transfer.errorBuffer = 0, transfer.Finish(CURLE_OPERATION_TIMEDOUT);
}

bool WebRequest::isFinished() const { return transfer_->isFinished; }
const std::string& WebRequest::error() const { return transfer_->error; }
bool WebRequest::hasResponse() const { return transfer_->isFinished && transfer_->result == CURLE_OK; }
int WebRequest::status() const { return transfer_->GetInfo<long>(CURLINFO_RESPONSE_CODE); }
const std::string& WebRequest::body() const { return transfer_->body; }
std::string WebRequest::TakeBody() { return std::move(transfer_->body); }

float WebRequest::progress() const {
    if (hasResponse()) return 1;
    const auto length = transfer_->GetInfo<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    // The length is negative if the server didn't send it, and progress then stays 0 until the
    // end. With 250 of 1000 bytes, it is 0.25.
    return length > 0 ? float(transfer_->GetInfo<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T)) / length : 0;
}

std::string WebRequest::header(const std::string& name) const {
    curl_header* found = nullptr;
    // The -1 selects the last response after any redirects, and the 0 selects the first header of
    // that name.
    const bool exists = curl_easy_header(transfer_->handle, name.c_str(), 0, CURLH_HEADER, -1, &found) == CURLHE_OK;
    return exists ? found->value : "";
}

}
