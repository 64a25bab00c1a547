#include "shared_ui/web/webview_protocol.h"

#include "foundation/log.h"
#include "foundation/text/base64.h"
#include "foundation/text/uri.h"
#include "native/system/system_bridge.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {

using Json = nlohmann::json;

WebviewProtocol WebviewProtocol::Create(const std::function<void(WebviewProtocol&)>& setup) {
    WebviewProtocol protocol;
    const KeyProvider key = [] { return SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER); };
    if (setup) setup(protocol);
    else protocol.AddReqRes(channel, key, key);
    return protocol;
}

void WebviewProtocol::Add(const std::string& name) {
    if (!std::ranges::count(names_, name)) names_.push_back(name);
}

std::optional<std::string> WebviewProtocol::Find(const Keys& keys, const std::string& name) {
    const auto found = keys.find(name);
    if (found == keys.end()) return {};
    return found->second.provider ? found->second.provider() : found->second.text;
}

std::string WebviewProtocol::StringArrayToThat(const std::vector<std::string>& texts, const std::string& name) const {
    const auto key = GetKeyReqToString(name);
    const std::string json = Json(texts).dump(-1, ' ', !key, Json::error_handler_t::replace);
    const std::string encoded = key ? CipherSimple::encrypt(*key, json).value_or("") : Base64::Encode(json);
    std::string escaped;  // Base64, percent-encoded for use in a URL
    for (const char c : encoded)
        if (c == '+') escaped += "%2B";
        else if (c == '/') escaped += "%2F";
        else if (c == '=') escaped += "%3D";
        else escaped += c;
    return escaped;
}

std::optional<std::vector<std::string>> WebviewProtocol::ThatToStringArray(const std::string& that,
                                                                           const std::string& name) const {
    const auto key = GetKeyResToString(name);
    const std::string encoded = UriQuery::Decode(that);
    const auto text = key ? CipherSimple::decryptForBase64(*key, encoded) : Base64::Decode(encoded);
    const Json json = text ? Json::parse(*text, nullptr, false) : Json(Json::value_t::discarded);
    const bool isList = json.is_array() && std::ranges::all_of(json, [](auto& item) { return item.is_string(); });
    if (isList) return json.get<std::vector<std::string>>();
    Log("CallFromJS Fail : {}", text ? "not a list of texts" : "can't be decoded with the channel's key");
    return {};
}

}
