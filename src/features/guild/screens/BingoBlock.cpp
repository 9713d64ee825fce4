/*
 * Draws one block of the bingo board from the mission at its block_index and plays its clips.
 * is_open decides what is seen: the reward on an open block, the mission's progress or its secret
 * on a closed one. UpdateInfo and SetAni both go through UpdateBlockOpen, so the face follows the
 * mission's current state. A block without a mission is left as it is.
 */
#include "data/schema/GuildRows.h"
#include "engine/animation/Animation.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildMissionBingo.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace block {

using QFGuild::MISSION_HIDE_STATE;
using enum QFGuild::MISSION_STATE;

// Indexed by BingonBlockType(), so the order must follow that enum, and a new type needs a colour
// here.
constexpr std::string_view kColours[] = {"BROWN", "SILVER", "GOLD"};

// Indexed by the value of BLOCK_ANI_TYPE, so the order must follow that enum. The GUILD_POINT
// types have no clip here; SetAni deals with them before it reaches the table.
constexpr std::string_view kClips[] = {
    "Bingo_Block_RewardPreview_Open_Block",
    "Bingo_Block_RewardPreview_Close_Block",
    "Bingo_Block_Tremble_Random",
    "Bingo_Block_Select_Scale",
    "Bingo_Block_Reset",
    "Bingo_Block_Gacha0",
    "Bingo_Block_Gacha1",
    "Bingo_Block_Gacha2",
    "Bingo_Block_Gacha3",
    "Bingo_Block_Gacha4",
    "Bingo_Block_Gacha5",
};

// Returns the length of the player's default state, whichever clip was started, or 0 if it has
// none.
float Play(Animation& player, std::string_view clip) {
    player.Play(clip);
    const AnimationState* usual = player.DefaultState();
    return usual ? usual->Length() : 0;
}

}  // namespace block
}  // namespace

// Gives null also for a mission without its data row, so callers that have tested the result may
// read mission_info without a further test.
const MissionInfoInstance* BingoBlock::Mission() const {
    const auto* mission = GuildDataManager::myGuildInfo().GetMissionInfoInstanceByIndex(block_index);
    return mission && mission->mission_info ? mission : nullptr;
}

void BingoBlock::UpdateInfo() {
    const MissionInfoInstance* mission = Mission();
    if (!mission) return;
    const GuildMissionInfo& row = *mission->mission_info;
    GoodsPicture::On(Get("Reward_icons")).Show(static_cast<QFGoodsType::Type>(row.reward_type), row.reward_rsc_id);
    UpdateBlockOpen(is_open);
}

// A hidden mission keeps its back to itself too until the player has met it.
void BingoBlock::UpdateBlockOpen(bool open) {
    is_open = open;
    const MissionInfoInstance* mission = Mission();
    if (!mission) return;
    const block::MISSION_HIDE_STATE hiding = mission->GetHideState();
    const bool isHidden = hiding != block::MISSION_HIDE_STATE::NOT_HIDE;
    const std::string_view colour = block::kColours[static_cast<size_t>(mission->BingonBlockType())];
    // Being open outweighs being hidden: a hidden SILVER block is SILVER_HIDDEN while closed and
    // SILVER_OPEN once open.
    const std::string face = std::string(colour) + (open ? "_OPEN" : isHidden ? "_HIDDEN" : "_CLOSE");
    // Goes through all nine faces, three colours with three sides, so that the former one is
    // switched off and a single one stays on.
    for (const std::string_view other : block::kColours) {
        for (const std::string_view side : {"_OPEN", "_CLOSE", "_HIDDEN"}) {
            const std::string name = std::string(other) + std::string(side);
            SetActive(name, name == face);
        }
    }
    // Only HIDE is still secret. In another hidden state the closed block keeps its _HIDDEN face,
    // but shows the progress in place of the sign.
    const bool isSecret = hiding == block::MISSION_HIDE_STATE::HIDE;
    if (!open && isHidden) SetActive(face + "/Sign", isSecret);  // Or it would lie under the number.
    SetText("Progress", Format("{0}/{1}", mission->mission_done_count, mission->mission_goal_count));
    SetActive("Progress", !open && !isSecret);
    SetActive("Reward_icons", open && !isSecret);
    SetActive("Reward_icons_Hidden", open && isSecret);
}

// A closed block with 2 of 5 done reads as its title and 2/5. An open block, or one without a
// mission, gives an empty text.
std::string BingoBlock::InWords() const {
    const MissionInfoInstance* mission = Mission();
    if (!mission || is_open) return {};
    if (mission->GetHideState() == block::MISSION_HIDE_STATE::HIDE) return LocalizedText::Get("Common_Hidden");
    return Format("{0} {1}/{2}", mission->mission_info->title_text, mission->mission_done_count,
                  mission->mission_goal_count) +
           (mission->mission_state == block::CLEAR ? ", guild points wait" : "");
}

// Returns how long the animation takes, or 0 when there is nothing to wait for. Coin and check
// mark are first set afresh from the mission, so nothing of an earlier animation stays.
float BingoBlock::SetAni(BLOCK_ANI_TYPE type) {
    const MissionInfoInstance* mission = Mission();
    if (!mission) return 0;
    UpdateBlockOpen(is_open);
    SetActive("GuildPoint", false);
    SetActive("Check", mission->mission_state == block::REWARDED && !is_open);
    if (type == GUILD_POINT_APPEAR) return PlayCoin("GuildPoint_Appear", "Guild_Default_Reward_Ani_Appear");
    if (type == GUILD_POINT_FADEOUT) return PlayCoin("GuildPoint_FadeOut", "Guild_Default_Reward_Ani_GetGag");
    if (type == GUILD_POINT_LOOP) return PlayCoin("GuildPoint_Loop", "");
    // Relies on the gacha types having the highest values of those that get this far; the coin
    // types have returned above.
    if (type >= BLOCK_GACHA_0) SetActive("Check", false);
    const float length = block::Play(Get<Animation>(""), block::kClips[static_cast<size_t>(type)]);
    // The reset clip is played too, but a caller that waits for the length goes on at once.
    return type == BLOCK_RESET ? 0 : length;
}

// The coin of a completed mission, whose reward waits.
float BingoBlock::PlayCoin(std::string_view clip, std::string_view sound) {
    // Mission() is not tested here, so this may be called only after SetAni has made sure that
    // there is one.
    if (is_open || Mission()->mission_state != block::CLEAR) return 0;
    SetActive("GuildPoint", true);
    if (!sound.empty()) QFSound::PlaySE(sound);
    return block::Play(Get<Animation>("GuildPoint"), clip);
}

}  // namespace gh
