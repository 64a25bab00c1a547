#pragma once
#include "host/services/service.h"
#include "host/task/routine.h"

#include <functional>
#include <map>
#include <string>

namespace velmorine::host {

class CrashReporter {
public:
    virtual ~CrashReporter() = default;
    virtual void SetUser(const std::string& id);
    virtual void Log(const std::string& line);  // attaches the line to the next report
    virtual void Set(const std::string& key, const std::string& value);
    virtual void Report(const std::string& error);  // reports an error that isn't a crash
};

// Finds out which ad led the player to install the game.
class Attribution {
public:
    virtual ~Attribution() = default;
    virtual void Start(const std::string& appToken);
    virtual void Track(const std::string& eventToken);
};

class PushMessages {
public:
    virtual ~PushMessages() = default;
    virtual Async<bool> Start();  // returns whether this device supports push messages
    std::function<void(const std::string& token)> onTokenReceived;
    std::function<void(const std::map<std::string, std::string>& data)> onMessageReceived;
};

}
