#pragma once

#include <filesystem>

namespace gh {

// Where this run of the client finds and keeps its files.
struct Folders {
    static Folders& Get();

    std::filesystem::path content;  // The project's content/: templates, texts, sample data and replies.
    std::filesystem::path built;    // What the build made from the content, such as the static data file.
    std::filesystem::path data;     // The phone's storage. Empty until the program or the test names a folder.

    Folders();
};

}  // namespace gh
