#include "builder.h"

// To add a step, write content/builder/NAME.cpp with a function that plans its jobs, then declare the function here and
// add a row. The row lists the step's source files: when these change, its output is rebuilt. Jobs start in the order
// of their steps, with videos first because they take long. Only steps with `runsLast` wait for all others.
namespace velmorine::content {

void PlanArt(BuildContext&);
void PlanCharts(BuildContext&);
void PlanEffects(BuildContext&);
void PlanHelp(BuildContext&);
void PlanMusic(BuildContext&);
void PlanPictures(BuildContext&);
void PlanTables(BuildContext&);
void PlanTexts(BuildContext&);
void PlanVideos(BuildContext&);
void PlanVoices(BuildContext&);

const std::vector<Step> steps = {
    {"videos",
     {"content/builder/videos.cpp", "content/builder/videos", "content/builder/drawing.cpp",
      "content/builder/songs/score.cpp", "src/host/draw/picture.cpp"},
     PlanVideos},
    {"art", {"content/builder/art.cpp", "content/builder/drawing.cpp", "src/host/draw/picture.cpp"}, PlanArt},
    {"charts",
     {"content/builder/charts.cpp", "content/builder/charts", "content/builder/songs", "content/builder/words.cpp",
      "src/native/chart"},
     PlanCharts},
    {"effects", {"content/builder/effects.cpp", "content/builder/sound", "content/builder/words.cpp"}, PlanEffects},
    {"help",
     {"content/builder/help.cpp", "content/builder/csv.cpp", "content/builder/help", "content/builder/drawing.cpp",
      "src/host/draw/picture.cpp"},
     PlanHelp},
    {"music",
     {"content/builder/music.cpp", "content/builder/songs", "content/builder/sound", "content/builder/words.cpp"},
     PlanMusic},
    {"pictures", {"content/builder/drawing.cpp", "content/builder/pictures.cpp"}, PlanPictures},
    {"tables",
     {"content/builder/tables.cpp", "content/builder/csv.cpp", "content/builder/tables", "server/server_tables.h",
      "server/packing.cpp", "server/packing.h", "server/rules/items.h", "src/masterdata/sheets", "src/native/chart",
      "src/records/asset"},
     PlanTables,
     true},
    {"texts",
     {"content/builder/texts.cpp", "content/builder/csv.cpp", "src/basic/basic_data.h", "src/records/asset/texts.h"},
     PlanTexts},
    {"voices", {"content/builder/voices.cpp", "content/builder/voices", "content/builder/sound"}, PlanVoices},
};

}
