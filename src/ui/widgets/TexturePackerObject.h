#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

class JSONRef;

// The frame table of a texture atlas. Lengths are pixels, and places count from the picture's upper left corner.
class TexturePackerObject {
public:
    struct FrameRect {
        float x = 0, y = 0, w = 0, h = 0;
    };
    struct FrameSize {
        float w = 0, h = 0;
    };
    struct Frame {
        std::string m_FileName;
        FrameRect m_Frame;
        bool m_Rotated = false, m_Trimmed = false;
        FrameRect m_SpriteSourceSize;
        FrameSize m_SourceSize;
        std::string sign;  // Stands for the frame while the atlas has no pixels, on a plate unless that is clear.
        Color plate = Color::Clear();
    };
    struct Meta {
        std::string mApp, mVersion, mImage, mFormat;
        FrameSize mSize;
        float mScale = 0;
        std::string mSmartupdate;
    };

    std::vector<Frame> m_Frames;  // In the order of the description.
    Meta m_MetaData;

    void Init(JSONRef description);                           // What it lacks is empty or 0.
    const Frame* FindFrame(std::string_view fileName) const;  // The first of exactly that name, or none.
};

}  // namespace gh
