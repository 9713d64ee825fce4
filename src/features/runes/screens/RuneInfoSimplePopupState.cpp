#include "features/runes/screens/RuneInfoSimplePopupState.h"

#include <utility>

#include "core/UtilColor.h"
#include "data/schema/RuneRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "features/items/ItemIcon.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneTextListItemContainer.h"

namespace gh {
namespace {

const TemplateComponent<RuneInfoSimplePopupState> registered("RuneInfoSimplePopupState");

using Stat = RuneInfoSimplePopupState::STAT_STATE;

constexpr Vector3 m_leftPos{-330, 0, -85}, m_rightPos{330, 0, -85};

std::string EffectAt(const QFRuneInstance& rune, Stat stat, int32_t level) {
    // The potential has a level less than the quality that it comes with.
    if (stat == Stat::POTENTIAL) return rune.PotentialSkillCommentsByLevel(level + 1);
    return stat == Stat::BLESS ? rune.BlessSkillCommentsByLevel(level) : rune.CurseSkillCommentsByLevel(level);
}

int32_t HighestLevel(const QFRuneInstance& rune, Stat stat) {
    if (stat == Stat::POTENTIAL) return static_cast<int32_t>(Rune::RUNE_RARITY::GOD) - 1;
    return stat == Stat::BLESS ? rune.BlessSkillMaxLevel() : rune.CurseSkillMaxLevel();
}

std::string NameOf(const QFRuneInstance& rune, Stat stat) {
    if (stat == Stat::POTENTIAL) {
        return LocalizedText::Get(rune.PotentialLv() < 1 ? "RuneMiniPopup_Potential_NameNotLevel"
                                                         : "Common_Rune_Potential");
    }
    return LocalizedText::Get(stat == Stat::BLESS ? "Common_Rune_Blesing" : "Common_Rune_Curse");
}

std::string Describe(const QFRuneInstance& rune, Stat stat) {
    const int32_t level = RuneStatBtn::LevelOf(rune, stat);
    const std::string now = Util::GetColorTag(RuneTextListItemContainer::kColors[static_cast<int>(stat)]);
    if (stat == Stat::POTENTIAL && level < 1) return now + LocalizedText::Get("RuneMiniPopup_Potential_NotHave");
    const auto line = [&](int32_t at) {
        const std::string effect = EffectAt(rune, stat, at);
        return effect.empty() ? LocalizedText::Get("RuneInfoSimplePopupState_NoEffect", at)
                              : LocalizedText::Get("RuneInfoSimplePopupState_LevelUp", at) + " " + effect;
    };
    std::string text = now + line(level);
    for (int32_t next = level + 1; next <= HighestLevel(rune, stat); ++next)
        text += "\n\n" + Util::GetColorTag(RuneTextListItemContainer::kLater) + line(next);
    return text;
}

}  // namespace

void RuneInfoSimplePopupState::OnOpen(GameObject& anchor, std::string_view templateName,
                                      Ref<RuneInfoSimplePopupState>& kept, Opening opening) {
    if (!opening.rune) return;
    const auto position = opening.state == INFO_STATE::EQUIP ? POSITION_STATE::LEFT : POSITION_STATE::RIGHT;
    auto& popup = SubMiniPopup::OnOpen(anchor, position, templateName, kept);
    if (opening.stat == STAT_STATE::POTENTIAL && opening.rune->potential_id() < 1) opening.stat = STAT_STATE::BLESS;
    popup.opening_ = std::move(opening);
    popup.SetUI();
}

void RuneInfoSimplePopupState::Init() {
    BindClick("Popup/Button_Ok", &RuneInfoSimplePopupState::OnOk);
    BindClick("Popup/Button_Select", &RuneInfoSimplePopupState::OnOk);
    BindClick("Popup/Button_Close", [this] { Hide(); });
    for (size_t stat = 0; stat < m_runeStatBtns.size(); ++stat) {
        m_runeStatBtns[stat].Init(Get(Format("Popup/RuneEffectGroup/RuneEffect{0}", stat + 1)),
                                  static_cast<STAT_STATE>(stat), [this](STAT_STATE chosen) {
                                      opening_.stat = chosen;
                                      SetUI();
                                  });
    }
}

void RuneInfoSimplePopupState::SetPosition() {
    if (currentPosition == POSITION_STATE::LEFT) Get("Popup").localPosition = m_leftPos;
    if (currentPosition == POSITION_STATE::RIGHT) Get("Popup").localPosition = m_rightPos;
}

void RuneInfoSimplePopupState::SetUI() {
    SubMiniPopup::SetUI();
    const QFRuneInstance& rune = *opening_.rune;
    Get<SpriteText>("Popup/01Name").color = rune.GetNameColor();
    SetText("Popup/01Name", rune.GetName());
    Get<ItemIcon>("Popup/EquipFrame").SetItem(opening_.rune);

    const bool isQuestion = opening_.state != INFO_STATE::INFO;
    SetActive("Popup/Button_Ok", !isQuestion);
    SetActive("Popup/Button_Select", isQuestion);
    SetActive("Popup/Button_Close", isQuestion);
    SetTextById("Popup/Button_Select/Text", opening_.state == INFO_STATE::EQUIP ? "RunePowerUpPopupState_SelectBtn"
                                                                                : "RunePowerUpPopupState_DeSelectBtn");
    for (const RuneStatBtn& button : m_runeStatBtns) button.SetUI(opening_.stat, rune);
    RuneTextListItemContainer::ShowOption(Get<ScrollList>("Popup/RuneStone_Info/ScrollList"), opening_.stat,
                                          NameOf(rune, opening_.stat), Describe(rune, opening_.stat));
}

// The action may open this popup anew for another rune, so it is hidden first.
void RuneInfoSimplePopupState::OnOk() {
    const Opening opening = opening_;
    Hide();
    if (opening.onOk) opening.onOk(opening.rune);
}

void RuneInfoSimplePopupState::Hide() {
    if (!Object().ActiveSelf()) return;
    SubMiniPopup::Hide();
    const Opening opening = std::exchange(opening_, {});
    if (opening.onClose) opening.onClose(opening.rune);
}

void RuneInfoSimplePopupState::Clear() {
    opening_ = {};
    auto& icon = Get<ItemIcon>("Popup/EquipFrame");
    icon.Clear();
    icon.ReleaseObject();
    SubMiniPopup::Clear();
}

}  // namespace gh
