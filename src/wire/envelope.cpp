/*
 * Converts requests, responses and single values between C++ and JSON. The writers format the
 * outer object as text and insert each part as JSON, while the readers parse without exceptions
 * and return nothing if a required member is missing. WriteValues and ReadValues are counterparts
 * and must agree on which values take a place in the parameter array. Json points to constant data
 * that several owners can share, so a change means building a new object.
 */
#include "wire/envelope.h"

#include "foundation/json.h"
#include "foundation/log.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace velmorine::wire {
namespace {

using nlohmann::json;

// Replaces invalid UTF-8, for which dump() would otherwise throw an exception.
std::string ToText(const auto& value) { return value.dump(-1, ' ', false, json::error_handler_t::replace); }
// A null pointer is written as a JSON null, which keeps the surrounding text valid.
std::string ToText(const Json& value) { return value ? ToText(*value) : "null"; }

// Invalid text gives a discarded value instead of an exception. Looking up a member in it finds
// nothing, so the readers reject it through their checks for required members.
json Parse(std::string_view text) { return json::parse(text, nullptr, false); }

// Moves the member out of `object` to avoid a copy, so it can be taken only once. A missing member
// and a null give the same result.
Json TakeMember(json& object, const char* memberName) {
    const auto found = object.find(memberName);
    return found == object.end() || found->is_null() ? nullptr : std::make_shared<json>(std::move(*found));
}
std::string ReadString(const json& object, const char* memberName) {
    const auto found = object.find(memberName);
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

// A list may arrive as a JSON array or as a string such as "[1,2]", which is how WriteValues sends
// it. Only an optional value accepts null.
bool ReadParameter(Value value, const json& parameter) {
    if (parameter.is_null() && value.type->kind != Type::Optional) return false;
    std::string errors;
    if (!parameter.is_string()) ReadJson(value, parameter, errors);
    else if (const auto& text = parameter.get_ref<const std::string&>(); value.type->kind != Type::List)
        return SetText(value, text);
    else if (!ParseJson(value, text, errors)) return false;
    return errors.empty();
}

}

std::string WriteRequest(const Request& request) {
    return fmt::format(R"({{"class":{},"method":{},"params":{}}})", ToText(json(request.clazz)),
                       ToText(json(request.method)), ToText(request.paramz));
}

std::optional<Request> ReadRequest(std::string_view text) {
    json message = Parse(text);
    Request request{ReadString(message, "class"), ReadString(message, "method"), TakeMember(message, "params")};
    if (request.clazz.empty() || request.method.empty() || !request.paramz || !request.paramz->is_array()) return {};
    return request;
}

std::string WriteResponse(const Response& response) {
    std::string invokeTexts;
    for (auto& invoke : response.invoke)
        invokeTexts += fmt::format(R"({}{{"method":{},"params":{}}})", invokeTexts.empty() ? "" : ",",
                                   ToText(json(invoke.method)), ToText(invoke.paramz));
    return fmt::format(R"({{"code":{},"result":{},"invoke":[{}]}})", response.code, ToText(response.result),
                       invokeTexts);
}

std::optional<Response> ReadResponse(std::string_view text) {
    json message = Parse(text);
    const auto code = message.find("code");
    // The code is the only required member. A missing result stays null, and a missing invoke list
    // stays empty.
    if (code == message.end() || !code->is_number_integer()) return {};
    Response response{.code = code->get<int>(), .result = TakeMember(message, "result")};
    if (const auto invokeList = message.find("invoke"); invokeList != message.end() && invokeList->is_array())
        for (auto& invoke : *invokeList)
            response.invoke.push_back({ReadString(invoke, "method"), TakeMember(invoke, "params")});
    return response;
}

Json Write(Value value, const char* memberName) {
    json valueJson = WriteJson(value);
    // The nested braces make an object: the value 3 with the member name "count" becomes
    // {"count":3}.
    if (*memberName) valueJson = {{memberName, std::move(valueJson)}};
    return std::make_shared<json>(std::move(valueJson));
}

bool Read(Value value, const Json& source, const char* memberName) {
    const json* valueJson = source.get();
    // The member is checked first because operator[] on a constant object requires that it exists.
    if (valueJson && *memberName) valueJson = valueJson->contains(memberName) ? &(*valueJson)[memberName] : nullptr;
    if (!valueJson || valueJson->is_null()) return false;
    // An empty array counts as an empty record.
    if (valueJson->is_array() && valueJson->empty() && value.type->kind == Type::Record) return true;
    std::string errors;
    ReadJson(value, *valueJson, errors);
    if (!errors.empty()) Log("unexpected values in a server response: {}", errors);
    return errors.empty();
}

Json WriteValues(std::initializer_list<Value> values) {
    // Starts as an array, so a call without parameters sends [] and not null, which ReadRequest
    // would reject.
    json parameters = json::array();
    // Empty values, which ToParameter returns for IgnoreAsset, take no place in the array. An
    // IgnoreAsset followed by 7 is sent as [7].
    for (const Value value : values)
        if (!value) continue;
        else if (auto valueJson = WriteJson(value); value.type->kind == Type::List)
            parameters.push_back(ToText(valueJson));
        else parameters.push_back(json(valueJson));
    return std::make_shared<json>(std::move(parameters));
}

bool ReadValues(const Json& parameters, std::initializer_list<Value> values) {
    size_t index = 0;
    // The index advances only for values that were sent, so in the example above, 7 is read from
    // index 0. Surplus parameters are ignored.
    for (const Value value : values)
        if (value && (!parameters || index >= parameters->size() || !ReadParameter(value, (*parameters)[index++])))
            return false;
    return true;
}

// Works on a copy, because other owners may share the old array. `parameters` must not be null.
void ReplaceParameter(Json& parameters, const std::string& oldText, const std::string& newText) {
    json changedParameters = *parameters;
    if (const auto found = std::find(changedParameters.begin(), changedParameters.end(), oldText);
        found != changedParameters.end())
        *found = newText;
    parameters = std::make_shared<json>(std::move(changedParameters));
}

}
