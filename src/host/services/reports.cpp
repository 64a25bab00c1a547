#include "host/services/reports.h"

#include "foundation/log.h"

namespace velmorine::host {

// What goes along with a report, and the tokens, can hold the player's secrets: they are not written out.
void CrashReporter::SetUser(const std::string& id) { velmorine::Log("crash reports: of {}", id); }
void CrashReporter::Log(const std::string& line) { velmorine::Log("crash reports: {} letters noted", line.size()); }
void CrashReporter::Set(const std::string& key, const std::string&) { velmorine::Log("crash reports: {} noted", key); }
void CrashReporter::Report(const std::string& error) { velmorine::Log("crash reports: {}", error); }

void Attribution::Start(const std::string&) { Log("attribution: started"); }
void Attribution::Track(const std::string& eventToken) { Log("attribution: {}", eventToken); }

Async<bool> PushMessages::Start() { co_return false; }

}
