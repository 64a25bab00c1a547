#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace velmorine {

enum class Encoding;

// `path` inside `folder`, or none if it would lead out of it. Every path that comes from outside goes through here.
std::optional<std::string> PathInside(std::string_view folder, std::string_view path);

namespace io {

// Whole files. Each operation ends before it returns, and tells a failure by its result: OK or ERROR_UNKNOWN, or no
// data. A file is written beside its place and then renamed, so whoever reads it, and whatever ends the game, finds the
// old one or the new one. Missing folders are made.
struct Storage {
    static constexpr int OK = 0, ERROR_UNKNOWN = -1, ERROR_NOT_SUPPORTED = -2;
    static inline std::function<void(const std::string& reason)>
        Logger;  // of each failure, on the thread it comes from

    static bool Exists(const std::string& path);  // a file, not a folder
    static int WriteAllBytes(const std::string& path, std::string_view bytes);
    static int WriteAllText(const std::string& path, std::string_view text);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines);
    // In that encoding, and with its byte-order mark.
    static int WriteAllText(const std::string& path, std::string_view text, Encoding encoding);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines, Encoding encoding);
    // Is still there after a power cut, which may empty all others that were just written. It takes the disk's time.
    static int WriteLasting(const std::string& path, std::string_view text);
    static std::optional<std::string> ReadAllBytes(const std::string& path);
    // As its byte-order mark says, which is left out; without one it is UTF-8, or of that encoding.
    static std::optional<std::string> ReadAllText(const std::string& path);
    static std::optional<std::string> ReadAllText(const std::string& path, Encoding encoding);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path, Encoding encoding);
    static int Copy(const std::string& source, const std::string& destination, bool overwrite = false);
    static int Move(const std::string& source, const std::string& destination);  // to where no file is yet
    // In the place of another one, and as lasting as what WriteLasting writes.
    static int MoveLasting(const std::string& source, const std::string& destination);
    static int Delete(const std::string& path);  // fine, too, if there is none

    // For who works on files by other means: makes the folder of this path, and tells `Logger` why something failed.
    // The second one returns ERROR_UNKNOWN.
    static std::error_code CheckDirectory(const std::string& path);
    static int GetReason(const std::exception& error, std::string_view comment = "null",
                         std::string_view path1 = "null", std::string_view path2 = "null");

    static std::error_code Try(const std::string& folder);   // whether a file of some size can be written there
    static void RemoveLeftovers(const std::string& folder);  // half-written files of games that were killed

    // Runs one of these on a thread of its own, and hands its result to `callback`, once, on that thread:
    // `Async([=] { return Storage::ReadAllBytes(path); }, callback)`.
    template <class Operation, class Callback> static void Async(Operation operation, Callback callback) {
        StartThread([=]() mutable { callback(operation()); });
    }

private:
    static void StartThread(std::function<void()> work);
};

}
}
