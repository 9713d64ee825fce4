#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace gh {

class GameObject;

// The course of one property of one object during a clip. As content writes it:  Title:move=0,40~0,0@0.2
class KeyTrack {
public:
    using Value = std::array<float, 4>;
    struct Property;

    // Adds the tracks of a word that gives keys or names a preset; answers whether it is one. Raises a FormatError.
    static bool Read(std::string_view word, float clipLength, std::vector<KeyTrack>& tracks);

    const std::string& Path() const { return path_; }  // From the object of the clip's player.
    bool SetsPose() const;                             // Then it adds to the pose that the object has.
    void Apply(GameObject& object, float time) const;

private:
    struct Key {
        float time = 0;
        Value value{};
        bool isEased = false;  // On the way from the key before.
    };
    // The part of the clip that keys without a time are spread over.
    struct Period {
        float from = 0, to = 0;
    };

    KeyTrack(std::string_view path, std::string_view course, Period period);
    void SpreadKeys(Period period);
    Value ValueAt(float time) const;

    std::string path_;
    const Property* property_ = nullptr;
    std::vector<Key> keys_;
};

}  // namespace gh
