/*
 * Makes ShapeRegeneraionFx known to the component registry under that name.
 */
#include "shape/Components.h"

#include "shape/ShapeRegeneraionFx.h"

void RegisterShapeComponents()
{
	RegisterComponent<ShapeRegeneraionFx>("ShapeRegeneraionFx");
}
