#pragma once
#include "native/chart/midi_file.h"
#include "native/chart/records.h"

#include <memory>

namespace velmorine {

// A chart in memory, with its records in the order of their ids. Never changes once it is made.
struct Chart {
    static std::shared_ptr<const Chart> Read(std::string_view bytes, std::string path, std::string& fault);

    SEQInfo info{};
    std::vector<SEQTempo> tempos;
    std::vector<SEQObject> objects;
    std::vector<SEQChannel> channels;
    std::vector<SEQEvent> events;
    std::vector<SEQMeasure> measures;

    // Before the start and beyond the end, the first and the last tempo go on.
    double TickToSec(double tick) const;
    double SecToTick(double sec) const;
    const SEQTempo& TempoAt(double tick) const;
    const SEQMeasure& MeasureAt(double tick) const;
    double PositionInMeasures(double tick) const;  // counted from the start, with its fraction

private:
    std::string Build(MidiFile& file);
    std::string BuildSections(MidiFile& file);
    std::string BuildObjects(MidiFile& file);
    void BuildEvents(MidiFile& file);

    std::string path_;
    std::map<int, std::string> texts_;             // of the objects
    std::vector<const SEQEvent*> channelsEvents_;  // one channel after the other
};

}
