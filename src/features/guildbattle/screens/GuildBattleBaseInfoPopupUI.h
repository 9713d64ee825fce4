#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class GuildBattleBaseData;
class GuildBattleBaseListData;
class GuildBattleBaseScoreData;
class GuildBattleBaseScoreListData;
class GuildBattleDeckListData;
class GuildBattleMapUIPopupState;
class GuildBattleSimplePartyUI;

// The panel of the chosen base: the defender's parties with the way to an attack or to a practice battle, and today's
// attackers with theirs.
class GuildBattleBaseInfoPopupUI : public ScreenComponent<> {
public:
    enum class BASE_UI_INFO_TYPE { PARTY, HISTORY };

    void Init(GuildBattleMapUIPopupState& map);
    void Open(int32_t battleIndex);
    void SetUI();
    void UpdateThumbNail() const;
    void OnClose();

private:
    bool IsAttack() const;
    const GuildBattleBaseData* Base() const;
    const GuildBattleBaseScoreListData& Scores() const;
    const GuildBattleDeckListData& Decks() const;
    GuildBattleSimplePartyUI& Parties() const;

    void ShowTab(BASE_UI_INFO_TYPE tab);
    void ShowDefender() const;

    // --- The defender's parties
    void ShowParties() const;
    std::string WhyNoAttack() const;
    std::string WhyNoPractice() const;
    void OnBattle() const;
    void OnGoToAttackParty() const;

    // --- The attackers
    void ShowAttackers() const;
    void OnAttacker(const GuildBattleBaseScoreData& attack);
    void ShowOffenceParty(const GuildBattleBaseScoreData& attack) const;
    void HideOffenceParty();

    GuildBattleMapUIPopupState* map_ = nullptr;
    BASE_UI_INFO_TYPE currentType = BASE_UI_INFO_TYPE::PARTY;
    int32_t current_battle_index = 0;
    int64_t attacker_ = 0;  // Whose parties are shown, or 0.
};

}  // namespace gh
