#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/QFDictionary.h"
#include "data/schema/JewelRows.h"

namespace gh {

class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;
struct AwakenedSkill;
struct EquipmentOption;

// Which of the player's jewels should sit in a piece of equipment, for a hero. First come those that awaken the hero's
// skill for that piece, if the player has them all; then the best of each shape. Nothing is changed.
class JewelRecommendation {
public:
    enum class RECOMMEND_TYPE {
        AWAKEND_ITEM_AND_ACTIVE,
        AWAKEND_ITEM_AND_NOT_ACITVE,  // The sockets suit the skill, but some of its jewels are missing.
        NOT_AWAKEND_ITEM,
    };
    using SharedJewel = std::shared_ptr<QFJewelInstance>;
    using BySocket = QFDictionary<int32_t, int64_t>;  // From a socket's number, counted from 1, to a jewel's id.

    std::shared_ptr<QFEquipmentInstance> m_equip;
    std::shared_ptr<QFUnitInstance> m_unit;
    RECOMMEND_TYPE m_recommendType = RECOMMEND_TYPE::NOT_AWAKEND_ITEM;
    BySocket m_recommendJewel;         // In the order in which they were chosen.
    BySocket m_awakendRecommnedJewel;  // Those for the skill.

    JewelRecommendation() = default;
    JewelRecommendation(std::shared_ptr<QFEquipmentInstance> piece, std::shared_ptr<QFUnitInstance> hero);

    const AwakenedSkill* GetAwakenedSkill() const;                    // None when the hero has none for such a piece.
    std::vector<int32_t> ChangedSockets() const;                      // Those that hold another jewel now, or none.
    bool IsFilterOptionByJewel(const EquipmentOption& option) const;  // It suits the hero.

private:
    using Jewels = std::vector<SharedJewel>;

    Jewels GetRecommendJewelList() const;
    RECOMMEND_TYPE GetRecommendType(Jewels candidates) const;
    void SetAwakendRecommendJewel(Jewels candidates);
    void SetPriorityJewel(const Jewels& candidates, Jewel::JEWEL_SHAPE shape);

    int32_t GetWeightOption(const QFJewelInstance& jewel) const;
    SharedJewel TakeBest(Jewels& candidates, Jewel::JEWEL_SHAPE shape, int32_t level) const;

    void Place(Jewels picks);
    void KeepHeld(Jewels& picks, auto isKept);
    int32_t GetAvailableRecommendSocketIndex(const QFJewelInstance& jewel) const;
    int32_t FindFreeSocket(auto matches) const;
};

}  // namespace gh
