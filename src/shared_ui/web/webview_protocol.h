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

    void Add(const std::string& channelName);
    void AddReq(const std::string& channelName, KeyProvider key) {
        Add(channelName), req_[channelName].provider = std::move(key);
    }
    void AddRes(const std::string& channelName, KeyProvider key) {
        Add(channelName), res_[channelName].provider = std::move(key);
    }
    void AddReq(const std::string& channelName, std::string key) {
        Add(channelName), req_[channelName].text = std::move(key);
    }
    void AddRes(const std::string& channelName, std::string key) {
        Add(channelName), res_[channelName].text = std::move(key);
    }
    template <class Key> void AddReqRes(const std::string& channelName, Key req, Key res) {
        AddReq(channelName, std::move(req)), AddRes(channelName, std::move(res));
    }

    const std::vector<std::string>& nameList() const { return names_; }  // the channels, in the order they were added
    std::optional<std::string> GetKeyReqToString(const std::string& channelName) const {
        return FindKey(req_, channelName);
    }
    std::optional<std::string> GetKeyResToString(const std::string& channelName) const {
        return FindKey(res_, channelName);
    }

    // Encodes strings for use in a page's URL. Returns an empty string if the key is invalid.
    std::string StringArrayToThat(const std::vector<std::string>& texts, const std::string& channelName) const;
    // Decodes a page's message. On failure, logs the reason and returns std::nullopt.
    std::optional<std::vector<std::string>> ThatToStringArray(const std::string& urlEncoded,
                                                              const std::string& channelName) const;

private:
    struct Key {
        KeyProvider provider;  // takes precedence over `text`
        std::optional<std::string> text;
    };
    using Keys = std::map<std::string, Key>;
    static std::optional<std::string> FindKey(const Keys& keys, const std::string& channelName);

    std::vector<std::string> names_;
    Keys req_, res_;  // keys for messages to the page, and from it
};

}
