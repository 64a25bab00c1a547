#pragma once
#include "foundation/fields.h"

#include <nlohmann/json_fwd.hpp>

#include <optional>

// The messages between the game and its server: the game sends a Request and receives a Response.
namespace velmorine::wire {

using Json = std::shared_ptr<const nlohmann::json>;  // null if there is no value

struct Request {
    std::string clazz, method;
    Json paramz;  // an array
};

// A push message. The server attaches it to a response.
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
std::optional<Request> ReadRequest(std::string_view text);  // std::nullopt if the text is invalid
std::optional<Response> ReadResponse(std::string_view text);

// Write or read the result of a call. If `memberName` isn't empty, the value is wrapped in an object, as the member
// with this name. Read returns false if the value is missing or any part of it has the wrong type, but may already have
// filled other parts.
Json Write(Value value, const char* memberName = "");
bool Read(Value value, const Json& source, const char* memberName = "");

// Write or read the parameters of a call or push message, in order. Lists are sent as strings that contain JSON.
// ReadValues returns false if any value is missing or invalid.
Json WriteValues(std::initializer_list<Value> values);
bool ReadValues(const Json& parameters, std::initializer_list<Value> values);
// Replaces the first parameter that is equal to `oldText`.
void ReplaceParameter(Json& parameters, const std::string& oldText, const std::string& newText);
template <class... T> Json Values(T... values) { return WriteValues({ValueOf(values)...}); }

// Requests and responses are usually encrypted with a shared key and an initialization vector (IV) from the request's
// headers. If a response was lost, a retry uses the same IV. The server can then send the response again without
// repeating the action.
constexpr const char* HEADER_IV = "X-Velmorine-AES-IV";  // 16 letters from A to Z
constexpr const char* HEADER_API_VERSION = "X-Velmorine-API-Version";
constexpr const char* HEADER_CLASS_VERSION = "X-Velmorine-Class-Version";  // omitted for the default version
constexpr const char* HEADER_ASSET_VERSION = "X-Velmorine-Asset-Version";  // version of the master data
constexpr const char* HEADER_ASSET_IGNORE = "X-Velmorine-Asset-Ignore";    // if "true", any version is accepted
constexpr const char* HEADER_ACCESS_TOKEN = "X-Velmorine-AccessToken";
constexpr int API_VERSION = 8;

}
