/*
 * Reads, writes, copies, moves and deletes files, and reports failures as return values. New
 * content goes to a temporary file beside the target, which is then renamed, so a reader finds
 * either the old content or the new one. Inside, most errors travel as exceptions up to the public
 * function or the shared Read and Write helpers, where GetReason logs them. A process that dies
 * midway can leave temporary files behind; their names contain its process ID, by which
 * DeleteLeftoverFiles recognises them.
 */
#include "foundation/file/storage.h"

#include "foundation/log.h"
#include "foundation/text/encoding.h"
#include "foundation/text/split.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <charconv>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <memory>
#include <regex>
#include <system_error>
#include <thread>
#include <utility>

namespace velmorine {

namespace fs = std::filesystem;

// Joins `path` to `folder`, or returns std::nullopt if the result would be the folder itself or
// lie above it. It works on the text alone, so the file needn't exist.
std::optional<std::string> PathInside(std::string_view folder, std::string_view path) {
    // Dropping the root turns "/a/b" into "a/b". Normalising moves any remaining ".." to the
    // front, where the next line finds it: "a/../b" becomes "b", but "a/../../b" becomes "../b"
    // and is refused.
    const fs::path relativePath = fs::path(path).relative_path().lexically_normal();
    // System calls stop reading a path at a null character, so they would use a different path
    // from the one checked here.
    if (relativePath.empty() || *relativePath.begin() == ".." || relativePath == "." || path.find('\0') != path.npos)
        return {};
    return fs::path(folder) / relativePath;
}

namespace io {
namespace {

// Replaces a file atomically: `write` creates a temporary file, which is then renamed.
template <class Write> void ReplaceFile(const std::string& path, Write write) {
    // Makes the name unique, because several threads may write the same file.
    static std::atomic<int> lastFileNumber = 0;
    // The file must be in the same folder as the target, because a rename can't cross file
    // systems. In process 812, "a.json" first becomes "a.json.812-1.new". DeleteLeftoverFiles
    // relies on this pattern, so change both together.
    const std::string temporaryPath = fmt::format("{}.{}-{}.new", path, getpid(), ++lastFileNumber);
    try {
        write(temporaryPath);
        fs::rename(temporaryPath, path);
    } catch (...) {
        // With an error code, a failed removal can't replace the exception that is being rethrown.
        std::error_code ignored;
        fs::remove(temporaryPath, ignored);
        throw;
    }
}

// Call this directly after the failed system call, before anything else can change errno.
[[noreturn]] void ThrowErrno() { throw std::system_error(errno, std::generic_category()); }

std::string EncodingDetail(Encoding encoding) { return fmt::format("_enc:{}", NameOf(encoding)); }

// Owns an open file and closes it on destruction, even after an exception. The destructor ignores
// errors, so call Close() where they matter.
class FileDescriptor {
public:
    // O_CLOEXEC keeps programs started by this process from inheriting the file.
    FileDescriptor(const std::string& path, int flags) : descriptor_(open(path.c_str(), flags | O_CLOEXEC, 0666)) {
        if (descriptor_ < 0) ThrowErrno();
    }
    FileDescriptor(const FileDescriptor&) = delete;
    ~FileDescriptor() {
        if (descriptor_ >= 0) close(descriptor_);
    }

    void Write(std::string_view bytes) {
        while (!bytes.empty()) {
            // May write only part of the bytes: if 4 of 10 are written, the next round passes the
            // other 6. An interrupted call returns -1, which counts as 0 bytes and is repeated.
            const ssize_t writtenSize = write(descriptor_, bytes.data(), bytes.size());
            if (writtenSize < 0 && errno != EINTR) ThrowErrno();
            bytes.remove_prefix(std::max<ssize_t>(writtenSize, 0));
        }
    }
    void Sync() {
        // EINVAL only means that this file doesn't support fsync().
        if (fsync(descriptor_) != 0 && errno != EINVAL) ThrowErrno();
    }
    void Close() {  // reports errors, because some file systems only notice a full disk now
        // The descriptor is given up before the result is checked, so the destructor can't close
        // the same number again after another thread has received it for a different file.
        if (close(std::exchange(descriptor_, -1)) != 0) ThrowErrno();
    }

private:
    int descriptor_;
};

void SyncFolderOf(const std::string& path) {  // makes the renaming of a file survive a power failure
    // A bare file name has no parent path, so it is made absolute first.
    FileDescriptor(fs::absolute(path).parent_path(), O_RDONLY | O_DIRECTORY).Sync();
}

int Write(const std::string& path, std::string_view bytes, const std::string& operation,
          const std::string& operationDetail = "", bool isDurable = false) {
    if (const std::error_code error = Storage::CheckDirectory(path))
        return Storage::GetReason(std::system_error(error), operation + "(__internal__checkDir)" + operationDetail,
                                  path);
    try {
        ReplaceFile(path, [&](const std::string& temporaryPath) {
            FileDescriptor file(temporaryPath, O_WRONLY | O_CREAT | O_TRUNC);
            file.Write(bytes);
            // The content has to reach the disk before the renaming does. Otherwise a power
            // failure could leave the final name on an incomplete file.
            if (isDurable) file.Sync();
            // Closing before the rename means that a late write error still leaves the old file
            // untouched.
            file.Close();
        });
        if (isDurable) SyncFolderOf(path);
        return Storage::OK;
    } catch (const std::exception& error) { return Storage::GetReason(error, operation + operationDetail, path); }
}

int Write(const std::string& path, std::string_view text, const std::string& operation, Encoding encoding) {
    // The temporary string lives until the called function returns, so passing a view of it is
    // valid.
    return Write(path, std::string(ByteOrderMarkOf(encoding)) += EncodeText(text, encoding), operation,
                 EncodingDetail(encoding));
}

// Ends every line with a line break, including the last: "a" and "b" become "a\nb\n". No lines
// give an empty text.
std::string JoinLines(const std::vector<std::string>& lines) {
    std::string text;
    for (auto& line : lines) text += line + '\n';
    return text;
}

std::optional<std::string> Read(const std::string& path, std::string_view operation) {
    try {
        std::string bytes(fs::file_size(path), 0);  // throws an exception if `path` is a folder
        std::ifstream stream(path, std::ios::binary);
        // Fails if the file couldn't be opened or has shrunk since its size was read. An empty
        // file succeeds and gives an empty string, not std::nullopt.
        if (!stream.read(bytes.data(), bytes.size())) throw std::runtime_error("couldn't read the whole file");
        return bytes;
    } catch (const std::exception& error) {
        Storage::GetReason(error, operation, path);
        return {};
    }
}

std::optional<std::string> ReadText(const std::string& path, std::string_view operation,
                                    Encoding encoding = Encoding::Utf8) {
    auto bytes = Read(path, operation);
    return bytes ? std::optional(DecodeByByteOrderMark(std::move(*bytes), encoding)) : std::nullopt;
}

std::vector<std::string> SplitLines(std::string_view text) {
    // ConsumeLine takes each line off the front of `text`, which ends the loop. Empty text gives
    // no lines rather than one empty line.
    std::vector<std::string> lines;
    while (!text.empty()) lines.emplace_back(ConsumeLine(text));
    return lines;
}

}

std::error_code Storage::CheckDirectory(const std::string& path) {
    std::error_code error;
    if (const fs::path folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
    return error;
}

// The result is the same for every error, so the cause can only be found in the logged message.
// Read calls this just for the logging.
int Storage::GetReason(const std::exception& error, std::string_view operation, std::string_view path1,
                       std::string_view path2) {
    if (Logger)
        Logger(fmt::format("STORAGE_EXCEPTION:{}, RET:{}, COMMENT:{}, PATH_1:{}, PATH_2:{}", error.what(),
                           ERROR_UNKNOWN, operation, path1, path2));
    return ERROR_UNKNOWN;
}

bool Storage::Exists(const std::string& path) {
    std::error_code ignored;
    // Folders give false, and so do paths that can't be examined, since the error code overload
    // doesn't throw.
    return fs::is_regular_file(path, ignored);
}

int Storage::WriteAllBytes(const std::string& path, std::string_view bytes) {
    return Write(path, bytes, "WriteAllBytes");
}
// Without an encoding, the text is written byte for byte, with no byte order mark.
int Storage::WriteAllText(const std::string& path, std::string_view text) { return Write(path, text, "WriteAllText"); }
int Storage::WriteAllLines(const std::string& path, const std::vector<std::string>& lines) {
    return Write(path, JoinLines(lines), "WriteAllLines");
}
int Storage::WriteAllText(const std::string& path, std::string_view text, Encoding encoding) {
    return Write(path, text, "WriteAllText", encoding);
}
int Storage::WriteAllLines(const std::string& path, const std::vector<std::string>& lines, Encoding encoding) {
    return Write(path, JoinLines(lines), "WriteAllLines", encoding);
}
int Storage::WriteDurably(const std::string& path, std::string_view text) {
    return Write(path, text, "WriteDurably", "", true);
}

std::optional<std::string> Storage::ReadAllBytes(const std::string& path) { return Read(path, "ReadAllBytes"); }
std::optional<std::string> Storage::ReadAllText(const std::string& path) { return ReadText(path, "ReadAllText"); }
std::optional<std::vector<std::string>> Storage::ReadAllLines(const std::string& path) {
    const auto text = ReadText(path, "ReadAllLines");
    return text ? std::optional(SplitLines(*text)) : std::nullopt;
}
std::optional<std::string> Storage::ReadAllText(const std::string& path, Encoding encoding) {
    return ReadText(path, "ReadAllText" + EncodingDetail(encoding), encoding);
}
std::optional<std::vector<std::string>> Storage::ReadAllLines(const std::string& path, Encoding encoding) {
    const auto text = ReadText(path, "ReadAllLines" + EncodingDetail(encoding), encoding);
    return text ? std::optional(SplitLines(*text)) : std::nullopt;
}

int Storage::Copy(const std::string& source, const std::string& destination, bool overwrite) {
    try {
        if (!overwrite && fs::exists(destination)) throw std::runtime_error("the destination already exists");
        // If copying fails halfway, an existing destination keeps its content.
        ReplaceFile(destination, [&](const std::string& temporaryPath) { fs::copy_file(source, temporaryPath); });
        return OK;
    } catch (const std::exception& error) {
        return GetReason(error, overwrite ? "Copy_overwrite:True" : "Copy", source, destination);
    }
}

int Storage::Move(const std::string& source, const std::string& destination) {
    try {
        // Needed because renaming would silently replace an existing file.
        if (fs::exists(destination)) throw std::runtime_error("the destination already exists");
        std::error_code error;
        fs::rename(source, destination, error);
        // A rename can't cross file systems, so the file is copied instead, and the source is
        // deleted only once the copy is complete. Copy has already logged its own failure. If only
        // the deletion fails, both files remain and an error is returned.
        if (error == std::errc::cross_device_link)
            return Copy(source, destination) == OK ? Delete(source) : ERROR_UNKNOWN;
        if (error) throw std::system_error(error);
        return OK;
    } catch (const std::exception& error) { return GetReason(error, "Move", source, destination); }
}

// Unlike Move, this replaces an existing destination and fails if it is on another file system.
// The source is synced first, so that the new name can't survive a power failure without its
// content.
int Storage::MoveDurably(const std::string& source, const std::string& destination) {
    try {
        FileDescriptor(source, O_RDONLY).Sync();
        fs::rename(source, destination);
        SyncFolderOf(destination);
        return OK;
    } catch (const std::exception& error) { return GetReason(error, "MoveDurably", source, destination); }
}

int Storage::Delete(const std::string& path) {
    // A file that doesn't exist counts as deleted.
    if (unlink(path.c_str()) == 0 || errno == ENOENT) return OK;
    return GetReason(std::system_error(errno, std::generic_category()), "Delete", path);
}

// Writes a real file of 256 KiB (1 << 18 bytes), because permissions alone wouldn't reveal a full
// disk.
std::error_code Storage::CheckWritable(const std::string& folder) {
    try {
        fs::create_directories(folder);
        // The name fits the pattern in DeleteLeftoverFiles, so a test file left by a crash is
        // removed later.
        const std::string testPath = fmt::format("{}/try.{}-0.new", folder, getpid());
        // Declared before testFile and so destroyed after it: the file is closed first, then
        // deleted, also when writing throws.
        const std::unique_ptr<const std::string, void (*)(const std::string*)> testFileCleanup(
            &testPath, [](const std::string* testPath) { unlink(testPath->c_str()); });
        FileDescriptor testFile(testPath, O_WRONLY | O_CREAT | O_TRUNC);
        testFile.Write(std::string(1 << 18, 0));
        testFile.Close();
        return {};
    } catch (const std::system_error& error) { return error.code(); }
}

std::error_code Storage::CheckAllWritable(const std::string& folder) {
    if (const std::error_code error = CheckWritable(folder)) return error;
    std::error_code ignoredError;  // a folder that can't be read has already been found not to be writable
    for (fs::recursive_directory_iterator entry(folder, ignoredError), end; entry != end; entry.increment(ignoredError))
        if (access(entry->path().c_str(), W_OK) != 0 && errno != ENOENT) return {errno, std::generic_category()};
    return {};
}

// Signal 0 sends nothing and only tests whether the process exists. Only ESRCH means that it has
// ended; a process of another user gives EPERM and counts as running. A number too large for
// pid_t, such as 99999999999, can't belong to a process, so it counts as ended.
static bool HasProcessEnded(const std::string& processIdText) {
    pid_t processId = 0;
    const char* const end = processIdText.data() + processIdText.size();
    const bool isNumber = std::from_chars(processIdText.data(), end, processId).ec == std::errc();
    return !isNumber || (kill(processId, 0) != 0 && errno == ESRCH);
}

// Keeps the files of running processes, including this one, because they may be about to be
// renamed. If an old process ID is in use again, its files stay until a later call.
void Storage::DeleteLeftoverFiles(const std::string& folder) {
    // Matches the names of temporary files, and captures the process ID.
    static const std::regex temporaryNamePattern(R"(.*\.(\d+)-\d+\.new)");
    std::error_code error;
    for (auto entry = fs::recursive_directory_iterator(folder, error); !error && entry != end(entry);
         entry.increment(error)) {
        const std::string name = entry->path().filename();
        std::smatch match;
        std::error_code ignored;
        // The cheap suffix test spares most files the slower regular expression.
        if (name.ends_with(".new") && std::regex_match(name, match, temporaryNamePattern) && HasProcessEnded(match[1]))
            fs::remove(entry->path(), ignored);
    }
}

// Nothing waits for the detached thread, so `work` must own or share everything it uses. An
// exception that left the thread would end the whole program, so it is logged instead.
void Storage::StartThread(std::function<void()> work) {
    std::thread([work = std::move(work)] {
        try {
            work();
            // Usually thrown by the callback, because Storage reports errors as return values.
        } catch (const std::exception& error) { Log("error in the callback of a file operation: {}", error.what()); }
    }).detach();
}

}
}
