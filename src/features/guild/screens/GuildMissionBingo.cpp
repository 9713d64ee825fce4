#include "features/guild/screens/GuildMissionBingo.h"

#include <algorithm>
#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildMissionRewardPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace board {

constexpr int32_t kSide = 5, kFirstColumn = 5, diagonalLeft = 10, diagonalRight = 11, kLines = 12;
constexpr float kSpacing = 110;

constexpr std::string_view guildBingoBlockItemName = "Prefabs/ModelessPopupUIs/Guild/GuildUI/BingoBlock";

// All that the board shows in passing.
constexpr std::string_view kTransient[] = {"Selected",     "Bingo_Lines",    "Reward_Nums",
                                           "Gacha_Effect", "AniLock_Button", "Bingo_Button"};

MyGuildInfo& Guild() {
    return GuildDataManager::myGuildInfo();
}

// What the button under the board does in that state; nothing in the others.
std::string_view ActionIn(GuildMissionBingo::BINGO_STATE state) {
    using enum GuildMissionBingo::BINGO_STATE;
    switch (state) {
        case PARTICIPATION_REWARD_APPEAR:
        case PARTICIPATION_REWARD_LOOP: return "GuildMissionBingo_TakePoints";
        case BINGO_LINE_APPEAR: return "GuildMissionBingo_DrawLine";
        case BINGO_BUTTON_APPEAR:
        case BINGO_BUTTON_LOOP: return "GuildMissionBingo_Finish";
        default: return {};
    }
}

constexpr std::string_view kMarkers[] = {"Line_Horizontal", "Line_Vertical", "Line_Diagonal1", "Line_Diagonal2"};

std::string_view MarkerOf(int32_t line) {
    if (line == diagonalLeft) return "Line_Diagonal1";
    if (line == diagonalRight) return "Line_Diagonal2";
    return line < kFirstColumn ? "Line_Horizontal" : "Line_Vertical";
}

}  // namespace board
}  // namespace

bool GuildMissionBingo::IsOnLine(int32_t line, int32_t block) {
    return line >= 0 && line < board::kLines && std::ranges::count(GuildMissionLineInfo::BlocksOf(line), block) > 0;
}

// --- Setting it up

void GuildMissionBingo::SetUIInit(GuildMissionPanel& host) {
    panel = &host;
    block_list.clear();
    GameObject& blocks = Get("Blocks");
    while (blocks.ChildCount() > 0) blocks.Child(0).DestroyImmediate();
    const auto model = ContentsManager::Load<Template>(board::guildBingoBlockItemName);
    for (int32_t i = 0; model && i < GuildMissionManager::mission_count; ++i) {
        GameObject& object = model->Instantiate(&blocks);
        object.name = std::to_string(i);
        object.localPosition = {static_cast<float>(i % board::kSide - 2) * board::kSpacing,
                                static_cast<float>(2 - i / board::kSide) * board::kSpacing, 0};
        auto& block = object.GetOrAddComponent<BingoBlock>();
        block.block_index = i;
        block.BindTap("Touch", [this, i] { SetSelectBlockInfo(i); }, "Guild_Mission_Select");
        block_list.push_back(&block);
    }
    for (const std::string_view path : board::kTransient) SetActive(path, false);
    BindTap("AniLock_Button", [this] { OnSkip(); });
    BindTap("Common_Button", [this] { OnCommonProcess(); });
}

void GuildMissionBingo::SetUI() {
    for (const std::string_view path : board::kTransient) SetActive(path, false);
    for (BingoBlock* block : block_list) {
        block->UpdateBlockOpen(is_open);
        block->UpdateInfo();
    }
    UpdateAni(BINGO_BLOCK_OPEN);
}

void GuildMissionBingo::SetLoadingUI(bool loading) const {
    SetActive("Bingo_Lines", !loading);
    SetActive("Reward_Nums", !loading);
}

void GuildMissionBingo::Hide() {
    bingoAniCoroutine.Stop();
    for (const std::string_view path : board::kTransient) SetActive(path, false);
}

bool GuildMissionBingo::IsBingoAniLock() const {
    return Get("AniLock_Button").ActiveSelf();
}

// --- Its states

GuildMissionBingo::BINGO_STATE GuildMissionBingo::GetCurrentBingoState() {
    const MyGuildInfo& guild = board::Guild();
    const auto waiting =
        std::ranges::count(guild.mission_info_list, QFGuild::MISSION_STATE::CLEAR, &MissionInfoInstance::mission_state);
    if (waiting > 0) return PARTICIPATION_REWARD_APPEAR;
    if (guild.GetMissionLineInfoByFirst()) return BINGO_LINE_APPEAR;
    const bool isBingo = guild.MissionLineDoneCount() >= Game::RSC().general->guild_mission_bingo_count;
    return isBingo && !guild.guildMissionData.isMissionDone() ? BINGO_BUTTON_APPEAR : NONE;
}

// It runs on the root of the user interface, because a state may outlast the moment in which the board is shown.
void GuildMissionBingo::UpdateAni(BINGO_STATE state, Step step) {
    bingo_state = state;
    bingoAniCoroutine.Stop();
    const int32_t entered = ++statesEntered_;
    const RoutineHandle started = GameUI::Instance()->StartRoutine(BingoAni(state, std::move(step)));
    if (entered == statesEntered_) bingoAniCoroutine = started;  // Else its first step has led on.
}

Routine GuildMissionBingo::BingoAni(BINGO_STATE state, Step step) {
    const std::string_view action = board::ActionIn(state);
    SetActive("Common_Button", !action.empty() && !is_open);
    if (!action.empty()) SetTextById("Common_Button/Text", action);
    switch (state) {
        case NONE: return Idle();
        case BINGO_BLOCK_OPEN: return OpenBlocks();
        case BINGO_REWARD_OPEN: return TurnBlocks();
        case BINGO_BUTTON_APPEAR:
        case BINGO_BUTTON_LOOP: return ShowBingoButton();
        case BINGO_BUTTON_FADEOUT: return CloseBingoButton();
        case PARTICIPATION_REWARD_APPEAR:
        case PARTICIPATION_REWARD_LOOP: return ShowCoins();
        case PARTICIPATION_REWARD_FADEOUT: return PayCoins(step.experience);
        case BLOCK_SELECT: SelectBlock(step.index); break;
        case BINGO_LINE_APPEAR: ShowLine(); break;
        case BINGO_LINE_GACHA: return DrawLine(std::move(step));
        case BINGO_LINE_GACHA_END: PresentReward(std::move(step.goods)); break;
    }
    return {};
}

// Now and then a block trembles.
Routine GuildMissionBingo::Idle() {
    SetBlockAni(BingoBlock::BLOCK_RESET);
    if (is_open || block_list.empty()) co_return;
    co_await Seconds(Random::Real(0.8f, 1));
    BingoBlock& block = *block_list[Random::Int(0, static_cast<int>(block_list.size()))];
    co_await Seconds(block.SetAni(BingoBlock::BLOCK_TRAMBLE));
    Rest();
}

Routine GuildMissionBingo::OpenBlocks() {
    SetBlockAni(BingoBlock::BLOCK_OPEN);
    co_await Seconds(0.3f);
    Rest();
}

Routine GuildMissionBingo::TurnBlocks() {
    constexpr float kOverlap = 0.3f;
    Lock(true);
    if (is_open) SetLoadingUI(true);
    CloseSelection();
    SetBlockAni(BingoBlock::BLOCK_RESET);
    co_await NextFrame{};
    QFSound::PlaySE("Guild_Random_Reward_Preview");
    PlayClip("", "BingoRewardPreview_TurnOn_Panel");
    SetBlockAni(BingoBlock::BLOCK_CLOSE);
    co_await Seconds(0.2f);
    for (BingoBlock* block : block_list) block->UpdateBlockOpen(is_open);
    co_await Seconds(0.1f);
    co_await Seconds(std::max(SetBlockAni(BingoBlock::BLOCK_OPEN) - kOverlap, 0.f));
    Lock(false);
    if (!is_open) Rest();
}

// --- The bingo

Routine GuildMissionBingo::ShowBingoButton() {
    if (is_open) co_return;
    if (bingo_state == BINGO_BUTTON_LOOP) {
        PlayClip("Bingo_Button", "BingoButton_Loop");
        co_return;
    }
    QFSound::PlaySE("Guild_Bingo_Update");
    SetBlockAni(BingoBlock::BLOCK_RESET);
    SetActive("Bingo_Button", true);
    co_await Seconds(PlayClip("Bingo_Button", "BingoButton_Appear"));
    UpdateAni(BINGO_BUTTON_LOOP);
}

Routine GuildMissionBingo::CloseBingoButton() {
    co_await Seconds(PlayClip("Bingo_Button", "BingoButton_FadeOut"));
    SetActive("Bingo_Button", false);
    Rest();
}

// --- The coins of completed missions

Routine GuildMissionBingo::ShowCoins() {
    if (bingo_state == PARTICIPATION_REWARD_LOOP) {
        SetBlockAni(BingoBlock::GUILD_POINT_LOOP);
        co_return;
    }
    SetBlockAni(BingoBlock::BLOCK_RESET);
    co_await Seconds(SetBlockAni(BingoBlock::GUILD_POINT_APPEAR));
    UpdateAni(PARTICIPATION_REWARD_LOOP);
}

Routine GuildMissionBingo::PayCoins(int32_t experience) {
    Lock(true);
    CloseSelection();
    const float length = SetBlockAni(BingoBlock::GUILD_POINT_FADEOUT);
    panel->GuildLevelUpAni(experience);
    co_await Seconds(length);
    Lock(false);
    Rest();
}

// --- A full line, and the draw of its reward

void GuildMissionBingo::ShowLine() {
    const GuildMissionLineInfo* line = board::Guild().GetMissionLineInfoByFirst();
    if (is_open || !line) return;
    SetBlockAni(BingoBlock::BLOCK_RESET);
    if (!board::Guild().IsDataCompleted()) return;
    SetLoadingUI(false);
    const int32_t index = line->mission_line_index;
    const std::string marker = "Bingo_Lines/" + std::string(board::MarkerOf(index));
    for (const std::string_view other : board::kMarkers) SetActive("Bingo_Lines/" + std::string(other), false);
    SetActive(marker, true);
    const auto blocks = GuildMissionLineInfo::BlocksOf(index);
    PlaceAt(marker, blocks[2]);
    PlaceAt("Reward_Nums", blocks[0]);
    SetText("Reward_Nums/Number", std::to_string(board::Guild().MissionLineDoneRewardCount()));
}

// Five blocks roll. The winner keeps its shine, and the others go out, each in its own way.
Routine GuildMissionBingo::DrawLine(Step step) {
    constexpr float kResult = 2.5f;
    skipReward = step.goods;
    Lock(true);
    SetLoadingUI(true);
    CloseSelection();
    if (is_open) co_return;  // A tap leads on.

    const auto blocks = GuildMissionLineInfo::BlocksOf(step.index);
    const bool isRow = step.index < board::kFirstColumn;
    float roll = 0;
    for (const int32_t block : blocks) {
        roll = block_list[block]->SetAni(BingoBlock::BLOCK_GACHA_0);
        if (isRow) co_await Seconds(0.1f);
        QFSound::PlaySE("Guild_Random_Reward_Ani_Each");
        co_await Seconds(isRow ? 0.4f : 0.5f);
    }
    co_await Seconds(roll + 0.1f);

    std::vector blanks = {BingoBlock::BLOCK_GACHA_1, BingoBlock::BLOCK_GACHA_2, BingoBlock::BINGO_GACHA_3,
                          BingoBlock::BINGO_GACHA_4};
    for (const int32_t block : blocks) {
        if (block == step.rewardBlock) {
            block_list[block]->SetAni(BingoBlock::BINGO_GACHA_5);
            continue;
        }
        const auto drawn = blanks.begin() + Random::Int(0, static_cast<int>(blanks.size()));
        block_list[block]->SetAni(*drawn);
        blanks.erase(drawn);
    }
    QFSound::PlaySE("Guild_Random_Reward_Ani");

    SetActive("Gacha_Effect", true);
    PlaceAt("Gacha_Effect", step.rewardBlock);
    co_await Seconds(std::max(PlayClip("Gacha_Effect", "Bingo_Block_GachaEffect") - kResult, 0.f));
    QFSound::PlaySE("Guild_Random_Reward_Result");
    co_await Seconds(kResult);
    UpdateAni(BINGO_LINE_GACHA_END, {.goods = std::move(step.goods)});
}

void GuildMissionBingo::OnSkip() {
    if (bingo_state == BINGO_LINE_GACHA) UpdateAni(BINGO_LINE_GACHA_END, {.goods = skipReward});
}

void GuildMissionBingo::PresentReward(std::vector<QFGoodsTypeInstance> goods) {
    SetActive("Gacha_Effect", false);
    CloseSelection();
    SetBlockAni(BingoBlock::BLOCK_RESET);
    const auto confirm = [self = Ref(this)] {
        if (!self) return;
        self->Lock(false);
        self->skipReward.clear();
        self->Rest();
    };
    GuildMissionRewardPopupState::Open({GuildMissionRewardPopupState::LINE_REWARD, std::move(goods), confirm});
}

// --- The player's taps

void GuildMissionBingo::SetSelectBlockInfo(int32_t index) {
    if (index == panel->GetMissionInfoIndex()) index = -1;
    SetActive("Selected", index >= 0);
    if (index >= 0) {
        PlaceAt("Selected", index);
        PlayClip("Selected/IconSelect", "BingoItemSelect_Glow");
    }
    panel->OpenMissionInfo(index);
    if (GetCurrentBingoState() == NONE)
        UpdateAni(BLOCK_SELECT, {.index = index});  // Else the board goes on showing what waits.
}

void GuildMissionBingo::SelectBlock(int32_t index) {
    SetBlockAni(BingoBlock::BLOCK_RESET);
    if (index < 0) return Rest();
    block_list[index]->SetAni(BingoBlock::BLOCK_SELECT);
}

void GuildMissionBingo::CloseSelection() {
    SetActive("Selected", false);
    panel->OpenMissionInfo(-1);
}

void GuildMissionBingo::OnCommonProcess() {
    if (GuildPopupState::BingoRemainCheck()) return;
    using enum QFGuild::MISSION_REWARD_TYPE;
    if (bingo_state == BINGO_BUTTON_LOOP) {
        QFNetwork::RequestPacket<QFReqGuildMemberMissionFinish>();
    } else if (bingo_state == BINGO_LINE_APPEAR) {
        const GuildMissionLineInfo* line = board::Guild().GetMissionLineInfoByFirst();
        if (!line) return SetUI();
        QFNetwork::RequestPacket<QFReqGuildMemberMissionReward>(MISSION_LINE_REWARD,
                                                                std::vector{line->mission_line_index + 1});
    } else if (bingo_state == PARTICIPATION_REWARD_LOOP) {
        std::vector<int32_t> numbers;
        for (const MissionInfoInstance& mission : board::Guild().mission_info_list) {
            if (mission.mission_state != QFGuild::MISSION_STATE::CLEAR) continue;
            NoticeGuideManager::SetEnableRewardButton(mission.mission_unit_index, false);
            numbers.push_back(mission.mission_unit_index + 1);
        }
        QFNetwork::RequestPacket<QFReqGuildMemberMissionReward>(MISSION_UNIT_REWARD, numbers);
    }
}

// --- Helpers

float GuildMissionBingo::SetBlockAni(BingoBlock::BLOCK_ANI_TYPE type) const {
    float longest = 0;
    for (BingoBlock* block : block_list) longest = std::max(longest, block->SetAni(type));
    return longest;
}

float GuildMissionBingo::PlayClip(std::string_view path, std::string_view clip) const {
    auto& player = Get<Animation>(path);
    player.Play(clip);
    const AnimationState* usual = player.DefaultState();
    return usual ? usual->Length() : 0;
}

void GuildMissionBingo::PlaceAt(std::string_view path, int32_t block) const {
    GameObject& object = Get(path);
    const Vector3 place = object.Parent()->WorldToLocal(block_list[block]->Object().Position());
    object.localPosition = {place.x, place.y, object.localPosition.z};
}

}  // namespace gh
