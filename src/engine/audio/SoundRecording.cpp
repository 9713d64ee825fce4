/*
 * Records what the mixer gives at the end of each frame and saves it as a mono WAV file of 16-bit
 * samples. The constructor makes a Tape, whose mixer becomes the one that sources play through,
 * and hooks it to the frame; SaveWav writes a header and the samples gathered so far. The hook
 * holds the tape weakly, so it does nothing once the recording is gone.
 */
#include "engine/audio/SoundRecording.h"

#include <bit>
#include <cmath>
#include <vector>

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundShape.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/scene/Frame.h"

namespace gh {
namespace {

// Numbers are little-endian in the file too.
struct WavHeader {
    char riff[4] = {'R', 'I', 'F', 'F'};
    // Counts what follows this field: 44 - 8 = 36 bytes, to which SaveWav adds those of the
    // samples.
    uint32_t restSize = sizeof(WavHeader) - 8;
    char wave[4] = {'W', 'A', 'V', 'E'};
    char format[4] = {'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t plainNumbers = 1, channels = 1;
    uint32_t sampleRate = kSampleRate, bytesInASecond = kSampleRate * sizeof(int16_t);
    uint16_t sampleSize = sizeof(int16_t), sampleBits = 16;
    char data[4] = {'d', 'a', 't', 'a'};
    uint32_t dataSize = 0;
};
static_assert(std::endian::native == std::endian::little && sizeof(WavHeader) == 44);

}  // namespace

struct SoundRecording::Tape {
    Mixer mixer;
    std::vector<int16_t> samples;
    std::vector<float> frame;
    double time = 0;  // In samples. A frame is no whole number of them.

    void RecordFrame() {
        time += Time::UnscaledDeltaTime() * kSampleRate;
        // The fraction stays in the total, so no time is lost: frames worth 533.4 samples get 533,
        // 533 and then 534.
        frame.resize(static_cast<size_t>(time) - samples.size());
        // Mix leaves a clip without samples silent and does not move it on. The wait lets it be
        // heard from its own frame.
        mixer.WaitUntilPrepared();
        mixer.Mix(frame);
        for (const float sample : frame) samples.push_back(static_cast<int16_t>(std::lround(sample * INT16_MAX)));
    }
};

SoundRecording::SoundRecording() : tape_(std::make_shared<Tape>()) {
    AddFrameHook(FramePhase::End, [tape = std::weak_ptr(tape_)] {
        if (const auto running = tape.lock()) running->RecordFrame();
    });
}

void SoundRecording::SaveWav(const std::filesystem::path& file) const {
    const auto size = static_cast<uint32_t>(tape_->samples.size() * sizeof(int16_t));
    WavHeader header{.dataSize = size};
    header.restSize += size;

    Bytes bytes(sizeof header + size);
    std::memcpy(bytes.data(), &header, sizeof header);
    std::ranges::copy(std::as_bytes(std::span(tape_->samples)),
                      reinterpret_cast<std::byte*>(bytes.data()) + sizeof header);
    Files::Write(file, bytes, Files::Purpose::Share);
}

}  // namespace gh
