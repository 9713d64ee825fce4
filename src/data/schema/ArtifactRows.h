#pragma once

#include <cstdint>
#include <string>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// An account-wide bonus that is bought level by level.
struct Artifact {
    enum class ArtifactType {
        None = 0,
        FireUp = 1,
        WaterUp = 2,
        WoodenUp = 3,
        LightUp = 4,
        DarkUp = 5,
        HpUp = 6,
        WaveHeel = 7,
        ExpUp = 8,
        EnergyInc = 9,
        EnergyReduce = 10,
        BattleReduce = 11,
        ExploreReduce = 14,
        DodgeRateUp = 15,
        PenetRateUp = 16,
        HpUp_GuildBattle = 17,
        ATB_SpeedRateUp_GuildBattle = 18,
        RepeatBattleUp = 19,
        AccurancyRateUp = 20,
        CoreUp = 21,
        GuildPointUp_Mission = 22,
        GuildPointUp_Battle = 23,
        PowerUpCostReduce = 24,
        RunePowerupCostReduce = 25,
        HellTowerResetCostReduce = 26,
        SkillEnhanceCostReduce = 27,
        ItemUnmountCostReduce = 28,
    };

    enum class ArtifactCategory { None = 0, Battle = 1, Growth = 2, Legend = 3, Consume = 4 };

    struct LevelData {
        int32_t effect = 0;
        int32_t cost = 0;

        void Fields(auto& f) {
            f(1, "effect", effect);
            f(2, "cost", cost);
        }
    };

    ArtifactType artifactType = ArtifactType::None;
    RowMap<int32_t, LevelData> tData;  // by level, from 0
    ArtifactCategory category = ArtifactCategory::None;
    int32_t img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;
    std::string field_comment;

    int32_t GetLevelMax() const { return tData.Count() - 1; }
    ArtifactCategory GetCategory() const { return category; }
    const LevelData& GetData(int32_t level) const { return tData.At(level); }

    void Fields(auto& f) {
        f(1, "artifactType", artifactType);
        f(2, "tData", tData);
        f(3, "category", category);
        f(4, "img_id", img_id);
    }
};

struct ArtifactProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1033;

    RowMap<Artifact::ArtifactType, Artifact> tDic;

    // Raises an ArgumentError for an artifact or level that the table lacks.
    const Artifact::LevelData& GetArtifactData(Artifact::ArtifactType type, int32_t level) const {
        return tDic.At(type).GetData(level);
    }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
