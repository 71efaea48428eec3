#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Object.h"

namespace pugi {
class xml_node;
}

// Templates describe scenes, popups, HUD pieces, stars and effects as data: resources/templates/**/*.xml, each with
// one <template name="..."> or several in a <templates>. They are parsed once and copied on use. See
// resources/templates/README.md for the format.
namespace Template {

// A copy of the template under parent (none: the scene's root). All its objects exist before the first of their hooks
// runs; the hooks have run when this returns. A name that nobody has, or a fault in the file, is an error in the
// log that names the file and line, and gives none.
Object *Instantiate(std::string_view name, Object *parent = nullptr);
bool Exists(std::string_view name);
std::vector<std::string> Names();

// Teach templates a new kind of element: it gets the new object and the XML node with the element's attributes.
// Attributes that place the object (x, y, z, angle, scale, id, active, layer) are handled already.
using Builder = std::function<void(Object &object, const pugi::xml_node &node)>;
void RegisterElement(std::string element, Builder builder);

}
