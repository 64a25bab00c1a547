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

constexpr const char* servedFolder = "server/live/";

std::vector<File> MakeTables(const Plan& plan, const std::string& encryptionKey) {
    std::string faults;
    const std::map<std::string, std::string> rowsBySheet = WriteTables(plan, faults);
    if (faults.empty()) CheckTables(rowsBySheet, faults);
    if (!faults.empty()) throw std::runtime_error(faults);
    std::vector<File> files;
    std::vector<server::PackedSheet> packedSheets;
    auto recurringSheets = nlohmann::json::array();
    for (auto& [sheet, rows] : rowsBySheet) {
        const std::string name = fmt::format("{:08x}", server::VersionOf(sheet));
        packedSheets.push_back({sheet, server::VersionOf(rows), name});
        files.push_back({servedFolder + ("asset/" + name) + ".json.gz", server::PackRows(encryptionKey, rows)});
        if (rows.find(server::EVERY_DAYS) != rows.npos) recurringSheets.push_back(sheet);
    }
    files.push_back({std::string("server/") + server::RECURRING_SHEETS_PATH, recurringSheets.dump()});
    const std::string packedList = server::PackList(packedSheets);
    files.push_back({servedFolder + std::string("bundle/common.json.gz"), packedList});
    files.push_back({servedFolder + std::string("bundle/common.ver"), std::to_string(server::VersionOf(packedList))});
    return files;
}

// Lists the videos as JSON. The game requests them by label.
std::string ListMovies(const Plan& plan, const std::vector<std::string>& files) {
    auto movies = nlohmann::json::array();
    for (auto& file : files) {
        const std::filesystem::path path(file);
        const std::string bytes = plan.Read(file);
        movies.push_back({{"label", path.stem().string()},
                          {"file", "movies/" + path.filename().string()},
                          {"version", std::to_string(server::VersionOf(bytes))},
                          {"size", bytes.size()}});
    }
    return movies.dump();
}

// Makes the build fail if `text` links to a page of the content server that doesn't exist.
void RequireLinkedPages(Plan& plan, const std::string& text, const std::string& source) {
    const std::string serverAddress = server::ADDRESS_PLACEHOLDER, pagesAddress = serverAddress + "pages/";
    for (size_t position = 0; (position = text.find(pagesAddress, position)) != text.npos;) {
        position += serverAddress.size();
        plan.requiredFiles.emplace_back(
            "server/" + text.substr(position, text.find_first_of("?\"", position) - position), source);
    }
}

}

void PlanTables(Plan& plan) {
    const std::string encryptionKey = plan.Read("content/server/key.txt"),
                      manifestPath = "content/server/manifest.json";
    plan.jobs.push_back({.name = "manifest",
                         .inputs = {manifestPath},
                         .settings = encryptionKey,
                         .createFiles = [=, text = plan.Read(manifestPath)] {
                             return std::vector<File>{
                                 {fmt::format("{}manifest/{}.json", servedFolder, KLQConfig::Version), text},
                                 {"server.key", encryptionKey}};
                         }});

    RequireLinkedPages(plan, plan.Read(manifestPath), manifestPath);

    for (auto& page : plan.FindFiles("content/server/pages"))
        plan.jobs.push_back({.name = std::filesystem::path(page).filename(),
                             .inputs = {page},
                             .settings = {},
                             .createFiles = [path = "server" + page.substr(page.find("/pages")),
                                             text = plan.Read(page)] { return std::vector<File>{{path, text}}; }});

    std::vector<std::string> movies;
    for (auto& movie : plan.FindFiles((plan.assets / servedFolder / "movies").string(), ".mkv"))
        movies.push_back((plan.checkout / movie).lexically_normal());
    plan.jobs.push_back(
        {.name = "movies", .inputs = movies, .settings = {}, .createFiles = [=, plan = Plan(plan.checkout)] {
             return std::vector<File>{{servedFolder + std::string("movies.json"), ListMovies(plan, movies)}};
         }});

    std::string faults;
    const Sheets sheets = ReadSheets(plan);
    std::vector<std::string> inputs = sheets.files;
    inputs.push_back(plan.assets / "qv/data/b.json");
    RequireLinkedPages(plan, plan.Read(inputs.back()), "content/texts");
    for (auto& sheet : sheets.all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells) {
                RequireLinkedPages(plan, cell, sheet.name + " " + row.code);
                for (auto& name : ServedFileNames(column, cell))
                    if (const auto file = plan.assets / ServedFilePath(name); std::filesystem::exists(file))
                        inputs.push_back(file);
                    else faults += fmt::format("\n  {} {}: {}: {} is missing", sheet.name, row.code, column.name, name);
            }
    for (auto& sheet : sheets.all)
        for (auto& row : sheet.rows)
            for (auto& [column, label] : row.cells)
                if (column.type == "video" &&
                    !std::filesystem::exists(plan.assets / servedFolder / "movies" / (label + ".mkv")))
                    faults += fmt::format("\n  {} {}: there is no video {}", sheet.name, row.code, label);
    CheckSongs(plan, sheets, faults);
    std::ranges::sort(inputs);
    inputs.erase(std::unique(inputs.begin(), inputs.end()), inputs.end());
    if (!faults.empty()) throw std::runtime_error(faults);
    plan.jobs.push_back({.name = "sheets",
                         .inputs = inputs,
                         .settings = encryptionKey + std::to_string(currentYear),
                         .createFiles = [encryptionKey, plan = Plan(plan.checkout, plan.assets)] {
                             return MakeTables(plan, encryptionKey);
                         }});
}

}
