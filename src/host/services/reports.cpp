#include "host/services/reports.h"

#include "host/services/log_asked.h"

namespace velmorine::host {

// Attached lines and values can contain the player's secrets, so they are not logged.
void CrashReporter::SetUser(const std::string& id) { LogAsked("crash reports: user {}", id); }
void CrashReporter::Log(const std::string& line) { LogAsked("crash reports: {} characters attached", line.size()); }
void CrashReporter::Set(const std::string& key, const std::string&) { LogAsked("crash reports: {} attached", key); }
void CrashReporter::Report(const std::string& error) { LogAsked("crash reports: {}", error); }

void Attribution::Start(const std::string&) { LogAsked("attribution: started"); }
void Attribution::Track(const std::string& eventToken) { LogAsked("attribution: {}", eventToken); }

Async<bool> PushMessages::Start() { co_return false; }

}
