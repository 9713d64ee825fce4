#pragma once

#include <string>

namespace gh {

// Base of what is loaded from resources and bundles. Assets are shared: std::shared_ptr.
class Asset {
public:
    virtual ~Asset() = default;

    // Otherwise it is read anew when it is next asked for.
    virtual bool IsUpToDate() const { return true; }

    std::string name;
};

}  // namespace gh
