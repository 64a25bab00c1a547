#include "host/web/web_request.h"

#include "host/time/clock.h"

#include <curl/curl.h>
#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>

namespace velmorine::host {

struct WebRequest::Transfer {
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    WebCall call;
    std::string body, error;
    char details[CURL_ERROR_SIZE] = "";
    double start = Clock::real;
    CURLcode result = CURLE_OK;
    bool finished = false;
    static inline std::vector<Transfer*> underWay;

    template <class T> T Get(CURLINFO info) const {
        T value{};
        curl_easy_getinfo(handle, info, &value);
        return value;
    }
    void End(CURLcode how);
    ~Transfer();
};

namespace {

// Never cleaned up, because some requests may still exist when the program exits.
CURLM* Pool() {
    static CURLM* const pool = curl_multi_init();
    return pool;
}

size_t Keep(const char* bytes, size_t, size_t count, void* body) {
    static_cast<std::string*>(body)->append(bytes, count);
    return count;
}

// URLs written by people can contain spaces and non-ASCII characters.
std::string Escaped(const std::string& url) {
    std::string escaped;
    for (const unsigned char letter : url)
        if (letter > ' ' && letter < 0x7F) escaped += letter;
        else escaped += fmt::format("%{:02X}", letter);
    return escaped;
}

std::string Line(const std::string& name, const std::string& value) {
    std::string line = value.empty() ? name + ";" : name + ": " + value;
    std::erase_if(line, [](char letter) { return letter == '\r' || letter == '\n'; });  // prevents header injection
    return line;
}

}

WebRequest::WebRequest(WebCall call) : transfer_(std::make_unique<Transfer>()) {
    Transfer& it = *transfer_;
    it.call = std::move(call);
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(it.handle, option, value); };
    set(CURLOPT_URL, Escaped(it.call.url).c_str());
    for (auto option : {CURLOPT_PROTOCOLS_STR, CURLOPT_REDIR_PROTOCOLS_STR})
        set(option, "http,https");  // a server must not make the game read local files
    set(CURLOPT_NOPROXY, Web::AskedWithoutProxy().c_str());
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_PRIVATE, &it);
    set(CURLOPT_ERRORBUFFER, it.details);
    set(CURLOPT_WRITEFUNCTION, &Keep);
    set(CURLOPT_WRITEDATA, &it.body);
    for (auto& [name, value] : it.call.headers) it.headers = curl_slist_append(it.headers, Line(name, value).c_str());
    set(CURLOPT_HTTPHEADER, it.headers);
    if (it.call.post) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(it.call.post->size()));
        set(CURLOPT_POSTFIELDS, it.call.post->data());
    }
    Transfer::underWay.push_back(&it);
    curl_multi_add_handle(Pool(), it.handle);
    int running;
    curl_multi_perform(Pool(), &running);  // sends the request now rather than in the next frame
}

WebRequest::WebRequest(WebRequest&&) noexcept = default;
WebRequest& WebRequest::operator=(WebRequest&&) noexcept = default;
WebRequest::~WebRequest() = default;

WebRequest::Transfer::~Transfer() {
    if (!finished) End(CURLE_OK);
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
}

void WebRequest::Transfer::End(CURLcode how) {
    curl_multi_remove_handle(Pool(), handle);
    std::erase(underWay, this);
    finished = true, result = how;
    const long status = Get<long>(CURLINFO_RESPONSE_CODE);
    if (how != CURLE_OK) error = *details ? details : curl_easy_strerror(how);
    else if (status >= 400) error = fmt::format("HTTP error {}", status);
}

std::string Web::AskedWithoutProxy() {
    std::string hosts;
    for (const char* name : {"no_proxy", "NO_PROXY"})
        if (const char* const set = std::getenv(name); set && hosts.empty()) hosts = set;
    return hosts == "*" ? hosts : hosts + ",localhost,127.0.0.0/8,::1";
}

void Web::Update() {
    auto& underWay = WebRequest::Transfer::underWay;
    if (underWay.empty()) return;
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double>(patience);
    int running = 0, left = 0;
    curl_multi_perform(Pool(), &running);
    while (running > 0 && Clock::now() < end) {
        curl_multi_poll(Pool(), nullptr, 0, 100, nullptr);
        curl_multi_perform(Pool(), &running);
    }
    while (const CURLMsg* message = curl_multi_info_read(Pool(), &left)) {
        WebRequest::Transfer* ended = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &ended);
        ended->End(message->data.result);
    }
    for (size_t i = underWay.size(); i-- > 0;)
        if (auto& it = *underWay[i]; it.call.timeLimit > 0 && host::Clock::real - it.start > it.call.timeLimit)
            *it.details = 0, it.End(CURLE_OPERATION_TIMEDOUT);
}

bool WebRequest::finished() const { return transfer_->finished; }
const std::string& WebRequest::error() const { return transfer_->error; }
bool WebRequest::answered() const { return transfer_->finished && transfer_->result == CURLE_OK; }
int WebRequest::status() const { return transfer_->Get<long>(CURLINFO_RESPONSE_CODE); }
const std::string& WebRequest::body() const { return transfer_->body; }
std::string WebRequest::TakeBody() { return std::move(transfer_->body); }

float WebRequest::progress() const {
    if (answered()) return 1;
    const auto length = transfer_->Get<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    return length > 0 ? float(transfer_->Get<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T)) / length : 0;
}

std::string WebRequest::header(const std::string& name) const {
    curl_header* found = nullptr;
    const bool is = curl_easy_header(transfer_->handle, name.c_str(), 0, CURLH_HEADER, -1, &found) == CURLHE_OK;
    return is ? found->value : "";
}

}
