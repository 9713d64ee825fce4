// What the marks of an item's icon say.

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "core/UtilScene.h"
#include "data/schema/CardRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemLooks.h"
#include "features/jewels/JewelIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

constexpr Color NORMAL_JEWEL_LV_COLOR{1, 1, 0, 1};
constexpr Color COMBINE_JEWEL_LV_COLOR = Color::FromBytes(142, 225, 34);
constexpr Color kTranscendedColor{0, 1, 0, 1};

std::string ItemLevelText(int32_t level) {
    if (level < 1) return {};  // The icon shows a kind, not somebody's thing.
    return QFServerManager::IsChinaServerAndLanguage() ? LocalizedText::Get("Common_LevelForVorad", level)
                                                       : Format("Lv.{0}", level);
}

std::string ItemLevelText(ItemLooks::Range levels) {
    if (levels.least == levels.most) return ItemLevelText(levels.least);
    return ItemLevelText(levels.least) + "-" +
           (QFServerManager::IsChinaServerAndLanguage() ? ItemLevelText(levels.most) : std::to_string(levels.most));
}

bool IsTranscended(const QFEquipmentInstance& piece) {
    return piece.powerup_lv >= Game::RSC().general->equip_powerup_limit && piece.transcend_count >= 1;
}

// The jewels, and the shapes of the free sockets.
std::string JewelsInWords(const QFEquipmentInstance& piece) {
    int32_t jewels = 0;
    std::vector<std::string> sockets;
    for (int32_t index = 0; index < piece.SocketCount(); ++index) {
        const auto jewel = piece.GetJewel(index);
        const std::string shape = QFJewelInstance::OfShape(piece.GetSocketShape(index))->ShapeName();
        sockets.push_back(jewel ? ItemLooks::NameOf(*jewel) : shape.empty() ? "magic" : shape);
        jewels += jewel != nullptr;
    }
    return sockets.empty() ? "" : Format("{0}/{1} jewels: {2}", jewels, sockets.size(), Strings::Join(sockets, " + "));
}

// What the colour behind its picture says.
std::string RarityInWords(const QFEquipmentInstance& piece) {
    constexpr std::string_view kRarities[] = {"", "High", "Rare", "Legend", "Mythic"};
    const size_t index = static_cast<size_t>(RowOf(piece).equipment_rarity) - 1;
    return std::string(index < std::size(kRarities) ? kRarities[index] : "");
}

std::string RarityInWords(const QFCardInstance& card) {
    using enum QFCardInstance::CARD_RARITY;
    return card.CardRarity == LEGEND ? "Legend" : card.CardRarity == RARE ? "Rare" : "";
}

// What the sign on a rune's picture says.
std::string BlessingInWords(const QFRuneInstance& rune) {
    constexpr std::string_view kKeys[] = {"RuneFilterPopupState_Attack", "RuneFilterPopupState_Defence",
                                          "RuneFilterPopupState_Debuff"};
    const size_t index = static_cast<size_t>(rune.GetBlessingImgID()) - 1;
    return index < std::size(kKeys) ? LocalizedText::Get(kKeys[index]) : "";
}

// Its picture is that of the scroll that it is torn from.
std::string FragmentOf(const QFElementSO& ticket) {
    for (const auto& [id, fragment] : Game::RSC().unit_ticket_fragment->dic) {
        if (fragment.img_id == ticket.rsc_id) return fragment.field_name;
    }
    return {};
}

std::string WearerInWords(const QFEquipmentInstance& piece) {
    const auto wearer = piece.parentUnit.lock();
    return wearer ? "worn by " + RowOf(*wearer).field_name : "";
}

void Tint(SpriteText* label, Color color) {
    if (label) label->color = color;
}

void MoveFlat(GameObject* object, Vector2 place) {
    if (object) object->localPosition = {place.x, place.y, object->localPosition.z};
}

// The outline behind a socket's jewel is drawn as a jewel of its own, which has the socket's shape and no colour.
void ShowSocket(const GameObject& mark, const QFEquipmentInstance& piece, int32_t index) {
    constexpr float kOutlineSize = 33, kJewelSize = 25;
    const auto jewel = piece.GetJewel(index);
    QFJewelInstance outline;
    const int32_t shape = std::clamp(static_cast<int32_t>(piece.GetSocketShape(index)), 0,
                                     static_cast<int32_t>(Jewel::JEWEL_SHAPE::RAINBOW));
    outline.rsc_id = shape * 100 + (jewel && jewel->IsLegend() ? 10 : 0);

    const std::string number = std::to_string(index + 1);
    JewelIcon::SetJewelSprite(mark.Get("EmptySocket" + number), index < piece.SocketCount() ? &outline : nullptr,
                              kOutlineSize, kOutlineSize);
    JewelIcon::SetJewelSprite(mark.Get("Socket" + number), jewel.get(), kJewelSize, kJewelSize);
    mark.Get("Arrow" + number).SetActive(jewel && jewel->IsExistExtraOption());
}

}  // namespace

std::vector<std::string> ItemIcon::ThingInWords() const {
    using enum MarkType;
    std::vector<std::string> words{m_element ? ItemLooks::NameOf(*m_element) : ""};
    if (words.front().empty()) return {};
    if (IsSetMark(Mark_TicketFragment)) return {FragmentOf(*m_element)};
    const auto add = [&](std::string what) {
        if (!what.empty()) words.push_back(std::move(what));
    };
    const auto tell = [&](MarkType mark, std::string what) {
        if (IsSetMark(mark)) add(std::move(what));
    };
    if (const auto* piece = Shown<QFEquipmentInstance>()) {
        add(RarityInWords(*piece));
        tell(Mark_Quality, StarsInWords(RowOf(*piece).equipment_quality));
        if (IsTranscended(*piece))
            tell(Mark_Powerup, Format("++{0}", piece->transcend_count));
        else if (piece->powerup_lv > 0)
            tell(Mark_Powerup, Format("+{0}", piece->powerup_lv));
        tell(Mark_Socket, JewelsInWords(*piece));
        tell(Mark_Hero, WearerInWords(*piece));
    } else if (const auto* jewel = Shown<QFJewelInstance>()) {
        tell(Mark_JewelLv, ItemLevelText(jewel->powerup_lv));
        tell(Mark_JewelLv, jewel->IsLegend() ? "with a skill" : "");  // Its picture has a crown.
    } else if (const auto* rune = Shown<QFRuneInstance>()) {
        add(rune->GetQualityName());
        tell(Mark_RuneLv, BlessingInWords(*rune));
        tell(Mark_RuneLv, ItemLevelText(rune->powerup_lv));
    } else if (const auto* card = Shown<QFCardInstance>()) {
        tell(Mark_CardUnit, RarityInWords(*card));
        tell(Mark_CardUnitBlind, card->IsNeedRepair() ? "needs repair" : "");
    } else if (const auto* soul = Shown<QFAdvancesSoulInstance>()) {
        tell(Mark_AssetAmount, Format("x{0}", soul->amount));
    }
    if (const auto stars = ItemLooks::StarsOfTicket(m_element.get()))
        tell(Mark_ScrollQuality,
             (stars->least < stars->most ? Format("{0} to ", stars->least) : "") + StarsInWords(stars->most));
    if (const auto levels = ItemLooks::LevelsOfTicket(m_element.get())) tell(Mark_ScrollLv, ItemLevelText(*levels));
    return words;
}

void ItemIcon::RefreshSpec() {
    const auto* card = Shown<QFCardInstance>();
    const auto* piece = Shown<QFEquipmentInstance>();
    if (card) RefreshCard(*card);
    PlaceCornerMarks(card != nullptr);
    if (piece) RefreshEquipment(*piece);
    Write(MarkOf(MarkType::Mark_Quality), "Star", QualityStr(piece, IsBlessEffectOff()));
    RefreshLevels();
    RefreshTicket();
    if (const auto* soul = Shown<QFAdvancesSoulInstance>())
        Write(MarkOf(MarkType::Mark_AssetAmount), "LevelMark", Format("x{0}", soul->amount));
}

// A card is narrower and higher than other items. Only the marks themselves are moved: their parts stay as they are for
// the next icon, which may be a hero's.
void ItemIcon::PlaceCornerMarks(bool isCard) {
    MoveFlat(MarkOf(MarkType::Mark_Lock), isCard ? Vector2{8, 2} : Vector2{});
    MoveFlat(MarkOf(MarkType::Mark_Check), isCard ? Vector2{6, 0} : Vector2{});
    MoveFlat(MarkOf(MarkType::Mark_New), isCard ? Vector2{7.3f, 2.5f} : Vector2{});
}

// --- Equipment

std::string ItemIcon::QualityStr(const QFEquipmentInstance* equip, bool isBlessEffectOff) {
    using enum Equipment::EQUIPMENT_RARITY;
    constexpr int32_t kShinesFromLevel = 11;
    const Equipment* row = equip ? equip->RSC() : nullptr;
    if (!row) return {};
    const std::string_view stars = row->Rarity() == GOD ? "36" : row->Rarity() == LEGEND ? "25" : "14";
    const bool shines = isBlessEffectOff && equip->powerup_lv >= kShinesFromLevel;
    return std::string(std::max(row->equipment_quality, 0), stars[shines ? 1 : 0]);
}

void ItemIcon::RefreshEquipment(const QFEquipmentInstance& piece) {
    const GameObject* powerUp = MarkOf(MarkType::Mark_Powerup);
    if (IsTranscended(piece))
        Tint(Write(powerUp, "PowerUpLv", Format("++{0}", piece.transcend_count)), kTranscendedColor);
    else
        WritePowerUp(powerUp, piece.powerup_lv);

    const GameObject* types = MarkOf(MarkType::Mark_EquipType);
    if (!types) return;
    const int32_t ownType = RowOf(piece).equipment_type;
    for (int32_t type = 1; const std::string_view name : {"weapon", "armor", "accessory"})
        types->Get(name).SetActive(type++ == ownType);
}

void ItemIcon::RefreshSocket() {
    constexpr int32_t kSockets = 4;
    const auto* piece = Shown<QFEquipmentInstance>();
    GameObject* mark = MarkOf(MarkType::Mark_Socket);
    if (!piece || !mark) return;
    for (int32_t index = 0; index < kSockets; ++index) ShowSocket(*mark, *piece, index);
    Util::SetLayer_ChildrenObjects(*mark, Object().layer);
}

// --- Jewels, runes and tickets

void ItemIcon::RefreshLevels() {
    if (const auto* jewel = Shown<QFJewelInstance>()) {
        Tint(Write(MarkOf(MarkType::Mark_JewelLv), "JewelLvMark", ItemLevelText(jewel->powerup_lv)),
             jewel->IsExistExtraOption() ? COMBINE_JEWEL_LV_COLOR : NORMAL_JEWEL_LV_COLOR);
    } else if (const auto* rune = Shown<QFRuneInstance>()) {
        Tint(Write(MarkOf(MarkType::Mark_RuneLv), "JewelLvMark", ItemLevelText(rune->powerup_lv)),
             NORMAL_JEWEL_LV_COLOR);
    }
}

void ItemIcon::RefreshTicket() {
    if (const auto levels = ItemLooks::LevelsOfTicket(m_element.get()))
        Write(MarkOf(MarkType::Mark_ScrollLv), "LevelMark", ItemLevelText(*levels));

    const GameObject* mark = MarkOf(MarkType::Mark_ScrollQuality);
    const auto stars = mark ? ItemLooks::StarsOfTicket(m_element.get()) : std::nullopt;
    if (!stars) return;
    const bool isCertain = stars->least == stars->most;
    mark->Get("One").SetActive(isCertain);
    mark->Get("Two").SetActive(!isCertain);
    if (isCertain) {
        Write(mark, "One/Star", std::string(std::max(stars->least, 0), '1'));
    } else {
        Write(mark, "Two/Star", "1");
        Write(mark, "Two/LevelMark", Format("{0}-{1}", stars->least, stars->most));
    }
}

// --- Cards

void ItemIcon::RefreshCard(const QFCardInstance& card) {
    RefreshCardPicture(MarkType::Mark_CardUnit, "HeroIcon", UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, card.UnitImgID());
    RefreshCardPicture(MarkType::Mark_CardSkill, "SkillIcon", SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, card.SkillImgID());
    RefreshCardStat(card.StatImgId());
    ShowNeedOfRepair();
}

void ItemIcon::RefreshCardPicture(MarkType type, std::string_view path, ZORIconCreater::Types atlases, int32_t imgId) {
    if (imgId < 1) UnSetMark(type);
    if (auto* sprite = Util::GetFindObject<Sprite>(MarkOf(type), path))
        ZORIconCreater::SetZORArrayIcon(atlases, &sprite->Object(), imgId, sprite->width, sprite->height);
}

void ItemIcon::RefreshCardStat(int32_t imgId) {
    if (imgId < 1) UnSetMark(MarkType::Mark_CardStat);
    const GameObject* mark = MarkOf(MarkType::Mark_CardStat);
    const CardImgInfo* images =
        FindGoodsRow(&GhRSC::card_img_info, static_cast<int32_t>(QFCardInstance::CARD_IMAGE_INDEX::CARD_STAR));
    if (!mark || !images) return;
    for (const int32_t id : {images->normal, images->rare, images->legend}) {
        auto* sprite = mark->Find<Sprite>(Format("StatIcon_{0}", id));
        if (!sprite) continue;
        ZORIconCreater::SetZORIcon(ZORIconCreater::CARD, &sprite->Object(), id, sprite->width, sprite->height);
        sprite->anchor = Anchor::MiddleLeft;
        sprite->Object().SetActive(id == imgId);
    }
}

// A card can run out at any moment.
void ItemIcon::ShowNeedOfRepair() {
    const GameObject* mark = MarkOf(MarkType::Mark_CardUnitBlind);
    auto* veil = mark ? mark->GetComponent<Renderer>() : nullptr;
    if (const auto* card = veil ? Shown<QFCardInstance>() : nullptr) veil->rendererEnabled = card->IsNeedRepair();
}

}  // namespace gh
