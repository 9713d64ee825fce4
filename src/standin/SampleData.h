#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/codes/Bytes.h"

namespace gh {

struct GhRSC;

// The static data as the build has packed it from content/data/: what the stand-in servers deliver and go by. The file
// is read and deciphered once in a process.
class SampleData {
public:
    static const SampleData& Get();  // Raises an error when the file is damaged or has other keys than the client.

    const Bytes& File() const { return file_; }  // Enciphered, as clients fetch it.
    // It follows from the tables, so that a client fetches anew whatever was edited in them.
    int32_t Version() const;

    const std::shared_ptr<const GhRSC>& Tables() const { return tables_; }  // Shared by all who change nothing in them.
    std::unique_ptr<GhRSC> CopyOfTables() const;

private:
    SampleData(std::string key, std::string iv);

    std::string key_, iv_;
    Bytes file_, plain_;
    std::shared_ptr<const GhRSC> tables_;
};

}  // namespace gh
