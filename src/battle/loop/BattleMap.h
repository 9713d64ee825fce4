#pragma once

#include <array>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;
class Renderer;

// The stage's background: five layers that scroll while the heroes walk to the next wave.
class BattleMap : public BattleMember {
public:
    using BattleMember::BattleMember;

    void LoadMap();
    void MapSelect(GameObject& map);
    void DestroyMapResource();
    GameObject* GetMapTransform() const;
    Renderer* GetMapRenderer() const;
    Renderer* GetMapSpineRenderer() const;

    // --- Walking. Each scroll takes one frame's step, and enters the next state at its end.
    float scroll_speed = 160;  // Units a second.
    void RequestScroll();
    void MapScroll();
    void CharacterScroll();  // In the prologue the heroes walk in, and the map stands still.
    void ReturnMapScroll();

    // --- Guild battles climb from base to base
    void MapScrollForGuildBattle();
    void GuildBattleMapSetting();

private:
    bool Arrives(float step, float destination);

    int32_t background_ = 0;
    Ref<GameObject> mapTransform;
    Ref<Renderer> mapRenderer, mapSpineRenderer;
    std::array<Ref<GameObject>, 5> scrollBackgroundList;  // The nearest first.
    bool scroll = false;
    float scroll_distance = 0;
};

}  // namespace gh
