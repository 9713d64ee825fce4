#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

// Bit n stands for layer n.
using LayerMask = uint32_t;
inline constexpr LayerMask kAllLayers = ~LayerMask{0};

// The number of a layer named in content/layers.txt, or -1.
int NameToLayer(std::string_view name);

// The layer counts modulo 32, so the -1 of an unknown name gives layer 31.
constexpr LayerMask MaskOf(int layer) {
    return LayerMask{1} << (layer & 31);
}

LayerMask MaskOf(std::string_view layerName);

}  // namespace gh
