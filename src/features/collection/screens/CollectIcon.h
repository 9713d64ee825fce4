#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "features/collection/CollectionInfoInstance.h"
#include "ui/ScreenPart.h"

namespace gh {

// One place of a collection: a hero or a pet, which is dark until the player has had it, a wish for any hero of an
// element, or another mission. A tap tells about who is there, or offers to pay for a wish that is still open.
//
//     Image_1   use=Prefabs/Collection/Place        Get<CollectIcon>("Image_1").Show(goods);
class CollectIcon : public ScreenComponent<> {
public:
    using Wish = CollectionInfoInstance::CollectInfo;

    void Hide();
    void Show(const CollectionData& goods);  // Hidden for goods that can't be collected.
    void Show(const Wish& wish);             // Of a summon mission.

private:
    enum class Kind { Hero, Pet, Element, Mission };

    void ShowKind(Kind kind);
    void SetUnitIcon(int32_t rscId, bool isBlessed, bool isOwned, int32_t legendQuality = 0);
    void SetPetIcon(int32_t rscId, bool isOwned);
    void SetAttributeIcon(const Wish& wish);
    void SetSummonMissionIcon(int32_t mission);

    void OnInfo() const;
    static void OfferCompletion(const Wish& wish);

    std::shared_ptr<QFUnitInstance> hero_;
    int32_t pet_ = 0;
    std::optional<Wish> wish_;
};

}  // namespace gh
