#pragma once
#include "native/chart/records.h"

#include <memory>
#include <string>

namespace velmorine {

struct Chart;

// Gives access to a chart. The getters return null for parts of the chart that don't exist.
class SeqContext {
public:
    SeqContext() = default;
    SeqContext(const SeqContext&) = delete;
    SeqContext& operator=(const SeqContext&) = delete;
    ~SeqContext() { Close(); }

    // These functions open a chart and close the previous one. On failure, they log the error and return false.
    [[nodiscard]] bool OpenFromUri(const std::string& uri);
    [[nodiscard]] bool Open(const std::string& path);
    [[nodiscard]] bool OpenFromMemory(std::string_view bytes);
    void Close();
    bool IsOpened() const { return id_ >= 0; }
    int ContextId() const { return id_; }  // negative if no chart is open

    const SEQInfo* Info() const;
    const SEQTempo* GetTempo(int id) const;
    const SEQObject* GetObject(int id) const;
    const SEQChannel* GetChannel(int id) const;
    const SEQEvent* GetEvent(int id) const;
    const SEQMeasure* GetMeasure(int id) const;
    const SEQEvent* GetEventFromChannel(int channelId, int indexInChannel) const;

    float TickToSec(int tick) const;
    int SecToTick(float sec) const;  // returns -1 if `sec` is negative or no chart is open

private:
    friend class SeqSequencer;
    bool OpenFile(const std::string& uri, const char* sourceType);
    int ReadChart(std::string_view bytes, const std::string& path, std::string& error);

    int id_ = -1;
    std::shared_ptr<const Chart> chart_;
};

}
