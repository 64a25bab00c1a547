#include "wire/envelope.h"

#include "foundation/json.h"
#include "foundation/log.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace velmorine::wire {
namespace {

using nlohmann::json;

// Replaces invalid UTF-8, because text entered by players may be cut off in the middle of a character.
std::string Text(const auto& value) { return value.dump(-1, ' ', false, json::error_handler_t::replace); }
std::string Text(const Json& value) { return value ? Text(*value) : "null"; }

json Parse(std::string_view text) { return json::parse(text, nullptr, false); }

Json TakeMember(json& object, const char* name) {
    const auto found = object.find(name);
    return found == object.end() || found->is_null() ? nullptr : std::make_shared<json>(std::move(*found));
}
std::string Name(const json& object, const char* name) {
    const auto found = object.find(name);
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

bool ReadOne(Value value, const json& item) {
    if (item.is_null() && value.type->kind != Type::Optional) return false;
    std::string faults;
    if (!item.is_string()) ReadJson(value, item, faults);
    else if (const auto& text = item.get_ref<const std::string&>(); value.type->kind != Type::List)
        return SetText(value, text);
    else if (!ParseJson(value, text, faults)) return false;
    return faults.empty();
}

}

std::string WriteRequest(const Request& request) {
    return fmt::format(R"({{"class":{},"method":{},"params":{}}})", Text(json(request.clazz)),
                       Text(json(request.method)), Text(request.paramz));
}

std::optional<Request> ReadRequest(std::string_view text) {
    json all = Parse(text);
    Request request{Name(all, "class"), Name(all, "method"), TakeMember(all, "params")};
    if (request.clazz.empty() || request.method.empty() || !request.paramz || !request.paramz->is_array()) return {};
    return request;
}

std::string WriteResponse(const Response& response) {
    std::string invokes;
    for (auto& invoke : response.invoke)
        invokes += fmt::format(R"({}{{"method":{},"params":{}}})", invokes.empty() ? "" : ",",
                               Text(json(invoke.method)), Text(invoke.paramz));
    return fmt::format(R"({{"code":{},"result":{},"invoke":[{}]}})", response.code, Text(response.result), invokes);
}

std::optional<Response> ReadResponse(std::string_view text) {
    json all = Parse(text);
    const auto code = all.find("code");
    if (code == all.end() || !code->is_number_integer()) return {};
    Response response{.code = code->get<int>(), .result = TakeMember(all, "result")};
    if (const auto invokes = all.find("invoke"); invokes != all.end() && invokes->is_array())
        for (auto& invoke : *invokes) response.invoke.push_back({Name(invoke, "method"), TakeMember(invoke, "params")});
    return response;
}

Json Write(Value value, const char* member) {
    json written = WriteJson(value);
    if (*member) written = {{member, std::move(written)}};
    return std::make_shared<json>(std::move(written));
}

bool Read(Value value, const Json& whole, const char* member) {
    const json* found = whole.get();
    if (found && *member) found = found->contains(member) ? &(*found)[member] : nullptr;
    if (!found || found->is_null()) return false;
    // Servers send an empty array for a missing record.
    if (found->is_array() && found->empty() && value.type->kind == Type::Record) return true;
    std::string faults;
    ReadJson(value, *found, faults);
    if (!faults.empty()) Log("unexpected values in a server response: {}", faults);
    return faults.empty();
}

Json WriteValues(std::initializer_list<Value> values) {
    json list = json::array();
    for (const Value value : values)
        if (!value) continue;
        else if (auto written = WriteJson(value); value.type->kind == Type::List) list.push_back(Text(written));
        else list.push_back(json(written));
    return std::make_shared<json>(std::move(list));
}

bool ReadValues(const Json& list, std::initializer_list<Value> values) {
    size_t next = 0;
    for (const Value value : values)
        if (value && (!list || next >= list->size() || !ReadOne(value, (*list)[next++]))) return false;
    return true;
}

void Replace(Json& list, const std::string& text, const std::string& by) {
    json changed = *list;
    if (const auto found = std::find(changed.begin(), changed.end(), text); found != changed.end()) *found = by;
    list = std::make_shared<json>(std::move(changed));
}

}
