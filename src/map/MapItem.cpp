#include "map/MapItem.h"

void MapItem::Describe(Description<MapItem> &d)
{
	d.Base<Button>();
	d.Field("tinted", &MapItem::tinted);
}

void MapItem::SetColor(Color color)
{
	light = color;
	for(const Ref<Renderer> &renderer : tinted)
		renderer->color = color;
}
