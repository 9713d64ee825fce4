#include "engine/base/Ref.h"

#include "engine/base/Error.h"

namespace gh {

void detail::Release(LifeMark* mark) {
    if (--mark->users == 0) delete mark;
}

void detail::ThrowExpiredReference() {
    throw NullReferenceError("the object is not there, or was destroyed");
}

void Referable::ExpireReferences() {
    expired_ = true;
    if (!mark_) return;
    mark_->alive = false;
    detail::Release(std::exchange(mark_, nullptr));
}

detail::LifeMark* Referable::ShareMark() const {
    if (expired_) return nullptr;
    if (!mark_) mark_ = new detail::LifeMark;
    ++mark_->users;
    return mark_;
}

}  // namespace gh
