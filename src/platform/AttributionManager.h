#pragma once

#include <cstdint>
#include <string_view>

#include "platform/IModuleManager.h"

namespace gh {

// Tells the install-attribution service what becomes of an installation. Without its module nothing is sent.
// The settings "attribution-key" and "attribution-secret" are the game's account there.
class AttributionManager : public IModuleManager {
public:
    static bool IsValidModule();

    static void Revenue(std::string_view currency, double amount, std::string_view productSKU,
                        std::string_view productName, std::string_view productCategory, int32_t productQuantity,
                        double productPrice);
    static void SetTutorialCompleted();
    static void SetAmbrelUID();
    static void UnSetAmbrelUID();

    void startModule() override;

private:
    bool isInitialized = false;
};

}  // namespace gh
