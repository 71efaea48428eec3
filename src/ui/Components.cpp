#include "ui/Components.h"

#include "core/Localization.h"
#include "engine/scene/Template.h"
#include "ui/Checkbox.h"
#include "ui/CircleButton.h"
#include "ui/FlexableLabel.h"
#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"
#include "ui/TabButton.h"
#include "ui/TextBadge.h"

void RegisterUiComponents()
{
	Label::translate = &Localization::Translate;

	RegisterComponent<Button>("Button");
	RegisterComponent<Checkbox>("Checkbox");
	RegisterComponent<CircleButton>("CircleButton");
	RegisterComponent<FlexableLabel>("FlexableLabel");
	RegisterComponent<NumberBadge>("NumberBadge");
	RegisterComponent<PurchaseButton>("PurchaseButton");
	RegisterComponent<StandardButton>("StandardButton");
	RegisterComponent<TabButton>("TabButton");
	RegisterComponent<TextBadge>("TextBadge");

	Template::RegisterElement("button", "StandardButton");
	Template::RegisterElement("priceButton", "PurchaseButton");
	Template::RegisterElement("circleButton", "CircleButton");
	Template::RegisterElement("tabButton", "TabButton");
}
