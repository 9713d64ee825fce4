#pragma once

#include <filesystem>
#include <memory>

namespace gh {

// What would be heard from now on, frame by frame.
class SoundRecording {
public:
    SoundRecording();

    void SaveWav(const std::filesystem::path& file) const;

private:
    struct Tape;
    std::shared_ptr<Tape> tape_;
};

}  // namespace gh
