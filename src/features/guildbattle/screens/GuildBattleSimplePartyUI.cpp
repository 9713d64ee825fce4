#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"

#include <algorithm>

#include "engine/controls/Button.h"
#include "engine/controls/RadioButton.h"
#include "features/parties/SimplePartyUI.h"

namespace gh {
namespace {

const TemplateComponent<GuildBattleSimplePartyUI> registered("GuildBattleSimplePartyUI");

constexpr std::string_view kTabs[] = {"02TapMenu/Tab_DEFENCE_3VS3", "02TapMenu/Tab_DEFENCE_4VS4",
                                      "02TapMenu/Tab_DEFENCE_5VS5", "02TapMenu/Tab_DEFENCE_DISPATCH"};

constexpr std::string_view TabOf(QFGuild::DEFENCE_TYPE type) {
    return kTabs[static_cast<size_t>(type)];
}

}  // namespace

SimplePartyUI& GuildBattleSimplePartyUI::Party() const {
    return Get<SimplePartyUI>("Party");
}

std::vector<GuildBattleSimplePartyUI::Type> GuildBattleSimplePartyUI::Types() const {
    std::vector types = {Type::DEFENCE_3VS3, Type::DEFENCE_4VS4, Type::DEFENCE_5VS5};
    if (Get(TabOf(Type::DEFENCE_DISPATCH)).ActiveSelf()) types.push_back(Type::DEFENCE_DISPATCH);
    return types;
}

void GuildBattleSimplePartyUI::Init(bool hideReady, bool inverse) {
    Destroy();
    const float side = Party().Get<Button>("02PartySlot/1/HeroIcon").Size().x;
    Party().heroIconSize = {side, side};
    Party().Init(hideReady, inverse);
    for (const Type type : Types()) BindTap(TabOf(type), [this, type] { OnDeckTabButton(type); }, "Silence");
    BindClick("Button_Left", [this] { OnArrow(-1); });
    BindClick("Button_Right", [this] { OnArrow(1); });
    SetData(nullptr);
    SetDefenceType(Type::DEFENCE_3VS3);
}

void GuildBattleSimplePartyUI::Destroy() {
    CallBackDefenceType = {};
    decks_ = {};
    Party().Destory();
}

void GuildBattleSimplePartyUI::SetData(const GuildBattleDefenceDeckInfoData* decks, int32_t opened, bool marksOpened) {
    decks_ = decks ? *decks : GuildBattleDefenceDeckInfoData();
    opened_ = opened;
    for (const Type type : Types()) {
        const bool isNews = marksOpened && static_cast<int32_t>(type) < std::min(opened, kAllOpened) &&
                            !decks_.GetSimplePartyUnitList(type).empty();
        SetActive(std::string(TabOf(type)) + "/excMark", isNews);
    }
    SetUI();
}

void GuildBattleSimplePartyUI::SetDefenceType(Type type) {
    currentDefenceType = type;
    if (CallBackDefenceType) CallBackDefenceType(type);
    SetUI();
}

void GuildBattleSimplePartyUI::SetUI() {
    const std::vector<Type> types = Types();
    for (const Type type : types) Get<RadioButton>(TabOf(type)).SetValue(type == currentDefenceType);
    SetActive("Button_Left/Arrow_Black", currentDefenceType == types.front());
    SetActive("Button_Right/Arrow_Black", currentDefenceType == types.back());

    const bool isToLend = currentDefenceType == Type::DEFENCE_DISPATCH;
    const bool isKnown = isToLend || static_cast<int32_t>(currentDefenceType) < opened_;
    if (isKnown)
        Party().SetSimplePartyList(decks_.GetSimplePartySlotToDefenceType(currentDefenceType),
                                   decks_.GetSimplePetSlotToDefenctType(currentDefenceType));
    else
        Party().SetSimplePartyList(std::vector<SimplePartySlot>());
    Party().SetUI();
}

void GuildBattleSimplePartyUI::OnArrow(int step) {
    const std::vector<Type> types = Types();
    const auto index = static_cast<int>(std::ranges::find(types, currentDefenceType) - types.begin()) + step;
    if (index >= 0 && index < std::ssize(types)) SetDefenceType(types[index]);
}

void GuildBattleSimplePartyUI::OnDeckTabButton(Type type) {
    if (type != currentDefenceType) SetDefenceType(type);
}

}  // namespace gh
