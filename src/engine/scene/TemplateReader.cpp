#include "engine/scene/TemplateReader.h"

#include <algorithm>
#include <utility>

#include "engine/controls/SpriteText.h"
#include "engine/scene/Layers.h"
#include "engine/scene/TemplateStyles.h"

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

// While a template is read, its roots hang under one holder.
GameObject& RootOf(GameObject& object) {
    return DepthOf(object) > 1 ? RootOf(*object.Parent()) : object;
}

void GatherBelow(const GameObject& parent, std::unordered_set<const GameObject*>& objects) {
    for (const GameObject* child : parent.Children()) {
        objects.insert(child);
        GatherBelow(*child, objects);
    }
}

bool NamesGroup(std::string_view path) {
    return path.starts_with('@') || (path.starts_with('(') && path.ends_with(')') && path.find('/') == path.npos);
}

// Where no line above has braces, a star is just a part of the name.
std::string WithChoice(std::string path, std::string_view choice) {
    const size_t star = path.find('*');
    if (star == std::string::npos || choice.empty()) return path;
    return path.substr(0, star).append(choice) + WithChoice(path.substr(star + 1), choice);
}

// What the braces of a written path stand for in one of its paths. Without braces the choice of the line above holds.
std::string ChoiceIn(std::string_view path, std::string_view written, std::string_view outer) {
    const size_t before = written.find('{');
    if (before == std::string_view::npos) return std::string(outer);
    const size_t after = written.size() - written.rfind('}') - 1;
    return std::string(path.substr(before, path.size() - before - after));
}

bool LiesIn(const LayoutBox& box, const LayoutBox& holder) {
    return box.parent && (box.parent == &holder || LiesIn(*box.parent, holder));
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
    std::vector<TemplateLine> lines = SplitTemplate(text, fileName_);
    for (TemplateLine& line : lines) TemplateStyles::Expand(line, fileName_);
    std::vector<std::unique_ptr<GameObject>> roots;
    try {
        GameObject holder("");
        for (const TemplateLine& line : lines) ReadLine(line, {holder, nullptr});
        if (holder.children_.empty()) throw FormatError("the template has no object");
        roots = std::move(holder.children_);
        for (const auto& root : roots) root->parent_ = nullptr;

        for (const auto& [field, word, component] : references_) {
            line_ = word.line;
            FieldList::Read(*field, word.value, *component);
        }
        for (const auto& root : roots) {
            if (LayoutBox* box = layout_.BoxOf(*root)) DropVacantPlaces(*box);
        }
        layout_.Apply();
    } catch (const TemplateError&) {
        throw;  // Of a template that this one uses.
    } catch (const Error& error) {
        throw TemplateError(fileName_, line_, error.what());
    }
    return roots;
}

void TemplateReader::ReadLine(const TemplateLine& line, const Scope& scope) {
    line_ = line.number;
    if (scope.depth >= kDeepestTree) throw FormatError("the tree is too deep");
    const std::string written = WithChoice(line.path, scope.choice);
    for (const std::string& path : ExpandBraces(written)) {
        line_ = line.number;
        Count(1);
        LayoutBox& box = NamesGroup(path) ? ReadGroup(line, path, scope) : ReadObject(line, path, scope);
        const Scope inner{box.isGroup ? scope.object : *box.object, &box, ChoiceIn(path, written, scope.choice),
                          scope.depth + 1};
        for (const TemplateLine& child : line.children) ReadLine(child, inner);
        if (!box.isGroup) ReadCaption(line, inner);
    }
}

// An object lies in the box of the line above its first one, wherever its path leads.
LayoutBox& TemplateReader::ReadObject(const TemplateLine& line, std::string_view path, const Scope& scope) {
    const bool another = std::ranges::any_of(line.words, [](const TemplateWord& word) { return word.Is("another"); });
    const bool isFromRoot = scope.box && path.starts_with('/');
    GameObject& object = ObjectAt(path.substr(isFromRoot), isFromRoot ? RootOf(scope.object) : scope.object, another);
    if (LayoutBox* known = layout_.BoxOf(object)) {
        // Whoever goes on describing it does so from where it lies, or by a path. Here a second one is meant.
        const bool isByPath = path.find('/') != path.npos;
        if (!isByPath && scope.box && !LiesIn(*known, *scope.box))
            throw FormatError("\"" + object.name + "\" has been described already, in another place");
        ReadWords(line.words, *known);
        return *known;
    }
    LayoutBox& box = layout_.NewBox(&object);
    if (copies_.contains(&object)) {
        box.role = LayoutBox::Role::Placed;
        box.hasDepth = box.isCopy = true;
    }
    ReadWords(line.words, box);
    if (scope.box) Seat(box, line, *scope.box);
    return box;
}

// "(name)" is a new group. "@name" is a place of a frame: a style makes it, and a template goes on describing it.
LayoutBox& TemplateReader::ReadGroup(const TemplateLine& line, const std::string& name, const Scope& scope) {
    if (!scope.box) throw FormatError("a root is an object, not a group");
    const std::string place = name.starts_with('@') ? name.substr(1) : "";
    LayoutBox* box = line.isOfStyle ? scope.box->OwnPlace(place) : scope.box->NearestPlace(place);
    const bool isNew = !box;
    if (isNew && !place.empty() && !line.isOfStyle) throw FormatError("no frame above has the place " + name);
    if (isNew) {
        box = &layout_.NewBox(nullptr);
        box->isGroup = true;
        box->placeName = place;
    }
    // What a group shows stands on an object of its own, beside those of its lines.
    if (!box->object && std::ranges::any_of(line.words, KindNamedBy)) {
        layout_.Bind(*box, ObjectAt(name, scope.object, true));
    }
    ReadWords(line.words, *box);
    if (isNew) Seat(*box, line, *scope.box);
    return *box;
}

// The label that a control's words have made needs no line of its own.
void TemplateReader::ReadCaption(const TemplateLine& line, const Scope& control) {
    const GameObject* caption = control.object.FindOptional("Text");
    if (!caption || layout_.BoxOf(*caption) || copies_.contains(caption) || !caption->GetComponent<SpriteText>())
        return;
    TemplateLine implied{line.number, "Text"};
    if (line.hasStyle) implied.words.push_back({.value = ".caption", .line = line.number});
    TemplateStyles::Expand(implied, fileName_);
    ReadLine(implied, control);
}

// What a frame arranges goes into its body, unless it asks for another place.
void TemplateReader::Seat(LayoutBox& box, const TemplateLine& line, LayoutBox& holder) {
    const bool isArranged = box.role == LayoutBox::Role::Flow;
    LayoutBox* place = isArranged ? holder.NearestPlace(box.wantedPlace) : nullptr;
    if (!place && isArranged && !line.isOfStyle && holder.placeName.empty()) place = holder.OwnPlace("body");
    (place ? *place : holder).Adopt(box);
}

// A place that no line has filled takes no room and shows nothing.
void TemplateReader::DropVacantPlaces(LayoutBox& box) {
    std::erase_if(box.children, [](LayoutBox* child) {
        DropVacantPlaces(*child);
        if (child->placeName.empty() || !child->children.empty()) return false;
        if (GameObject* look = std::exchange(child->object, nullptr)) {
            std::erase_if(look->parent_->children_, [&](const auto& sibling) { return sibling.get() == look; });
        }
        return true;
    });
}

// Makes the objects along the path that are not there yet. A new object is on its parent's layer.
GameObject& TemplateReader::ObjectAt(std::string_view path, GameObject& parent, bool evenIfThere) {
    const size_t slash = path.find('/');
    const bool isLast = slash == std::string_view::npos;
    const std::string_view name = path.substr(0, slash);
    if (name.empty()) throw FormatError("an object needs a name");

    GameObject* object = nullptr;
    if (name == "..") {
        if (DepthOf(parent) < 2) throw FormatError("the path leads out of the root");
        object = parent.parent_;
    }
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
void TemplateReader::ReadWords(std::span<const TemplateWord> words, LayoutBox& box) {
    for (const TemplateWord& word : words) {
        line_ = word.line;
        if (!box.object && !box.ReadWord(word)) word.Refuse();
        if (word.key == "use") Use(word.value, box);
        fitsDisplay_ |= word.key == "display";
    }
    if (!box.object) return;

    GameObject& object = *box.object;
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
        if (ReadObjectWord(word, box)) continue;
        if (!component) word.Refuse();
        if (!ReadFieldWord(word, *component)) ownWords.push_back(word);
    }
    finishComponent();
}

bool TemplateReader::ReadObjectWord(const TemplateWord& word, LayoutBox& box) {
    GameObject& object = *box.object;
    if (word.Is("off") || word.Is("on")) {
        object.activeSelf_ = word.Is("on");
    } else if (word.key == "at") {
        const float depth = object.localPosition.z;
        ReadValue(word.value, object.localPosition);
        const bool namesDepth = ListEntries(word.value).size() == 3;
        if (!namesDepth) object.localPosition.z = depth;
        box.role = LayoutBox::Role::Placed;
        box.hasDepth |= namesDepth;
    } else if (word.key == "z") {
        ReadValue(word.value, object.localPosition.z);
        box.hasDepth = true;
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
        return word.key == "use" || word.Is("another") || box.ReadWord(word);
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
        references_.push_back({field, word, &component});
    } else {
        FieldList::Read(*field, bare ? std::string_view("true") : word.value, component);
    }
    return true;
}

void TemplateReader::Use(std::string_view path, LayoutBox& box) {
    static int depth = 0;
    struct Nested {
        Nested() { ++depth; }
        ~Nested() { --depth; }
    } nested;
    if (depth > kDeepestUse) throw FormatError("the template \"" + std::string(path) + "\" uses itself");

    const auto used = resolve_ ? resolve_(path) : nullptr;
    if (!used) throw FormatError("there is no template \"" + std::string(path) + "\"");
    fitsDisplay_ |= used->FitsDisplay();
    Count(SizeOf(used->Root()));
    GameObject& object = *box.object;
    const int layer = object.layer;
    TreeCopy::Into(used->Root(), object);
    if (object.layer == 0) SetLayer(object, layer);
    GatherBelow(object, copies_);
    box.isCopy = true;
    box.hasDepth |= object.localPosition.z != 0;
}

void TemplateReader::Count(size_t objects) {
    objectCount_ += objects;
    if (objectCount_ > kMostObjects) throw FormatError("the template has too many objects");
}

}  // namespace gh
