#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/pets/QFPetActor.h"

namespace gh {

// Which effects a pet's model carries; 0 for none.
struct QFPetEffectInfo {
    int32_t ef_body_id = 0, ef_weapon_1_id = 0, ef_weapon_2_id = 0;

    JSONObject getJSON() const { return ToJSON(*this); }

    void Fields(auto&& f) {
        f("ef_body_id", ef_body_id);
        f("ef_weapon_1_id", ef_weapon_1_id);
        f("ef_weapon_2_id", ef_weapon_2_id);
    }
};

// The particles on a pet's body and weapons. One whose template or bone is missing is left out.
class QFPetEffect : public Component {
public:
    void Init(const QFPetEffectInfo& info);
    void Clear();

    void PlayEffect(bool on);  // On starts them from the beginning.
    void SetDirection(QFPetActor::FLIP_TYPE flip);
    void SetLayer(int layer);
    void SetMagnification(float factor);  // Each call multiplies again.

private:
    void LoadEff(int32_t id, std::string_view bone);

    std::vector<Ref<GameObject>> effects_;
    Ref<GameObject> m_coreTrans;
};

}  // namespace gh
