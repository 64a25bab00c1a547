#pragma once
#include "native/chart/midi_file.h"
#include "native/chart/records.h"

#include <memory>

namespace velmorine {

// A parsed chart. Its records are sorted by id and never change.
struct Chart {
    static std::shared_ptr<const Chart> Read(std::string_view bytes, std::string path, std::string& error);

    SEQInfo info{};
    std::vector<SEQTempo> tempos;
    std::vector<SEQObject> objects;
    std::vector<SEQChannel> channels;
    std::vector<SEQEvent> events;
    std::vector<SEQMeasure> measures;

    // Before the start and after the end of the chart, the first and last tempo apply.
    double TickToSec(double tick) const;
    double SecToTick(double sec) const;
    const SEQTempo& TempoAt(double tick) const;
    const SEQMeasure& MeasureAt(double tick) const;
    double PositionInMeasures(double tick) const;  // fractional number of measures since the start

private:
    std::string Build(MidiFile& file);
    std::string BuildSections(MidiFile& file);
    std::string BuildObjects(MidiFile& file);
    void BuildEvents(MidiFile& file);

    std::string path_;
    std::map<int, std::string> texts_;  // keyed by object id
    std::vector<const SEQEvent*> eventsByChannel_;
};

}
