// Creates the files of a content server, except for media: a manifest, web pages, a list of the videos, and the master
// data with one file for each sheet. content/tables/README.md describes the sources of the master data.
#include "../../server/packing.h"
#include "basic/basic_data.h"
#include "basic/klq_config.h"
#include "builder.h"
#include "foundation/json.h"
#include "tables/cells.h"
#include "tables/checks.h"
#include "tables/rows.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

// Ends in a slash because the paths below are built by plain concatenation. The same relative path
// is also used below `context.assets`, where the source videos are found.
constexpr const char* servedFolder = "server/live/";

// Runs within the "sheets" job. Errors are collected as text, and CheckTables runs only when every
// cell could be converted, because the tables lack the cells that failed.
std::vector<File> MakeTables(const BuildContext& context, const std::string& encryptionKey) {
    std::string errors;
    const std::map<std::string, std::string> jsonBySheet = WriteTables(context, errors);
    if (errors.empty()) CheckTables(jsonBySheet, errors);
    if (!errors.empty()) throw std::runtime_error(errors);
    std::vector<File> files;
    std::vector<server::PackedSheet> packedSheets;
    auto recurringSheets = nlohmann::json::array();
    // The map is sorted by sheet name, so sheets enter the packed list in the same order on each
    // build.
    for (auto& [sheetName, rowsJson] : jsonBySheet) {
        // The file name comes from the sheet's name and the version from its rows, so edited rows
        // keep their file name but get a new version. The name is padded to eight hexadecimal
        // digits: 2748 gives "00000abc".
        const std::string assetName = fmt::format("{:08x}", server::VersionOf(sheetName));
        packedSheets.push_back({sheetName, server::VersionOf(rowsJson), assetName});
        files.push_back(
            {servedFolder + ("asset/" + assetName) + ".json.gz", server::PackRows(encryptionKey, rowsJson)});
        if (rowsJson.find(server::EVERY_DAYS) != rowsJson.npos) recurringSheets.push_back(sheetName);
    }
    files.push_back({std::string("server/") + server::RECURRING_SHEETS_PATH, recurringSheets.dump()});
    // Has to follow the loop, since the list holds the version of every sheet. Its own version is
    // then calculated from the packed bytes.
    const std::string packedList = server::PackSheetList(packedSheets);
    files.push_back({servedFolder + std::string("bundle/common.json.gz"), packedList});
    files.push_back({servedFolder + std::string("bundle/common.ver"), std::to_string(server::VersionOf(packedList))});
    return files;
}

// Lists the videos as JSON. The game looks them up by label.
std::string ListMovies(const BuildContext& context, const std::vector<std::string>& moviePaths) {
    auto movies = nlohmann::json::array();
    for (auto& moviePath : moviePaths) {
        // For "movies/intro.mkv" the label is "intro". Cells in columns of type "video" contain
        // this label, and PlanTables looks for the same name with ".mkv" added.
        const std::filesystem::path path(moviePath);
        const std::string bytes = context.Read(moviePath);
        movies.push_back({{"label", path.stem().string()},
                          {"file", "movies/" + path.filename().string()},
                          {"version", std::to_string(server::VersionOf(bytes))},
                          {"size", bytes.size()}});
    }
    return movies.dump();
}

// Makes the build fail if `text` links to a page of the content server that doesn't exist.
void RequireLinkedPages(BuildContext& context, const std::string& text, const std::string& source) {
    // Only records each path together with its source. The pages needn't exist yet, because the
    // jobs planned from content/server/pages create them.
    const std::string serverAddress = server::ADDRESS_PLACEHOLDER, pagesAddress = serverAddress + "pages/";
    for (size_t position = 0; (position = text.find(pagesAddress, position)) != text.npos;) {
        // Skips the address but not "pages/", which belongs to the path. This also moves the next
        // search past the current link.
        position += serverAddress.size();
        // The path ends before a query or a closing quote, so `pages/a.html?x=1` requires
        // "server/pages/a.html". If neither follows, the count is huge and substr takes the rest
        // of the text.
        context.requiredFiles.emplace_back(
            "server/" + text.substr(position, text.find_first_of("?\"", position) - position), source);
    }
}

}

void PlanTables(BuildContext& context) {
    // The key file isn't listed in the inputs of the jobs that use it. Their `settings` carry its
    // content instead.
    const std::string encryptionKey = context.Read("content/server/key.txt"),
                      manifestPath = "content/server/manifest.json";
    context.jobs.push_back({.name = "manifest",
                            .inputs = {manifestPath},
                            .settings = encryptionKey,
                            .createFiles = [=, text = context.Read(manifestPath)] {
                                return std::vector<File>{
                                    {fmt::format("{}manifest/{}.json", servedFolder, KLQConfig::Version), text},
                                    {"server.key", encryptionKey}};
                            }});

    RequireLinkedPages(context, context.Read(manifestPath), manifestPath);

    // The output path keeps everything from "/pages" on: "content/server/pages/a.html" becomes
    // "server/pages/a.html", the form that RequireLinkedPages asks for.
    for (auto& page : context.FindFiles("content/server/pages"))
        context.jobs.push_back(
            {.name = std::filesystem::path(page).filename(),
             .inputs = {page},
             .settings = {},
             .createFiles = [path = "server" + page.substr(page.find("/pages")), text = context.Read(page)] {
                 return std::vector<File>{{path, text}};
             }});

    std::vector<std::string> movies;
    // Joining with the checkout completes relative paths. An absolute path stays as it is, because
    // `/` then drops its left side.
    for (auto& movie : context.FindFiles((context.assets / servedFolder / "movies").string(), ".mkv"))
        movies.push_back((context.checkout / movie).lexically_normal());
    context.jobs.push_back({.name = "movies",
                            .inputs = movies,
                            .settings = {},
                            .createFiles = [=, context = BuildContext(context.checkout)] {
                                return std::vector<File>{
                                    {servedFolder + std::string("movies.json"), ListMovies(context, movies)}};
                            }});

    // Problems are gathered until all rows have been looked at, so that one failed build names all
    // of them.
    std::string errors;
    const Sheets sheets = ReadSheets(context);
    std::vector<std::string> inputs = sheets.sourcePaths;
    inputs.push_back(context.assets / "qv/data/b.json");
    // `inputs.back()` is the b.json added just above, so nothing may be appended in between.
    RequireLinkedPages(context, context.Read(inputs.back()), "content/texts");
    for (auto& sheet : sheets.all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells) {
                RequireLinkedPages(context, cell, sheet.name + " " + row.code);
                // CellWriter reads these files for their version and size, so each one has to be
                // an input of the "sheets" job.
                for (auto& name : ServedFileNames(column, cell))
                    if (const auto file = context.assets / ServedFilePath(name); std::filesystem::exists(file))
                        inputs.push_back(file);
                    else errors += fmt::format("\n  {} {}: {}: {} is missing", sheet.name, row.code, column.name, name);
            }
    // Videos are checked but not added to `inputs`: the tables contain only their labels, and the
    // "movies" job reads the files.
    for (auto& sheet : sheets.all)
        for (auto& row : sheet.rows)
            for (auto& [column, label] : row.cells)
                if (column.type == "video" &&
                    !std::filesystem::exists(context.assets / servedFolder / "movies" / (label + ".mkv")))
                    errors += fmt::format("\n  {} {}: there is no video {}", sheet.name, row.code, label);
    CheckSongs(context, sheets, errors);
    // std::unique removes only neighbouring duplicates, so the list must be sorted first. A file
    // that several rows use is then listed once.
    std::ranges::sort(inputs);
    inputs.erase(std::unique(inputs.begin(), inputs.end()), inputs.end());
    if (!errors.empty()) throw std::runtime_error(errors);
    // The year is part of the settings because the calendars end a fixed number of years after it:
    // their rows change with a new year even if no input does.
    context.jobs.push_back({.name = "sheets",
                            .inputs = inputs,
                            .settings = encryptionKey + std::to_string(currentYear),
                            .createFiles = [encryptionKey, context = BuildContext(context.checkout, context.assets)] {
                                return MakeTables(context, encryptionKey);
                            }});
}

}
