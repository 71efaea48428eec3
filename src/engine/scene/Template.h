#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"

// Templates describe scenes, popups, HUD pieces, stars and effects as data: resources/templates/**/*.xml, each with
// one <template name="..."> or several in a <templates>. They are parsed once and copied on use. See
// resources/templates/README.md for the format.
namespace Template {

// A copy of the template under parent (none: the scene's root). All its objects exist before the first of their hooks
// runs; the hooks have run when this returns. A name that nobody has is an error in the log and gives none. A fault in
// the template is an error that names the file and line; the faulty part alone is left out.
Object *Instantiate(std::string_view name, Object *parent = nullptr);
bool Exists(std::string_view name);
// Those that have been copied since the last call, for whoever checks what appears.
std::set<std::string> TakeCopied();
// Of those that can stand alone.
std::vector<std::string> Names();
// All that is written in the template's attributes but names, item by item, and in those of the templates that it uses:
// pictures, sounds and the like are among it.
std::set<std::string> Texts(std::string_view name);

// Teach templates a new kind of element, which adds the component of that registered name and fills its fields.
void RegisterElement(std::string element, std::string component);

// Read the templates of another folder from now on, in place of those of the resources. For tests.
void SetFolder(const std::filesystem::path &folder);

}
