/*
 * Gives its object a TextMesh and, on waking, the font and material from the downloaded bundle.
 */
#include "ui/widgets/DynamicFont.h"

#include "app/ContentsManager.h"
#include "engine/base/Error.h"
#include "engine/view/TextMesh.h"

namespace gh {
namespace {

const TemplateComponent<DynamicFont> registered("DynamicFont");

}  // namespace

void DynamicFont::DynamicText(std::string_view text) {
    // Asks the object and not tm, which is empty before Awake; Awake then finds this same mesh and
    // leaves its text alone.
    Object().GetOrAddComponent<TextMesh>().text = text;
}

void DynamicFont::Awake() {
    tm = Object().GetOrAddComponent<TextMesh>();
    m_font = ContentsManager::LoadExcepted<Font>(
        "Font/", AssetBundleManager::GetBundleObjectName("SourceHanSansM", AssetBundleManager::DYNAMICFONT));
    if (!m_font) throw NullReferenceError("the content has no dynamic font");
    tm->font = m_font;
    tm->SetSharedMaterial(m_font->material);
}

}  // namespace gh
