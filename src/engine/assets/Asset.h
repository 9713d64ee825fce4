#pragma once

#include <string>

namespace gh {

// Base of what is loaded from resources and bundles. Assets are shared: std::shared_ptr.
class Asset {
public:
    virtual ~Asset() = default;

    std::string name;
};

}  // namespace gh
