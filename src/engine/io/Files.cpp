/*
 * Reads and writes whole files with POSIX calls, turning failures into FileError with the system's
 * error code. Write has two ways: a shared file is overwritten in place, while any other goes to a
 * draft that is renamed over the target with the folder locked. Write's failures pass through
 * FailToWrite, which raises lacksRoom before it throws; TakeLackOfRoom hands that flag out once.
 * WriteAll reports failure through errno, which must be read before another system call changes
 * it.
 */
#include "engine/io/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <utility>

#include "engine/base/PerRun.h"

namespace gh {

namespace fs = std::filesystem;

FileError::FileError(std::string_view act, const fs::path& path, std::error_code cause)
    : Error("cannot " + std::string(act) + " " + path.string() + ": " + cause.message()), cause_(cause) {}

bool FileError::IsDiskFull() const {
    // A used-up quota and a file-size limit count as a full disk too.
    return cause_.value() == ENOSPC || cause_.value() == EDQUOT || cause_.value() == EFBIG;
}

namespace Files {
namespace {

// Outlives the exception, so a full disk is still known when a caller has swallowed the FileError.
bool lacksRoom = false;
const ResetAtRunEnd resetFiles(lacksRoom);

[[noreturn]] void FailToWrite(const fs::path& path, std::error_code cause) {
    const FileError failure("write", path, cause);
    if (failure.IsDiskFull()) lacksRoom = true;
    throw failure;
}

std::error_code LastError() {
    return {errno, std::generic_category()};
}

bool WriteAll(const Descriptor& file, ByteView bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file.Get(), bytes.data(), bytes.size());
        // The system may take only a part: of 100 bytes with 60 written, the next turn sends the
        // last 40.
        if (written >= 0)
            bytes = bytes.subspan(written);
        else if (errno != EINTR)
            return false;
    }
    return true;
}

// Writers of one folder take turns, for as long as they hold the answer. The lock also ends with its process.
Descriptor LockFolder(const fs::path& folder) {
    Descriptor lock(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    while (lock && flock(lock.Get(), LOCK_EX) != 0 && errno == EINTR) continue;
    return lock;
}

}  // namespace

std::optional<Bytes> Read(const fs::path& path) {
    const Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (!file && (errno == ENOENT || errno == ENOTDIR)) return {};
    if (!file) throw FileError("read", path, LastError());

    Bytes bytes(Size(path).value_or(0) + 1);  // One more, so that the end is seen without growing.
    for (size_t size = 0;;) {
        const ssize_t count = read(file.Get(), bytes.data() + size, bytes.size() - size);
        if (count < 0 && errno != EINTR) throw FileError("read", path, LastError());
        if (count == 0) {
            bytes.resize(size);
            return bytes;
        }
        if (count > 0) size += count;
        // Reading into no room would also answer 0 and pass for the end, so a full buffer grows at
        // once. A 10-byte file gets a buffer of 11, reads 10, then 0; one of unknown size starts
        // at 1 and doubles.
        if (size == bytes.size()) bytes.resize(2 * size);
    }
}

std::optional<std::string> ReadText(const fs::path& path) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    const auto bytes = Read(path);
    if (!bytes) return {};
    return ToText(ByteView(*bytes).subspan(AsText(*bytes).starts_with(kByteOrderMark) ? kByteOrderMark.size() : 0));
}

void Write(const fs::path& path, ByteView bytes, Purpose purpose) {
    std::error_code error;
    const fs::path folder = path.has_parent_path() ? path.parent_path() : ".";
    fs::create_directories(folder, error);
    if (error) FailToWrite(path, error);
    if (purpose == Purpose::Share) {
        const Descriptor file(open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666));
        if (file && WriteAll(file, bytes)) return;
        FailToWrite(path, LastError());
    }

    // A user's drafts in a folder all have one name, so the next write clears away what a killed run left behind.
    const Descriptor turn = LockFolder(folder);
    // Lies in the target's own folder, because rename cannot cross file systems.
    const fs::path draft = folder / (".draft-" + std::to_string(geteuid()));
    unlink(draft.c_str());
    // O_EXCL insists on a fresh file, and 0600 keeps it to its owner, also after the rename.
    const Descriptor file(open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600));
    const bool waits = purpose != Purpose::Replaceable;
    // The content must be on the disk before the rename, or a power cut could leave the new name
    // without its data. The rename comes last, so an earlier failure leaves the target untouched.
    if (file && WriteAll(file, bytes) && (!waits || fsync(file.Get()) == 0) && rename(draft.c_str(), path.c_str()) == 0)
        return;
    // Saved first, since unlink may overwrite errno.
    error = LastError();
    if (file) unlink(draft.c_str());
    FailToWrite(path, error);
}

void WriteText(const fs::path& path, std::string_view text, Purpose purpose) {
    Write(path, AsBytes(text), purpose);
}

bool Exists(const fs::path& path) {
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

std::optional<uint64_t> Size(const fs::path& path) {
    std::error_code error;
    const uint64_t size = fs::file_size(path, error);
    return error ? std::nullopt : std::optional(size);
}

void Delete(const fs::path& path) {
    if (unlink(path.c_str()) != 0 && errno != ENOENT && errno != ENOTDIR) throw FileError("delete", path, LastError());
}

// In a file of its own, since whoever writes locks the folder itself.
Descriptor Claim(const fs::path& folder) {
    const fs::path path = folder / ".in-use";
    Descriptor claim(open(path.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600));
    if (!claim) throw FileError("write", path, LastError());
    return flock(claim.Get(), LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK ? Descriptor() : std::move(claim);
}

bool TakeLackOfRoom() {
    return std::exchange(lacksRoom, false);
}

uint64_t FreeSpace(const fs::path& path) {
    std::error_code error;
    // Climbs until a folder exists: for /a/b/c with only /a there, it answers for /a. At the root
    // it gives up.
    for (auto folder = fs::absolute(path, error);; folder = folder.parent_path()) {
        const auto space = fs::space(folder, error);
        if (!error) return space.available;
        if (!folder.has_relative_path()) return 0;
    }
}

}  // namespace Files
}  // namespace gh
