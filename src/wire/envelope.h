#pragma once
#include "foundation/fields.h"

#include <nlohmann/json_fwd.hpp>

#include <optional>

// What the game and its server say to each other. The game posts a Request, and gets a Response.
namespace velmorine::wire {

using Json = std::shared_ptr<const nlohmann::json>;  // null where there is none

struct Request {
    std::string clazz, method;
    Json paramz;  // a list
};

// Something that the server tells unasked, beside its answer.
struct Invoke {
    std::string method;
    Json paramz;
};

struct Response {
    int code = 0;  // ResponseCode
    Json result;
    std::vector<Invoke> invoke;
};

std::string WriteRequest(const Request& request);
std::string WriteResponse(const Response& response);
std::optional<Request> ReadRequest(std::string_view text);  // none if it is anything else
std::optional<Response> ReadResponse(std::string_view text);

// All of a result, or a member of it if one is named. Read is false if there is none or it does not fit; then the value
// may be filled in part.
Json Write(Value value, const char* member = "");
bool Read(Value value, const Json& whole, const char* member = "");

// Values of a call, in their order. A list among them travels as a text that holds it.
Json WriteValues(std::initializer_list<Value> values);
bool ReadValues(const Json& list, std::initializer_list<Value> values);    // false if one is missing or does not fit
void Replace(Json& list, const std::string& text, const std::string& by);  // the first value that is this text
template <class... T> Json Values(T... values) { return WriteValues({ValueOf(values)...}); }

// Both bodies are enciphered with the key that the two share and the vector of this request. The game draws a new one
// for each, but sends a request again with the vector of the first time: so a server that has done what was asked, and
// whose answer was lost, can give the same answer instead of doing it twice.
constexpr const char* HEADER_VECTOR = "X-Velmorine-AES-IV";  // 16 letters from A to Z
constexpr const char* HEADER_API_VERSION = "X-Velmorine-API-Version";
constexpr const char* HEADER_CLASS_VERSION = "X-Velmorine-Class-Version";  // for a class that has several
constexpr const char* HEADER_ASSET_VERSION = "X-Velmorine-Asset-Version";  // of the master data
constexpr const char* HEADER_ASSET_IGNORE = "X-Velmorine-Asset-Ignore";    // "true": whatever that version is
constexpr const char* HEADER_ACCESS_TOKEN = "X-Velmorine-AccessToken";
constexpr int API_VERSION = 8;

}
