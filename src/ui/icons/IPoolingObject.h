#pragma once

namespace gh {

// Something that has borrowed objects from the pool. Its screen releases it before letting it go.
class IPoolingObject {
public:
    virtual void ReleaseObject() = 0;

protected:
    ~IPoolingObject() = default;
};

}  // namespace gh
