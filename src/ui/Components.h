#pragma once

// Make buttons, labels, badges and popups known to templates: as components, and as the elements button, priceButton,
// circleButton, checkbox, tabButton and badge.
void RegisterUiComponents();
