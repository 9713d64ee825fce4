#pragma once

#include <filesystem>

#include "engine/text/JSONObject.h"

namespace gh {

// An enciphered file of records: a JSON object whose members hold each record's text. What it cannot read it never
// destroys, and no trouble with it stops the game: that is logged, and the player goes on with what is in memory.
class PreferenceFile {
public:
    // No members when the file is missing or cannot be read.
    JSONObject Read(std::filesystem::path path);
    // Replaces the file whole or not at all. Until the disk has answered a Read, it writes nothing.
    void Write(const JSONObject& records);

private:
    std::filesystem::path path_;
    bool mayWrite_ = false;
    bool holdsBrokenRecord_ = false;
};

}  // namespace gh
