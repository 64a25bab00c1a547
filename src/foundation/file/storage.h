#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace velmorine {

enum class Encoding;

// Returns the path of a file in `folder`, or std::nullopt if `path` is invalid, for example because it leads out of
// that folder. Use this for paths that come from outside the game, such as from a server.
std::optional<std::string> PathInside(std::string_view folder, std::string_view path);

namespace io {

// Reads and writes whole files. If the game crashes while writing, the file keeps its old contents. The Write functions
// create missing folders.
struct Storage {
    static constexpr int OK = 0, ERROR_UNKNOWN = -1, ERROR_NOT_SUPPORTED = -2;
    static inline std::function<void(const std::string& reason)>
        Logger;  // receives the messages of GetReason, on the thread on which the error occurred

    static bool Exists(const std::string& path);  // returns false if there is no such file, or if it is a folder
    static int WriteAllBytes(const std::string& path, std::string_view bytes);
    static int WriteAllText(const std::string& path, std::string_view text);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines);
    // These functions write text in the given encoding, after its byte order mark, if it has one.
    static int WriteAllText(const std::string& path, std::string_view text, Encoding encoding);
    static int WriteAllLines(const std::string& path, const std::vector<std::string>& lines, Encoding encoding);
    // Waits until the text is on the disk. Otherwise, a power failure could leave an empty file.
    static int WriteDurably(const std::string& path, std::string_view text);
    static std::optional<std::string> ReadAllBytes(const std::string& path);
    // These functions detect the encoding from the byte order mark. Without one, they use `encoding` or, by default,
    // UTF-8.
    static std::optional<std::string> ReadAllText(const std::string& path);
    static std::optional<std::string> ReadAllText(const std::string& path, Encoding encoding);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path);
    static std::optional<std::vector<std::string>> ReadAllLines(const std::string& path, Encoding encoding);
    static int Copy(const std::string& source, const std::string& destination, bool overwrite = false);
    // Fails if the destination already exists.
    static int Move(const std::string& source, const std::string& destination);
    // Moves a file, replacing any existing one. If this succeeds, not even a power failure can undo the move.
    static int MoveDurably(const std::string& source, const std::string& destination);
    static int Delete(const std::string& path);  // returns OK if the file is gone, even if it never existed

    // CheckDirectory creates the folder that will contain `path`. GetReason describes the error to `Logger` and returns
    // ERROR_UNKNOWN.
    static std::error_code CheckDirectory(const std::string& path);
    static int GetReason(const std::exception& error, std::string_view operation = "null",
                         std::string_view path1 = "null", std::string_view path2 = "null");

    // Checks whether files can be saved in this folder, by writing a test file of 256 KiB.
    static std::error_code CheckWritable(const std::string& folder);
    static std::error_code CheckAllWritable(const std::string& folder);  // also checks all files and folders in it
    // Deletes temporary files left behind by processes that have ended.
    static void DeleteLeftoverFiles(const std::string& folder);

    // Runs `operation` on another thread, which then calls `callback` with the result.
    template <class Operation, class Callback> static void Async(Operation operation, Callback callback) {
        StartThread([=]() mutable { callback(operation()); });
    }

private:
    static void StartThread(std::function<void()> work);
};

}
}
