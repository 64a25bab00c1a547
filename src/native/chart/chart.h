#pragma once
#include "native/chart/midi_file.h"
#include "native/chart/records.h"

#include <memory>

namespace velmorine {

// The notes and measures of a song, as read from a MIDI file.
struct Chart {
    static std::shared_ptr<const Chart> Read(std::string_view bytes, std::string path, std::string& error);

    SEQInfo info{};
    std::vector<SEQTempo> tempos;
    std::vector<SEQObject> objects;
    std::vector<SEQChannel> channels;
    std::vector<SEQEvent> events;
    std::vector<SEQMeasure> measures;

    // These functions also work before the start and after the end of the chart, where its first or last tempo applies.
    double TickToSec(double tick) const;
    double SecToTick(double sec) const;
    const SEQTempo& TempoAt(double tick) const;
    const SEQMeasure& MeasureAt(double tick) const;
    double PositionInMeasures(double tick) const;  // measures since the start, with a fraction

private:
    std::string BuildFrom(MidiFile& file);
    std::string BuildSections(MidiFile& file);
    std::string BuildObjects(MidiFile& file);
    void BuildEvents(MidiFile& file);

    std::string path_;
    std::map<int, std::string> objectTexts_;  // texts that events refer to, by object ID
    std::vector<const SEQEvent*> eventsByChannel_;
};

}
