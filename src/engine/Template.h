#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// A file of assets/templates/ read once: a tree of objects with their components, preset fields and the
// references between them, laid out as one list so that copies are quickly made.
//
//     <CUIConfirmPopup anchor="fill">                      a class; one with a template of its own brings it
//     along
//       <button id="touchPanel" anchor="fill" picture="Dim"/>
//       <text id="titleText" style="title" with="UILocalizeText" localizeKey="Name_Alert"/>
//     </CUIConfirmPopup>
//
// A lower-case tag names the components that style.xml lists for it. `id` binds the object, or the component
// of the right kind on it, to the field of that name in the nearest class around it; a field that holds a
// list takes several; id="closeButton?" is an offer that nobody has to take. Any other attribute presets a
// field: name="..." or Class.name="..."; "#id" refers to another object. `with` adds components, `style` adds
// the attributes of looks, hidden="true" starts it switched off, like="UIInGameIconCard" begins with all that
// the template of that class holds.
class Template : public std::enable_shared_from_this<Template> {
 public:
    // What is wrong in the file is logged as an error, and the rest is used.
    static std::shared_ptr<const Template> Load(const std::filesystem::path& file);

    // A copy of one node with all below it. References to objects outside it are taken from the original.
    Ref<SceneObject> Make(int node, SceneObject& parent, const SceneObject* original = nullptr) const;

 private:
    friend class TemplateReader;
    struct Node {
        std::string name;
        int end = 0;  // the first node that is not below this one
        int parent = -1;
        bool isActive = true;
        Vector3 position, rotation, scale{1, 1, 1};
        std::vector<const ClassInfo*> classes;
        std::vector<std::pair<int, Field::Setter>> presets;  // by place in classes
    };
    struct Link {  // a field that refers to another node
        int owner, component;
        const Field* field;
        int target;
    };

    static const SceneObject* FindNode(const SceneObject& below, int node);

    std::vector<Node> nodes;
    std::vector<Link> links;
};

}  // namespace lamp
