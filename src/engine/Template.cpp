/*
 * Reads XML templates into flat lists of nodes and makes object trees from them. TemplateReader
 * walks the elements depth first, so a node's whole branch is the range from its own index to its
 * `end`. Plain values become presets at once; references to other objects wait until every node is
 * known and then become links. Template::Make replays a range of nodes: objects, components and
 * presets first, then the links, and only at the end does the tree join its parent, which may
 * start the callbacks. Tags and looks from style.xml supply values that templates can override.
 */
#include "engine/Template.h"

#include <pugixml.hpp>

#include <map>
#include <set>

#include "engine/Assets.h"
#include "engine/base/Log.h"
#include "engine/ui/Rect.h"

namespace lamp {

namespace {

using Attributes = std::vector<std::pair<std::string, std::string>>;  // later ones win

// A new value takes the place of the old one, so names stay in the order of their first mention.
// Fill applies them in that order.
void Put(Attributes& all, const std::string& name, const std::string& value) {
    for (auto& [known, old] : all)
        if (known == name) {
            old = value;
            return;
        }
    all.emplace_back(name, value);
}

// What style.xml says of tags and looks.
class StyleSheet {
 public:
    static const StyleSheet& Get() {
        // Read on first use and kept for the rest of the run, so later changes to style.xml are
        // not seen.
        static const StyleSheet sheet(assets.Folder() / "style.xml");
        return sheet;
    }
    const Attributes* Tag(const std::string& name) const { return Find(tags, name); }
    const Attributes* Look(const std::string& name) const { return Find(looks, name); }

 private:
    using Entries = std::map<std::string, Attributes>;

    explicit StyleSheet(const std::filesystem::path& file) {
        pugi::xml_document document;
        if (const auto result = document.load_file(file.c_str()); !result)
            log.Error(file.string() + ": " + result.description());
        for (const pugi::xml_node entry : document.document_element()) {
            Entries& entries = std::string_view(entry.name()) == "tag" ? tags : looks;
            // Entries with the same name share one list: their attributes add up, and the later
            // value wins.
            Attributes& attributes = entries[entry.attribute("name").value()];
            for (const pugi::xml_attribute a : entry.attributes())
                if (std::string_view(a.name()) != "name") Put(attributes, a.name(), a.value());
        }
    }
    static const Attributes* Find(const Entries& entries, const std::string& name) {
        const auto found = entries.find(name);
        return found == entries.end() ? nullptr : &found->second;
    }
    Entries tags, looks;
};

}  // namespace

// Reads one file, once. Nodes, ids and pending references are addressed by index, because the
// vectors grow while elements are being read and pointers into them would not last.
class TemplateReader {
 public:
    explicit TemplateReader(const std::filesystem::path& file)
        : file(file), made(std::make_shared<Template>()) {}

    std::shared_ptr<const Template> Read() {
        pugi::xml_node root = Open(file);
        if (!root) return nullptr;
        Add({root}, -1);
        // Replaces the name that Fill gave, so Card.xml yields "Card". It has to happen before
        // BindWritten, which finds its targets by name.
        made->nodes[0].name = file.stem().string();
        // Make applies links in the order they are added here. For a field that holds a single
        // reference, one written in the template is therefore set after one found through an id,
        // and wins.
        BindIds();
        BindWritten();
        FindUnbound();
        return made;
    }

 private:
    struct Pending {  // name="#id", until every node is known
        int node, component;
        const Field* field;
        std::string value;
    };
    // Half-open ranges into `nodes` and `pending`; they cover all descendants, not just the direct
    // children.
    struct Children {  // the nodes that the children of one element became
        int parent;
        size_t begin, end, pendingBegin, pendingEnd;
    };

    pugi::xml_node Open(const std::filesystem::path& from) {
        // Documents are kept as long as the reader, since an xml_node is only a handle into its
        // document. A file used many times is also parsed, and its errors logged, just once.
        auto& document = documents[from];
        if (document) return document->document_element();
        document = std::make_unique<pugi::xml_document>();
        if (const auto result = document->load_file(from.c_str()); !result)
            log.Error(from.string() + ": " + result.description() + " at byte " +
                      ToText(static_cast<long>(result.offset)));
        return document->document_element();
    }

    void Problem(const std::string& what) { log.Error(file.filename().string() + ": " + what); }

    // `layers` are the element and, before it, the class's own template and what that is like; their children
    // come first.
    void Add(std::vector<pugi::xml_node> layers, int parent) {
        const std::string tag = layers.back().name();
        const int at = static_cast<int>(made->nodes.size());
        made->nodes.emplace_back().parent = parent;
        // Kept in step with `nodes`: `ids` gets an entry for every node, `originals` only for
        // those read from an element.
        originals.push_back(at);
        ids.emplace_back();

        const Attributes* known = StyleSheet::Get().Tag(tag);
        // A tag of the style sheet goes before a class of the same name.
        ClassInfo* ownClass = known ? nullptr : ClassInfo::Find(tag);
        if (!known && !ownClass) Problem("no such tag or class: " + tag);
        const size_t openBefore = opened.size();
        // The file being read is left out, as the template of a class may have that class as its
        // own root element.
        if (ownClass)
            if (const auto own = assets.FileOfClass(tag); !own.empty() && own != file) AddLayer(layers, own);
        // AddLayer inserts at the front, so each round looks at the layer just added. A plain tag
        // like A, where A is like B, ends with the layers B, A, element.
        while (const pugi::xml_attribute like = layers.front().attribute("like"))
            if (!AddLayer(layers, assets.FileOfClass(like.value()))) break;

        // Goes from the general to the particular: the tag's defaults, then for each layer its
        // looks, its own attributes and its text. Put lets the later value win, so the element
        // itself has the last word.
        Attributes attributes = known ? *known : Attributes();
        for (const pugi::xml_node layer : layers) {
            AddLooks(attributes, layer.attribute("style").value());
            // What fills its parent has no usual size of its own.
            if (std::string_view(layer.attribute("anchor").value()) == "fill" && !layer.attribute("size"))
                std::erase_if(attributes, [](const auto& a) { return a.first == "size"; });
            for (const pugi::xml_attribute a : layer.attributes()) Put(attributes, a.name(), a.value());
            if (const std::string text = Trimmed(layer.text().get()); !text.empty())
                Put(attributes, "text", text);
        }
        // Comes before the children, because IsInInterface looks at the classes of their parent.
        Fill(at, tag, ownClass, attributes);
        for (const pugi::xml_node layer : layers) AddChildren(layer, at);
        // Forgets the files opened for this element, so that its siblings may use the same
        // templates again.
        opened.resize(openBefore);
        // Only now are all descendants in the list, which makes [at, end) the whole branch.
        made->nodes[at].end = static_cast<int>(made->nodes.size());
    }

    // Cards and pieces stand many times in a screen: what each holds is read once, then copied.
    void AddChildren(pugi::xml_node layer, int parent) {
        if (!layer.first_child()) return;
        // The same element can give different nodes: under a parent with a Rect its children get a
        // Rect too. Both cases are therefore kept apart.
        const auto key = std::pair(layer.internal_object(), IsInInterface(parent));
        if (const auto known = read.find(key); known != read.end())
            return CopyChildren(known->second, parent);
        Children children{parent, made->nodes.size(), 0, pending.size(), 0};
        for (const pugi::xml_node child : layer.children())
            if (child.type() == pugi::node_element) Add({child}, parent);
        children.end = made->nodes.size();
        children.pendingEnd = pending.size();
        // Recorded only when complete, since CopyChildren needs the final ends of both ranges.
        read.emplace(key, children);
    }

    void CopyChildren(const Children& from, int parent) {
        // Moves every index by the same distance. If nodes 3 to 5 were read under parent 2 and the
        // list now holds 10, the shift is 7: node 3 with the end 5 becomes node 10 with the end
        // 12. Its parent becomes the new one, while a parent of 3 becomes 10.
        const int shift = static_cast<int>(made->nodes.size() - from.begin);
        for (size_t i = from.begin; i < from.end; ++i) {
            Template::Node node = made->nodes[i];
            node.parent = node.parent == from.parent ? parent : node.parent + shift;
            node.end += shift;
            made->nodes.push_back(std::move(node));
            ids.push_back(std::vector(ids[i]));
        }
        // References still waiting are copied as well, so each copy later looks for its targets
        // from its own place.
        for (size_t i = from.pendingBegin; i < from.pendingEnd; ++i) {
            Pending copy = pending[i];
            copy.node += shift;
            pending.push_back(std::move(copy));
        }
    }

    // Looks are applied from left to right, so a later one overrides an earlier one. An unknown
    // look is logged and the others still count.
    void AddLooks(Attributes& attributes, const std::string& names) {
        for (const std::string& look : Split(names, " ")) {
            if (look.empty()) continue;
            if (const Attributes* added = StyleSheet::Get().Look(look))
                for (const auto& [name, value] : *added) Put(attributes, name, value);
            else
                Problem("no such look: " + look);
        }
    }

    // A template that stands in itself would never end.
    bool AddLayer(std::vector<pugi::xml_node>& layers, const std::filesystem::path& from) {
        // Returning false also ends the loop over `like` in Add.
        if (std::find(opened.begin(), opened.end(), from) != opened.end()) return false;
        opened.push_back(from);
        const pugi::xml_node root = Open(from);
        if (root) layers.insert(layers.begin(), root);
        return static_cast<bool>(root);
    }

    bool IsInInterface(int node) const {
        if (node < 0) return false;
        const auto& classes = made->nodes[node].classes;
        // Looking at the first class is enough for nodes that got their Rect from their place or
        // attributes, as Fill adds it before the others.
        return !classes.empty() && classes[0] == &ClassOf<Rect>();
    }

    // The order of the classes matters: Make adds components in the same order, so an index into
    // `classes` is also the index of the component that presets and links use. Rect comes first,
    // then the listed classes, then the element's own class, each once.
    void Fill(int at, const std::string& tag, const ClassInfo* ownClass, const Attributes& attributes) {
        Template::Node& node = made->nodes[at];
        node.name = tag;
        const ClassInfo& rectClass = ClassOf<Rect>();
        const auto add = [&](const ClassInfo* info) {
            if (std::find(node.classes.begin(), node.classes.end(), info) == node.classes.end())
                node.classes.push_back(info);
        };
        const auto placesRect = [&](const auto& a) { return rectClass.FindField(a.first) != nullptr; };
        // A Rect is needed below a parent that has one, and also where an attribute names one of
        // its fields.
        if (IsInInterface(node.parent) || std::any_of(attributes.begin(), attributes.end(), placesRect))
            add(&rectClass);
        for (const auto& [name, value] : attributes) {
            if (name != "classes" && name != "with") continue;
            for (const std::string& each : Split(value, " ")) {
                if (each.empty()) continue;
                const ClassInfo* info = ClassInfo::Find(each);
                if (info && info->make)
                    add(info);
                else
                    Problem("no such class: " + each);
            }
        }
        if (ownClass) add(ownClass);
        // Waits until all classes are known, because Preset searches them for the field.
        for (const auto& [name, value] : attributes) Preset(at, name, value);
    }

    void Preset(int at, const std::string& name, const std::string& value) {
        Template::Node& node = made->nodes[at];
        if (name == "classes" || name == "with" || name == "style" || name == "like") return;
        if (name == "id") ids[at] = Split(value, " ");
        if (name == "id" || name == "name") {
            // Only the first id names the node, without its mark: "title? header" gives "title".
            node.name = value.substr(0, value.find_first_of(" ?"));
            return;
        }
        if (name == "hidden") {
            node.isActive = value != "true";
            return;
        }
        std::vector<float> numbers;
        if (name == "position" || name == "rotation" || name == "scale") {
            if (!ParseFloats(value, numbers) || numbers.empty())
                return Problem("no numbers: " + name + "=" + value);
            if (name == "rotation") {
                node.rotation = numbers.size() == 3 ? Vector3(numbers[0], numbers[1], numbers[2])
                                                    : Vector3(0, 0, numbers[0]);
            } else {
                Vector3& to = name == "scale" ? node.scale : node.position;
                // A single number counts for x and y, and a missing third one leaves z alone:
                // scale="2" gives 2, 2 and the z from before.
                to = {numbers[0], numbers.size() > 1 ? numbers[1] : numbers[0],
                      numbers.size() > 2 ? numbers[2] : to.z};
            }
            return;
        }
        const size_t dot = name.find('.');
        // "Label.color" looks for `color` only in the class Label. Without a dot, the first class
        // in order that has the field takes the value.
        const std::string owner = dot == std::string::npos ? "" : name.substr(0, dot);
        const std::string fieldName = dot == std::string::npos ? name : name.substr(dot + 1);
        for (size_t i = 0; i < node.classes.size(); ++i) {
            if (!owner.empty() && node.classes[i]->name != owner) continue;
            const Field* field = node.classes[i]->FindField(fieldName);
            if (!field) continue;
            const int component = static_cast<int>(i);
            // A field that cannot be parsed from text refers to objects, and its target may not
            // have been read yet.
            if (!field->parse)
                pending.push_back({at, component, field, value});
            else if (Field::Setter setter = field->parse(value))
                node.presets.emplace_back(component, std::move(setter));
            else
                Problem("not a value for this field: " + name + "=" + value);
            return;
        }
        Problem(node.name + " has no field " + name);
    }

    // The nearest class around it that has a field of that name.
    void BindIds() {
        for (int at = 0; at < static_cast<int>(ids.size()); ++at) {
            for (const std::string& id : ids[at]) {
                // A question mark makes the id an offer: finding no field for it is then no
                // problem.
                const bool isOffer = id.ends_with('?');
                if (!BindId(at, isOffer ? id.substr(0, id.size() - 1) : id) && !isOffer)
                    Problem("no field for the id " + id);
            }
        }
    }
    bool BindId(int at, const std::string& id) {
        // Starts at the parent, so a node is never bound to a field of its own classes through its
        // id. The search ends at the first match, which gives at most one link for each id.
        for (int owner = made->nodes[at].parent; owner >= 0; owner = made->nodes[owner].parent) {
            const auto& classes = made->nodes[owner].classes;
            for (size_t i = 0; i < classes.size(); ++i)
                if (const Field* field = classes[i]->FindField(id); field && field->bind) {
                    made->links.push_back({owner, static_cast<int>(i), field, at});
                    return true;
                }
        }
        return false;
    }

    void BindWritten() {
        for (const Pending& each : pending) {
            // Several ids may be written, with or without "#". A list gains an entry for each
            // target that has the wanted component; a single reference keeps the last.
            for (const std::string& id : Split(each.value, " ")) {
                const int target = NearestWithId(each.node, id.substr(id.starts_with("#") ? 1 : 0));
                if (target < 0)
                    Problem("no object with the id " + id);
                else
                    made->links.push_back({each.node, each.component, each.field, target});
            }
        }
    }
    // Searches the node's own branch, then the branch of its parent, and so on outwards, so the
    // closest surroundings win over an equal name farther away. It compares node names, so a
    // `name` or a bare tag name matches as well as an id. Returns -1 when nothing matches.
    int NearestWithId(int from, const std::string& id) const {
        for (int above = from; above >= 0; above = made->nodes[above].parent)
            for (int at = above; at < made->nodes[above].end; ++at)
                if (made->nodes[at].name == id) return at;
        return -1;
    }
    void FindUnbound() {
        std::set<std::tuple<int, int, const Field*>> bound;
        for (const auto& link : made->links) bound.emplace(link.owner, link.component, link.field);
        // Copies are passed over, as they would repeat the problem of the element they came from.
        // The check only logs; the template is used all the same.
        for (const int at : originals)
            for (size_t i = 0; i < made->nodes[at].classes.size(); ++i)
                for (const Field* field : made->nodes[at].classes[i]->AllFields()) {
                    if (!field->bind || field->isOptional) continue;
                    if (!bound.contains({at, static_cast<int>(i), field}))
                        Problem(made->nodes[at].classes[i]->name + "." + field->name + " is not set");
                }
    }

    std::filesystem::path file;
    std::shared_ptr<Template> made;
    std::map<std::filesystem::path, std::unique_ptr<pugi::xml_document>> documents;
    std::map<std::pair<pugi::xml_node_struct*, bool>, Children> read;
    std::vector<std::filesystem::path> opened;  // class templates around the element that is read
    std::vector<int> originals;                 // the nodes that are no copies of others
    std::vector<std::vector<std::string>> ids;  // by node
    std::vector<Pending> pending;
};

// Gives null when the file has no root element; other problems are logged and the template is
// still returned.
std::shared_ptr<const Template> Template::Load(const std::filesystem::path& file) {
    return TemplateReader(file).Read();
}

// Finds the living object that was made from a node. It goes down only through objects of the same
// template, because node numbers mean nothing in another one. Null when the object no longer
// stands in this branch.
const SceneObject* Template::FindNode(const SceneObject& below, int node) {
    if (below.madeFromNode == node) return &below;
    for (const auto& child : below.children)
        if (child->madeFrom == below.madeFrom)
            if (const SceneObject* found = FindNode(*child, node)) return found;
    return nullptr;
}

// Node n stands at objects[n - first], so a copy that starts at node 4 has node 6 at index 2. The
// range holds a whole branch with parents before children, so `above` exists by the time a child
// needs it.
Ref<SceneObject> Template::Make(int first, SceneObject& parent, const SceneObject* original) const {
    const int end = nodes[first].end;
    std::vector<SceneObject*> objects;
    objects.reserve(end - first);
    std::unique_ptr<SceneObject> top;
    for (int at = first; at < end; ++at) {
        const Node& node = nodes[at];
        auto made = std::make_unique<SceneObject>();
        SceneObject& object = *made;
        object.name = node.name;
        object.isActive = node.isActive;
        object.localPosition = node.position;
        object.rotation = node.rotation;
        object.localScale = node.scale;
        // Every object shares ownership of the template, which keeps the nodes there for later
        // copies.
        object.madeFrom = shared_from_this();
        object.madeFromNode = at;
        objects.push_back(&object);
        if (at == first) {
            top = std::move(made);
        } else {
            SceneObject& above = *objects[node.parent - first];
            object.parent = &above;
            // Attached directly rather than through Adopt, so nothing is shown and no callback
            // runs while the tree is half made.
            above.children.push_back(std::move(made));
        }
        for (const ClassInfo* info : node.classes) object.AddQuietly(*info);
        for (const auto& [component, set] : node.presets) set(*object.components[component]);
    }
    const auto isInside = [&](int node) { return node >= first && node < end; };
    // Runs after all objects exist, since a link may lead forward to a node later in the list.
    for (const Link& link : links) {
        if (!isInside(link.owner)) continue;
        Component& owner = *objects[link.owner - first]->components[link.component];
        if (isInside(link.target)) {
            link.field->bind(owner, *objects[link.target - first]);
        } else if (const SceneObject* from = original ? FindNode(*original, link.owner) : nullptr) {
            link.field->copy(*from->components[link.component], owner);
        }
    }
    const Ref<SceneObject> made(top.get());
    // Comes last, so that Created and Enabled find presets and references in place.
    parent.Adopt(std::move(top));
    return made;
}

}  // namespace lamp
