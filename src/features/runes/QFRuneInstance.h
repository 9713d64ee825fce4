#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Math.h"
#include "features/chat/CommonChat.h"
#include "features/items/GearInstance.h"

namespace gh {

struct AwakenedSkill;
struct Rune;

// A rune. Each of its three options stands for an awakened skill. What the static data lacks reads as none, 0 or "".
class QFRuneInstance : public GearInstance {
public:
    enum class RUNE_OPTION { NONE = 0, BLESSING = 1, CURSE = 2, POTENTIAL = 3 };

    int32_t quality = 0;  // 1 high, 2 rare, 3 legend, 4 god.
    int32_t powerup_lv = 0;
    int32_t powerup_exp = 0;
    int32_t blessing_id = 0, blessing_lv = 0;  // The ids are rows of the rune options, or 0. Levels count from 1.
    int32_t curse_id = 0, curse_lv = 0;

    const Rune* RSC() const;
    void Mount() { isMounted = true; }
    void UnMount() { isMounted = false; }
    bool IsMaxLv() const;
    void Copy(QFRuneInstance& target) const;  // Into the target.
    void Clear();                             // The row and the lock stay.

    // --- Options. The potential comes with the kind of rune, and grows with its quality.

    int32_t potential_id() const;
    int32_t PotentialLv() const;
    const AwakenedSkill* Potential() const;
    std::string PotentialSkillCommentsByLevel(int32_t atQuality) const;

    void SetBlessing(int32_t optionId) { blessing_id = optionId; }
    const AwakenedSkill* Blessing() const;
    int32_t BlessSkillMaxLevel() const;
    std::string BlessSkillCommentsByLevel(int32_t level) const;

    void SetCurse(int32_t optionId) { curse_id = optionId; }
    const AwakenedSkill* Curse() const;
    int32_t CurseSkillMaxLevel() const;
    std::string CurseSkillCommentsByLevel(int32_t level) const;

    // For the filters: whether its blessing or its curse is of this kind. Never for a rune without a blessing.
    bool GetHaveOptionDetail(int32_t category, int32_t type) const;
    bool GetHaveOptionDetail(int32_t filtertype, int32_t category,
                             int32_t type) const;  // 0 the blessing, else the curse.

    // --- How it is shown

    std::string GetName() const;  // With its level.
    std::string GetQualityName() const { return GetQualityNameByQuality(quality); }
    static std::string GetQualityNameByQuality(int32_t quality);
    Color GetNameColor() const;
    int32_t GetImgID() const;
    int32_t GetBlessingImgID() const;
    int32_t GetPotentialImgID() const { return potential_id(); }

    // --- Prices, in gold

    int32_t sellPrice() const;
    int32_t unMountPrice() const;

    // --- In the chat

    bool IsNotifyChat() const;  // Obtaining it is announced.
    void GetChat(CommonChat::RuneData& data) const;
    void SetChat(const CommonChat::RuneData& data);
};

}  // namespace gh
