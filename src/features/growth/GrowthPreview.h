#pragma once

#include <cstdint>
#include <memory>

namespace gh {
class QFUnitInstance;
}

// A hero whom nobody owns, on whom a screen tries out the next step of growth.
namespace gh::GrowthPreview {

std::shared_ptr<QFUnitInstance> Of(const QFUnitInstance& hero);  // As far as that one has grown, without its gear.
std::shared_ptr<QFUnitInstance> Of(int32_t rscId, int32_t quality);
// An advanced hero with as many stars as the next step promises; once all are done, as it has come.
std::shared_ptr<QFUnitInstance> OfAdvanced(int32_t rscId);

}  // namespace gh::GrowthPreview
