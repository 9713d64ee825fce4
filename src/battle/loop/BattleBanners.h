#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;

// What announces a wave: its banner, the boss warnings and the boss's words.
class BattleBanners : public BattleMember {
public:
    using BattleMember::BattleMember;

    void Bind();  // Once the HUD is built.

    void BattlePresentation();
    bool IsPlayingBattlePresentationAni() const;
    void SetWaveLevelText();  // Of a world boss or a raid.
    void SetBossInfoText(int32_t waveCount);
    void ShowBossLevel();

    void HideBossWarning(bool bHide);
    void WarnThreeTimes();                   // And then lets the enemies appear.
    void HideBossWarningOfKind(bool bHide);  // The world boss, the raid and the rune dungeon have their own as well.

    void HideBossTalk(bool bHide, std::optional<std::string_view> text = {});
    void SayBossLine();  // That of this stage.
    bool IsBossTalking() const;

private:
    void Present(std::string_view clip, std::string_view sound = "PopUpBattleBoss");
    void PresentOnCommonBanner(bool isBoss, std::string_view title, std::string_view wave);
    void PresentGuildWave();
    void PresentRaidWave();

    Ref<GameObject> presentation_, bubble_;
};

}  // namespace gh
