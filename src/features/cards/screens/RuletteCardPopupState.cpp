#include "features/cards/screens/RuletteCardPopupState.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/CardRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "engine/input/Input.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/Rulette.h"
#include "features/cards/screens/RuletteCardResultPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"

namespace gh {
namespace {
namespace cardwheels {

const PopupClass<RuletteCardPopupState> registered("Card/Popup_RuletteCard", kFullScreen);

constexpr std::string_view kRarity = "Rulette/GradeRulette", kHero = "Rulette/HeroRulette",
                           kSkill = "Rulette/SkillRulette";

// --- The rows of the wheels

// The frame of a rarity, with so many stats.
struct CardRarityItem : ScreenComponent<> {
    void Show(const RuletteItemData& entry) {
        card_->CardType = QFCardInstance::CARD_TYPE::CARD_RULLET;
        card_->CardRarity = QFCardInstance::RarityByValue(entry.id);
        card_->StatRarity = entry.count;
        Get<ItemIcon>("Reward/ItemObj").SetItem(card_);
    }

private:
    std::shared_ptr<QFCardInstance> card_ = std::make_shared<QFCardInstance>();
};

void ShowPicture(const ScreenPart& row, ZORIconCreater::Types atlases, int32_t imgId) {
    const auto& icon = row.Get<Sprite>("Reward/ItemObj");
    ZORIconCreater::SetZORArrayIcon(atlases, &icon.Object(), imgId, icon.width, icon.height);
}

struct CardUnitItem : ScreenComponent<> {
    void Show(const RuletteItemData& entry) {
        if (const Unit* hero = UnitSys::GetRSC(entry.id))
            ShowPicture(*this, UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, hero->img_id);
    }
};

struct CardSkillItem : ScreenComponent<> {
    void Show(const RuletteItemData& entry) {
        if (const AwakenedSkill* skill = AwakenedSkillSys::GetRSC(entry.id))
            ShowPicture(*this, SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, skill->icon_id);
    }
};

// --- What the ticket could have given

Rulette::Strip EntriesOf(const std::vector<int32_t>& ids) {
    Rulette::Strip entries;
    for (const int32_t id : ids) entries.push_back({id});
    return entries;
}

int32_t MostStats(int32_t rarity) {
    const CardRarityInfo* row = FindGoodsRow(&GhRSC::card_rarity_info, rarity);
    return !row ? 1 : row->option_count_3 > 0 ? 3 : row->option_count_2 > 0 ? 2 : 1;
}

// Each rarity that one of the skills has, with each number of stats.
Rulette::Strip RaritiesOf(const CardTicketInfo& ticket, int32_t mostStats) {
    Rulette::Strip entries;
    for (const int32_t id : ticket.card_awakend_skills) {
        const CardAwakendSkillInfo* skill = FindGoodsRow(&GhRSC::card_awakend_skill_info, id);
        if (!skill || std::ranges::count(entries, skill->rarity, &RuletteItemData::id) > 0) continue;
        for (int32_t count = 1; count <= mostStats; ++count) entries.push_back({skill->rarity, count});
    }
    return entries;
}

std::string_view ShineOf(QFCardInstance::CARD_RARITY rarity) {
    using enum QFCardInstance::CARD_RARITY;
    switch (rarity) {
        case NORMAL: return "Prefabs/UIEffect/rulettecard_complete";
        case RARE: return "Prefabs/UIEffect/rulettecard_complete_2";
        case LEGEND: return "Prefabs/UIEffect/rulettecard_complete_3";
        default: return {};
    }
}

}  // namespace cardwheels
}  // namespace

RuletteCardPopupState::RuletteCardPopupState() {
    bars = {.goods = false, .frame = true};
}

void RuletteCardPopupState::OnOpen(int32_t ticketRscId, int64_t cardId, int32_t makerIndex) {
    if (FindGoodsRow(&GhRSC::card_ticket_info, ticketRscId))
        Game::Push<RuletteCardPopupState>({ticketRscId, cardId, makerIndex});
}

void RuletteCardPopupState::Start() {
    using namespace cardwheels;
    isPressed = isSkip = false;
    SetTextById("Rulette/09Background/BG/Title/Text", Format("CardMakeName_{0}", given.m_makerIndex));
    const CardTicketInfo& ticket = *FindGoodsRow(&GhRSC::card_ticket_info, given.m_ticketRscId);
    const auto card = CardManager::GetCard(given.m_cardId, UserStat::MyStat().Userid);
    const auto wheel = [this](std::string_view path) -> Rulette& { return Get(path).GetOrAddComponent<Rulette>(); };

    wheel(kRarity).SetItemData<CardRarityItem>(RaritiesOf(ticket, MostStats(card->Rarity)),
                                               {card->Rarity, card->StatRarity}, 4.5f,
                                               "Prefabs/UIEffect/rulettecard_1");
    wheel(kHero).SetItemData<CardUnitItem>(EntriesOf(ticket.unit_rsc_ids), {card->UnitRSCID}, 6,
                                           "Prefabs/UIEffect/rulettecard_2");
    wheel(kSkill).SetItemData<CardSkillItem>(EntriesOf(ticket.card_awakend_skills), {card->SkillRSCID()}, 8.5f,
                                             "Prefabs/UIEffect/rulettecard_3");
    StartRoutine(wheel(kRarity).StartRullet());
    StartRoutine(wheel(kHero).StartRullet());
    StartRoutine(wheel(kSkill).StartRullet([this] { StartRoutine(ShowResult()); }));
    StartRoutine(TellWhenToSkip());
}

void RuletteCardPopupState::End() {
    QFSound::StopSEByName("roulette_loop");
}

// The first release that comes late enough shortens all wheels.
void RuletteCardPopupState::InputListener() {
    if (Input::PrimaryWentDown()) isPressed = true;
    if (!isPressed || isSkip || !Input::PrimaryWentUp()) return;
    Get<Rulette>(cardwheels::kRarity).Skip(10);
    Get<Rulette>(cardwheels::kHero).Skip(20);
    isSkip = Get<Rulette>(cardwheels::kSkill).Skip(30);
}

Routine RuletteCardPopupState::TellWhenToSkip() {
    const auto& last = Get<Rulette>(cardwheels::kSkill);
    co_await Until([&last] { return last.CanSkip(); });
    SetActive("Text_Skip", true);
    co_await Until([this, &last] { return isSkip || !last.CanSkip(); });
    SetActive("Text_Skip", false);
}

Routine RuletteCardPopupState::ShowResult() {
    constexpr float kShine = 2;
    QFSound::StopSEByName("roulette_loop");
    QFSound::PlaySE("roulette_result01");
    const auto card = CardManager::GetCard(given.m_cardId, UserStat::MyStat().Userid);
    if (const std::string_view shine = cardwheels::ShineOf(card->CardRarity); !shine.empty())
        PlayScreenEffect(*popupRootObject, shine);
    co_await Seconds(kShine);
    RuletteCardResultPopupState::OnOpen(given.m_cardId);
}

}  // namespace gh
