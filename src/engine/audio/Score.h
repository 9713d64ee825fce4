#pragma once

#include <span>
#include <vector>

#include "engine/scene/TemplateWord.h"

namespace gh {

struct SoundShape;

// What a sound is made of: shapes that play side by side, each with its notes. Written as `chime=C5,E5 thud`
// (content/README.md); without a word it is a click.
class Score {
public:
    explicit Score(std::span<const TemplateWord> words = {});

    // Its samples. All sounds come out about equally loud, but softer the longer they last. The end of one that loops
    // runs into its beginning.
    std::vector<float> Play(float seconds) const;

private:
    using Chord = std::vector<float>;  // Frequencies. A rest has none.
    struct Voice {
        const SoundShape* shape;
        std::vector<Chord> notes;
    };

    void Add(const Voice& voice, std::span<float> samples) const;

    std::vector<Voice> voices_;
    bool loops_ = false;
};

}  // namespace gh
