#include "engine/scene/TemplateReader.h"

#include <algorithm>

#include "engine/scene/Layers.h"

namespace gh {
namespace {

// Templates are downloaded too; no text may exhaust the memory or the stack.
constexpr size_t kMostObjects = 100'000;
constexpr int kDeepestTree = 100;
constexpr int kDeepestUse = 16;

int DepthOf(const GameObject& object) {
    return object.Parent() ? DepthOf(*object.Parent()) + 1 : 0;
}

size_t SizeOf(const GameObject& tree) {
    size_t size = 1;
    for (const GameObject* child : tree.Children()) size += SizeOf(*child);
    return size;
}

void SetLayer(GameObject& tree, int layer) {
    tree.layer = layer;
    for (GameObject* child : tree.Children()) SetLayer(*child, layer);
}

// One number scales all axes, two leave the depth alone.
Vector3 ReadScale(std::string_view text) {
    std::vector<float> n;
    ReadValue(text, n);
    if (n.empty() || n.size() > 3) throw FormatError("a scale has one, two or three numbers");
    return n.size() == 1 ? Vector3::One() * n[0] : Vector3{n[0], n[1], n.size() == 3 ? n[2] : 1};
}

const ComponentKind* KindNamedBy(const TemplateWord& word) {
    return word.key.empty() && !word.quoted ? ComponentKind::Named(word.value) : nullptr;
}

}  // namespace

TemplateReader::TemplateReader(std::string_view fileName, const Template::Resolver& resolve)
    : fileName_(fileName), resolve_(resolve) {}

std::vector<std::unique_ptr<GameObject>> TemplateReader::Read(std::string_view text) {
    const std::vector<TemplateLine> lines = SplitTemplate(text, fileName_);
    std::vector<std::unique_ptr<GameObject>> roots;
    try {
        GameObject holder("");
        for (const TemplateLine& line : lines) ReadLine(line, holder);
        if (holder.children_.empty()) throw FormatError("the template has no object");
        roots = std::move(holder.children_);
        for (const auto& root : roots) root->parent_ = nullptr;

        for (const auto& [field, word, component] : references_) {
            line_ = word->line;
            FieldList::Read(*field, word->value, *component);
        }
        for (const auto& root : roots) layout_.Apply(*root);
    } catch (const TemplateError&) {
        throw;  // Of a template that this one uses.
    } catch (const Error& error) {
        throw TemplateError(fileName_, line_, error.what());
    }
    return roots;
}

void TemplateReader::ReadLine(const TemplateLine& line, GameObject& parent) {
    line_ = line.number;
    const bool another = std::ranges::any_of(line.words, [](const TemplateWord& word) { return word.Is("another"); });
    for (const std::string& path : ExpandBraces(line.path)) {
        line_ = line.number;
        Count(1);
        GameObject& object = ObjectAt(path, parent, another);
        ReadWords(line.words, object);
        for (const TemplateLine& child : line.children) ReadLine(child, object);
    }
}

// Makes the objects along the path that are not there yet. A new object is on its parent's layer.
GameObject& TemplateReader::ObjectAt(std::string_view path, GameObject& parent, bool evenIfThere) {
    const size_t slash = path.find('/');
    const bool isLast = slash == std::string_view::npos;
    const std::string_view name = path.substr(0, slash);
    if (name.empty()) throw FormatError("an object needs a name");

    GameObject* object = nullptr;
    for (const auto& child : parent.children_) {
        if (child->name == name && !(isLast && evenIfThere)) object = child.get();
    }
    if (!object) {
        if (DepthOf(parent) >= kDeepestTree) throw FormatError("the tree is too deep");
        if (!isLast) Count(1);
        object = &parent.Adopt(std::unique_ptr<GameObject>(new GameObject(std::string(name))));
        object->layer = parent.layer;
    }
    return isLast ? *object : ObjectAt(path.substr(slash + 1), *object, evenIfThere);
}

// The object's own words may stand anywhere; all others belong to the component that was named last.
void TemplateReader::ReadWords(std::span<const TemplateWord> words, GameObject& object) {
    for (const TemplateWord& word : words) {
        line_ = word.line;
        if (word.key == "use") Use(word.value, object);
    }

    Component* component = nullptr;
    std::vector<TemplateWord> ownWords;
    const auto finishComponent = [&] {
        if (!ownWords.empty()) line_ = ownWords.front().line;
        if (component) component->ReadWords(std::exchange(ownWords, {}));
    };
    for (const TemplateWord& word : words) {
        if (const ComponentKind* kind = KindNamedBy(word)) {
            finishComponent();
            line_ = word.line;
            const auto found = std::ranges::find(object.components_, kind, &Component::kind_);
            component = found != object.components_.end() ? found->get() : &object.AddComponent(*kind);
            continue;
        }
        line_ = word.line;
        if (ReadObjectWord(word, object)) continue;
        if (!component) word.Refuse();
        if (!ReadFieldWord(word, *component)) ownWords.push_back(word);
    }
    finishComponent();
}

bool TemplateReader::ReadObjectWord(const TemplateWord& word, GameObject& object) {
    if (word.Is("off") || word.Is("on")) {
        object.activeSelf_ = word.Is("on");
    } else if (word.key == "at") {
        ReadValue(word.value, object.localPosition);
        layout_.NotePlaced(object);
    } else if (word.key == "z") {
        ReadValue(word.value, object.localPosition.z);
    } else if (word.key == "scale") {
        object.localScale = ReadScale(word.value);
    } else if (word.key == "turn") {
        Vector3 degrees;
        ReadValue(word.value, degrees);
        object.localRotation = Quaternion::Euler(degrees);
    } else if (word.key == "layer") {
        const int layer = NameToLayer(word.value);
        if (layer < 0) throw FormatError("there is no layer \"" + word.value + "\"");
        SetLayer(object, layer);
    } else if (word.key == "tag") {
        object.tag = word.value;
    } else {
        return word.key == "use" || word.Is("another") || layout_.ReadWord(word, object);
    }
    return true;
}

bool TemplateReader::ReadFieldWord(const TemplateWord& word, Component& component) {
    if (word.Is("stopped")) {
        component.enabled_ = false;
        return true;
    }
    const bool bare = word.key.empty();
    const FieldList::Field* field =
        word.IsText() ? nullptr : FieldList::Of(component).Named(bare ? word.value : word.key);
    if (!field || (bare && !field->isFlag)) return false;

    if (field->isReference) {
        references_.push_back({field, &word, &component});
    } else {
        FieldList::Read(*field, bare ? std::string_view("true") : word.value, component);
    }
    return true;
}

void TemplateReader::Use(std::string_view path, GameObject& object) {
    static int depth = 0;
    struct Nested {
        Nested() { ++depth; }
        ~Nested() { --depth; }
    } nested;
    if (depth > kDeepestUse) throw FormatError("the template \"" + std::string(path) + "\" uses itself");

    const auto used = resolve_ ? resolve_(path) : nullptr;
    if (!used) throw FormatError("there is no template \"" + std::string(path) + "\"");
    Count(SizeOf(used->Root()));
    const int layer = object.layer;
    TreeCopy::Into(used->Root(), object);
    if (object.layer == 0) SetLayer(object, layer);
    layout_.NoteUse(object);
}

void TemplateReader::Count(size_t objects) {
    objectCount_ += objects;
    if (objectCount_ > kMostObjects) throw FormatError("the template has too many objects");
}

}  // namespace gh
