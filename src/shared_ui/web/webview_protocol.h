#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace velmorine {

// Encodes messages between the game and web pages. A message is a list of strings on a named channel. Each direction of
// a channel can be encrypted with its own key.
class WebviewProtocol {
public:
    using KeyProvider = std::function<std::string()>;  // returns the encryption key; called for each message

    static constexpr auto channel = "qv_protocol_engine";
    // By default, adds `channel` with the key that also encrypts server requests. `setup` can add other channels
    // instead.
    static WebviewProtocol Create(const std::function<void(WebviewProtocol&)>& setup = {});

    void Add(const std::string& name);
    void AddReq(const std::string& name, KeyProvider key) { Add(name), req_[name].provider = std::move(key); }
    void AddRes(const std::string& name, KeyProvider key) { Add(name), res_[name].provider = std::move(key); }
    void AddReq(const std::string& name, std::string key) { Add(name), req_[name].text = std::move(key); }
    void AddRes(const std::string& name, std::string key) { Add(name), res_[name].text = std::move(key); }
    template <class Key> void AddReqRes(const std::string& name, Key req, Key res) {
        AddReq(name, std::move(req)), AddRes(name, std::move(res));
    }

    const std::vector<std::string>& nameList() const { return names_; }  // the channels, in the order they were added
    std::optional<std::string> GetKeyReqToString(const std::string& name) const { return Find(req_, name); }
    std::optional<std::string> GetKeyResToString(const std::string& name) const { return Find(res_, name); }

    // Encodes strings for use in a page's URL. Returns an empty string if the key is invalid.
    std::string StringArrayToThat(const std::vector<std::string>& texts, const std::string& name) const;
    // Decodes a page's message. On failure, logs the reason and returns std::nullopt.
    std::optional<std::vector<std::string>> ThatToStringArray(const std::string& that, const std::string& name) const;

private:
    struct Key {
        KeyProvider provider;  // takes precedence over `text`
        std::optional<std::string> text;
    };
    using Keys = std::map<std::string, Key>;
    static std::optional<std::string> Find(const Keys& keys, const std::string& name);

    std::vector<std::string> names_;
    Keys req_, res_;  // keys for messages to the page, and from it
};

}
