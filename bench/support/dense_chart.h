#pragma once
#include "../../tests/native/chart_builder.h"

namespace velmorine {

// A chart with about 20 taps per second, plus long notes for both hands.
inline std::string DenseChart(int minutes) {
    ChartBuilder chart;
    chart.Track(57'600 * minutes).Text("layout 113");
    for (int i = 0; i < 1200 * minutes; ++i) chart.Note(960 + i * 46, 2 + i * 5 % 9, 0, 0, 40);
    chart.Track(57'600 * minutes);
    for (int i = 0; i < 500 * minutes; ++i) chart.Note(960 + i * 110, i % 2, i % 8 ? 12 : 11, 0, 60);
    for (int i = 0; i < 500 * minutes; ++i) chart.Note(960 + i * 110, 11 + i % 2, i % 8 ? 22 : 21, 0, 60);
    return chart.Bytes();
}

}
