/*
 * Converts lists of texts to a form that fits into a URL, and back again. The list becomes JSON,
 * which is encrypted if the channel has a key for that direction and otherwise just written as
 * Base64. Requests and responses look up their keys separately.
 */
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
    // Fetches the key when a message needs it, so creating the protocol doesn't read it yet.
    const KeyProvider getKey = [] { return SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER); };
    if (setup) setup(protocol);
    else protocol.AddReqRes(channel, getKey, getKey);
    return protocol;
}

void WebviewProtocol::Add(const std::string& channelName) {
    if (!std::ranges::count(names_, channelName)) names_.push_back(channelName);
}

std::optional<std::string> WebviewProtocol::FindKey(const Keys& keys, const std::string& channelName) {
    const auto found = keys.find(channelName);
    if (found == keys.end()) return {};
    // A provider takes precedence over a fixed text. A channel without an entry gives no value,
    // which is different from an empty key.
    return found->second.provider ? found->second.provider() : found->second.text;
}

std::string WebviewProtocol::StringArrayToThat(const std::vector<std::string>& texts,
                                               const std::string& channelName) const {
    const auto key = GetKeyReqToString(channelName);
    // Without a key, other characters than ASCII are escaped. Invalid UTF-8 is replaced, because
    // the default handler would throw an exception.
    const std::string json = Json(texts).dump(-1, ' ', !key, Json::error_handler_t::replace);
    const std::string encoded = key ? CipherSimple::encrypt(*key, json).value_or("") : Base64::Encode(json);
    std::string urlEncoded;
    // Escapes the Base64 characters that have a meaning in URLs; a plus could be read as a space.
    // "a+b=" becomes "a%2Bb%3D".
    for (const char character : encoded)
        if (character == '+') urlEncoded += "%2B";
        else if (character == '/') urlEncoded += "%2F";
        else if (character == '=') urlEncoded += "%3D";
        else urlEncoded += character;
    return urlEncoded;
}

std::optional<std::vector<std::string>> WebviewProtocol::ThatToStringArray(const std::string& urlEncoded,
                                                                           const std::string& channelName) const {
    const auto key = GetKeyResToString(channelName);
    const std::string encoded = UriQuery::Decode(urlEncoded);
    const auto text = key ? CipherSimple::decryptForBase64(*key, encoded) : Base64::Decode(encoded);
    // Exceptions are turned off, so malformed JSON gives a discarded value, which fails the list
    // check below.
    const Json json = text ? Json::parse(*text, nullptr, false) : Json(Json::value_t::discarded);
    // An empty list passes and is returned as such, so callers can tell it from a failure.
    const bool isList = json.is_array() && std::ranges::all_of(json, [](auto& item) { return item.is_string(); });
    if (isList) return json.get<std::vector<std::string>>();
    Log("CallFromJS Fail : {}", text ? "not a list of texts" : "can't be decoded with the channel's key");
    return {};
}

}
