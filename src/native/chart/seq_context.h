#pragma once
#include "native/chart/records.h"

#include <memory>
#include <string>

namespace velmorine {

struct Chart;

// One opened chart. Its records stay where they are until it is closed; one that it doesn't have is null.
class SeqContext {
public:
    SeqContext() = default;
    SeqContext(const SeqContext&) = delete;
    SeqContext& operator=(const SeqContext&) = delete;
    ~SeqContext() { Close(); }

    // These close what is open, and log why they fail.
    [[nodiscard]] bool OpenFromUri(const std::string& uri);
    [[nodiscard]] bool Open(const std::string& path);
    [[nodiscard]] bool OpenFromMemory(std::string_view bytes);
    void Close();
    bool IsOpened() const { return id_ >= 0; }
    int ContextId() const { return id_; }  // or the error that the last opening ended with

    const SEQInfo* Info() const;
    const SEQTempo* GetTempo(int id) const;
    const SEQObject* GetObject(int id) const;
    const SEQChannel* GetChannel(int id) const;
    const SEQEvent* GetEvent(int id) const;
    const SEQMeasure* GetMeasure(int id) const;
    const SEQEvent* GetEventFromChannel(int channelId, int indexInChannel) const;

    float TickToSec(int tick) const;
    int SecToTick(float sec) const;  // negative for a time before the chart, and without a chart

private:
    friend class SeqSequencer;
    bool OpenFile(const std::string& uri, const char* means);
    int Read(std::string_view bytes, const std::string& path, std::string& fault);

    int id_ = -1;
    std::shared_ptr<const Chart> chart_;
};

}
