#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/words/Told.h"
#include "features/guild/GuildMissionManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/ScreenPart.h"

namespace gh {

class GuildMissionPanel;
class MissionInfoInstance;

// One mission on the bingo board. Its front tells the progress, its back the reward.
class BingoBlock : public ScreenComponent<>, public Told {
public:
    enum class BLOCK_ANI_TYPE {
        BLOCK_OPEN,
        BLOCK_CLOSE,
        BLOCK_TRAMBLE,
        BLOCK_SELECT,
        BLOCK_RESET,
        BLOCK_GACHA_0,  // The roll of a line's draw, and the four blanks.
        BLOCK_GACHA_1,
        BLOCK_GACHA_2,
        BINGO_GACHA_3,
        BINGO_GACHA_4,
        BINGO_GACHA_5,  // The winner.
        GUILD_POINT_APPEAR,
        GUILD_POINT_FADEOUT,
        GUILD_POINT_LOOP,
    };
    using enum BLOCK_ANI_TYPE;

    int32_t block_index = 0;

    void UpdateInfo();  // Draws the mission as it is now.
    void UpdateBlockOpen(bool open);
    float SetAni(BLOCK_ANI_TYPE type);  // Answers how long it lasts.

    std::string InWords() const override;  // Its front.

private:
    const MissionInfoInstance* Mission() const;  // None before the server has told it.
    float PlayCoin(std::string_view clip, std::string_view sound);

    bool is_open = false;
};

// What a state of the board needs to know.
struct BingoStep {
    int32_t index = -1;        // Of the selected block, or of the line that is drawn,
    int32_t rewardBlock = -1;  // with the block that wins.
    int32_t experience = 0;    // What the guild gains.
    std::vector<QFGoodsTypeInstance> goods{};
};

// The guild's missions as a board of five by five, in the order of their numbers. A full row, column or diagonal earns
// one of its five rewards, and enough of them the bingo. Taps lead from one state to the next, and so do replies:
//
//     a completed mission   PARTICIPATION_REWARD_APPEAR, _LOOP, and after the reward _FADEOUT
//     a full line           BINGO_LINE_APPEAR, then the draw, BINGO_LINE_GACHA and _END
//     enough lines          BINGO_BUTTON_APPEAR, _LOOP, and once the guild has finished _FADEOUT
//
// While nothing waits, the board rests in NONE.
class GuildMissionBingo : public ScreenComponent<> {
public:
    enum BINGO_STATE {
        NONE = 0,
        BINGO_BLOCK_OPEN = 1,
        BINGO_REWARD_OPEN = 3,
        BINGO_BUTTON_APPEAR = 4,
        BINGO_BUTTON_LOOP = 5,
        BINGO_BUTTON_FADEOUT = 6,
        PARTICIPATION_REWARD_APPEAR = 7,
        PARTICIPATION_REWARD_LOOP = 8,
        PARTICIPATION_REWARD_FADEOUT = 9,
        BLOCK_SELECT = 10,
        BINGO_LINE_APPEAR = 11,
        BINGO_LINE_GACHA = 12,
        BINGO_LINE_GACHA_END = 13,
    };

    using Step = BingoStep;

    static bool IsOnLine(int32_t line, int32_t block);  // Both from 0. False also for a line that is none.

    void SetUIInit(GuildMissionPanel& host);
    void SetBlockOpenUI(bool open) { is_open = open; }  // True turns the rewards up, at the next drawing.
    void SetUI();                                       // Draws the missions as they are now.
    void SetLoadingUI(bool loading) const;
    void UpdateAni(BINGO_STATE state, Step step = {});
    BINGO_STATE BingoState() const { return bingo_state; }
    static BINGO_STATE GetCurrentBingoState();  // Where it should rest.
    bool IsBingoAniLock() const;                // Nothing else goes on while something is presented.
    void SetSelectBlockInfo(int32_t index);     // -1 for none.
    void Hide();

private:
    Routine BingoAni(BINGO_STATE state, Step step);
    Routine Idle();
    Routine OpenBlocks();
    Routine TurnBlocks();
    Routine ShowBingoButton();
    Routine CloseBingoButton();
    Routine ShowCoins();
    Routine PayCoins(int32_t experience);
    Routine DrawLine(Step step);
    void SelectBlock(int32_t index);
    void ShowLine();
    void PresentReward(std::vector<QFGoodsTypeInstance> goods);

    void Rest() { UpdateAni(GetCurrentBingoState()); }
    void CloseSelection();
    void Lock(bool locked) const { SetActive("AniLock_Button", locked); }
    float SetBlockAni(BingoBlock::BLOCK_ANI_TYPE type) const;  // On all; answers the longest.
    float PlayClip(std::string_view path, std::string_view clip) const;
    void PlaceAt(std::string_view path, int32_t block) const;
    void OnCommonProcess();
    void OnSkip();

    BINGO_STATE bingo_state = NONE;
    bool is_open = false;
    GuildMissionPanel* panel = nullptr;
    std::vector<BingoBlock*> block_list;
    std::vector<QFGoodsTypeInstance> skipReward;  // Of the draw that is being presented.
    RoutineHandle bingoAniCoroutine;
    int32_t statesEntered_ = 0;
};

}  // namespace gh
