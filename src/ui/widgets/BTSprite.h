#pragma once

#include "engine/controls/ListButton.h"
#include "engine/controls/Tiled.h"
#include "ui/widgets/BorderedTilingSpriteMesh.h"

namespace gh {

// Makes a kind of sprite draw a picture of any size from one small frame:
//
//     Panel   BTSprite 600x400 texture=Frames/Panel topLeftBorder=16,16 bottomRightBorder=16,16 stretchVertically
template <class SpriteKind>
class Bordered : public SpriteKind, public IBorderedTilingSprite, public Tiled {
public:
    // Builds the mesh now; otherwise it follows any change when it is next drawn.
    void UpdateSprite() {
        BorderedTilingControlMirror::Validate(*this);
        mirror_.Mirror(*this);
        mesh_.RebuildMesh(mirror_);
    }

    const Mesh& Tiles() override {
        BorderedTilingControlMirror::Validate(*this);
        if (mirror_.DidChange(*this)) UpdateSprite();
        mesh_.UpdateColors(this->color);
        return mesh_.Quads();
    }

    Sprite& AsSprite() final { return *this; }

    void Awake() override { BorderedTilingControlMirror::Validate(*this); }
    void Start() override {
        SpriteKind::Start();
        UpdateSprite();
    }
    void Fields(FieldList& field) override {
        SpriteKind::Fields(field);
        TilingFields(field);
    }

private:
    BorderedTilingControlMirror mirror_;
    BorderedTilingSpriteMesh mesh_;
};

class BTSprite : public Bordered<Sprite> {};
class BTButton : public Bordered<Button> {};
class BTListItem : public Bordered<ListButton> {};

}  // namespace gh
