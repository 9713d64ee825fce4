/*
 * Opens the default sound device, for which SDL calls MixInto from a thread of its own whenever it
 * needs samples. The mixer is made first, as the callback is given its address. Without a device
 * it is dropped again, and sources then keep their time without mixing.
 */
#include "engine/audio/Speaker.h"

#include <SDL.h>

#include <utility>

#include "engine/audio/SoundShape.h"
#include "engine/base/Log.h"

namespace gh {
namespace {

constexpr int kSamplesAtOnce = 1024;  // 32 ms: soon enough for a click, and no gaps on a busy machine.

void MixInto(void* mixer, uint8_t* bytes, int size) {
    // SDL counts bytes: 1024 samples come as 4096.
    static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
}

}  // namespace

Speaker::Speaker() {
    mixer_.emplace();
    const SDL_AudioSpec wish{.freq = kSampleRate,
                             .format = AUDIO_F32SYS,
                             .channels = 1,
                             .samples = kSamplesAtOnce,
                             .callback = MixInto,
                             .userdata = &*mixer_};
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device_ = SDL_OpenAudioDevice(nullptr, 0, &wish, nullptr, 0);
    if (device_ == 0) {
        Log::Info(std::string("There is no sound: ") + SDL_GetError());
        mixer_.reset();
    }
    // SDL opens a device paused, so it has to be set going.
    SetPaused(false);
}

Speaker::~Speaker() {
    // Ends the callbacks while the mixer still exists; members go only after this body.
    if (device_ != 0) SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::SetPaused(bool paused) {
    if (device_ != 0 && std::exchange(isPaused_, paused) != paused) SDL_PauseAudioDevice(device_, paused);
}

}  // namespace gh
