#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "features/guildbattle/GuildBattleDefenceDeckInfoData.h"
#include "ui/ScreenPart.h"

namespace gh {

class SimplePartyUI;

// The parties with which somebody defends, to look at: one at a time, by tabs and arrows. The style `.defence-view`
// brings its parts; a tab for those to lend is up to the screen.
//
//     Defender   .defence-view           auto& view = Get<GuildBattleSimplePartyUI>("Defender");
//                                        view.Init(/*hideReady=*/true, /*inverse=*/false);
//                                        view.SetData(&member.deck_info);
class GuildBattleSimplePartyUI : public ScreenComponent<> {
public:
    using Type = QFGuild::DEFENCE_TYPE;

    static constexpr int32_t kAllOpened = 3;

    std::function<void(Type)> CallBackDefenceType;  // The player looks at another party.

    void Init(bool hideReady, bool inverse);  // As in SimplePartyUI. It forgets the parties and the call.
    // None is known without decks. Otherwise the enemy's are known as far as attacks have opened them, and may be
    // marked so; those to lend always are.
    void SetData(const GuildBattleDefenceDeckInfoData* decks, int32_t opened = kAllOpened, bool marksOpened = false);
    void SetDefenceType(Type type);
    Type GetCurrentDefenceType() const { return currentDefenceType; }
    void Destroy();

private:
    SimplePartyUI& Party() const;
    std::vector<Type> Types() const;  // Those that have a tab.
    void SetUI();
    void OnArrow(int step);
    void OnDeckTabButton(Type type);

    Type currentDefenceType = Type::DEFENCE_3VS3;
    GuildBattleDefenceDeckInfoData decks_;
    int32_t opened_ = 0;
};

}  // namespace gh
