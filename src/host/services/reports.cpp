#include "host/services/reports.h"

#include "host/services/log_stub_call.h"

namespace velmorine::host {

void CrashReporter::SetUser(const std::string& id) { LogStubCall("crash reports: user {}", id); }
// Only logs the length of the line, because the line can contain the player's private data.
void CrashReporter::Log(const std::string& line) { LogStubCall("crash reports: {} characters attached", line.size()); }
void CrashReporter::Set(const std::string& key, const std::string&) { LogStubCall("crash reports: {} attached", key); }
void CrashReporter::Report(const std::string& error) { LogStubCall("crash reports: {}", error); }

void Attribution::Start(const std::string&) { LogStubCall("attribution: started"); }
void Attribution::Track(const std::string& eventToken) { LogStubCall("attribution: {}", eventToken); }

Async<bool> PushMessages::Start() { co_return false; }

}
