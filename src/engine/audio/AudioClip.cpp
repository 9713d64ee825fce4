/*
 * Makes a clip's samples once, on a thread of their own, and lets others wait for them.
 */
#include "engine/audio/AudioClip.h"

namespace gh {

void AudioClip::Prepare() {
    if (preparation_.valid()) return;
    preparation_ = std::async(std::launch::async, [this] {
        samples_ = score.Play(length);
        // Set last, so that Samples() never hands out a vector that is still being filled.
        isPrepared_ = true;
    });
}

void AudioClip::WaitUntilPrepared() const {
    if (preparation_.valid()) preparation_.wait();
}

}  // namespace gh
