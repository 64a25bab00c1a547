#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace velmorine {

enum class Encoding;

// Appends `path` to `folder`. Returns std::nullopt if the result would be outside `folder`. Every path from an external
// source must go through this function.
std::optional<std::string> PathInside(std::string_view folder, std::string_view path);

namespace io {

// Blocking operations on whole files. Failures are reported as an error code or an empty optional. Writing is atomic:
// even after a crash, a file has either its old or its new contents. Missing folders are created.
struct Storage {
    static constexpr int OK = 0, ERROR_UNKNOWN = -1, ERROR_NOT_SUPPORTED = -2;
    static inline std::function<void(const std::string& reason)>
        Logger;  // called for each failure, on the thread where it occurred

    static bool Exists(const std::string& path);  // false if the path is a folder
    static int WriteAllBytes(const std::string& path, std::string_view bytes);
    static int WriteAllText(const std::string& path, std::string_view text);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines);
    // These overloads write in the given encoding, starting with its byte order mark.
    static int WriteAllText(const std::string& path, std::string_view text, Encoding encoding);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines, Encoding encoding);
    // Like WriteAllText, but waits until the data is on disk. Otherwise, a power cut could leave an empty file.
    static int WriteDurably(const std::string& path, std::string_view text);
    static std::optional<std::string> ReadAllBytes(const std::string& path);
    // Detect the encoding from the byte order mark, and strip it. Files without one are read in the given encoding, by
    // default UTF-8.
    static std::optional<std::string> ReadAllText(const std::string& path);
    static std::optional<std::string> ReadAllText(const std::string& path, Encoding encoding);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path, Encoding encoding);
    static int Copy(const std::string& source, const std::string& destination, bool overwrite = false);
    static int Move(const std::string& source, const std::string& destination);  // fails if the destination exists
    // Replaces an existing file. The move survives a power cut.
    static int MoveDurably(const std::string& source, const std::string& destination);
    static int Delete(const std::string& path);  // returns OK even if the file doesn't exist

    // For code that accesses files in other ways. CheckDirectory creates the parent folder of `path` if necessary.
    // GetReason reports a failure to `Logger` and returns ERROR_UNKNOWN.
    static std::error_code CheckDirectory(const std::string& path);
    static int GetReason(const std::exception& error, std::string_view comment = "null",
                         std::string_view path1 = "null", std::string_view path2 = "null");

    static std::error_code CheckWritable(const std::string& folder);  // tries to write a 256 KiB file
    static void DeleteLeftoverFiles(const std::string& folder);       // deletes temporary files left by dead processes

    // Runs an operation on a new thread, which then calls `callback` with the result:
    // `Async([=] { return Storage::ReadAllBytes(path); }, callback)`.
    template <class Operation, class Callback> static void Async(Operation operation, Callback callback) {
        StartThread([=]() mutable { callback(operation()); });
    }

private:
    static void StartThread(std::function<void()> work);
};

}
}
