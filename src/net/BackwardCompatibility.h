#pragma once

#include <cstdint>

#include "engine/text/JSONObject.h"
#include "net/BackwardCompatibilityBits.h"

namespace gh {

// The version handshake: the "apiver" that every request carries, and whether a reply's "apiver" lets play go on.
class BackwardCompatibility {
public:
    // Whether clients of an older ramify generation may stay.
    enum class COEXIST_ORDER : int32_t { UNIQUENESS, COEXISTANCE };

    // The bits of this build.
    static constexpr int32_t ramify_bit = 9;
    static constexpr int32_t restart_bit = 3;
    static constexpr int32_t normal_bit = 2;

    void Init();  // After the keys are loaded.
    JSONObject ClientBitsJson() const;
    void SetServerBits(JSONRef apiver);
    // Whether the reply may be used. When not, a dialog has been opened that leads to the title.
    bool CheckCompatibility();

    const BackwardCompatibilityBits& ClientBits() const { return clientBits; }
    const BackwardCompatibilityBits& ServerBits() const { return serverBits; }
    int32_t CoexistBit() const { return coexist_bit; }
    COEXIST_ORDER CoexistOrder() const { return static_cast<COEXIST_ORDER>(coexist_bit); }
    bool IsMustUpdateLatestApp() const { return isMustUpdateLatestApp; }

private:
    void AdoptServerBits();

    BackwardCompatibilityBits serverBits;
    BackwardCompatibilityBits clientBits;
    bool isMustUpdateLatestApp = false;
    int32_t coexist_bit = 0;
};

}  // namespace gh
