#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Animator.h"
#include "ui/Button.h"

// One value on the dashboard, such as the player's coins, with a "Plus" button to get more.
class DashboardCell : public Component {
public:
	static void Describe(Description<DashboardCell> &d);

	enum class AnimationType { None, Increase, Decrease };

	void SetContent(const std::string &text, AnimationType animation);
	// A picture in place of the text.
	void SetContent(std::shared_ptr<const Sprite> picture);
	void SetLongBg(bool isLong);
	// As it is now and as it would be, in the cell's own units, icon and button included.
	float GetWidth(bool longBg) const;
	float currentWidth() const { return GetWidth(usesLongBg); }
	vec3 IconPlace() const { return icon->Owner().WorldPosition(); }

protected:
	void Created() override;

private:
	bool SetIcon(const std::string &sprite);
	// Called by the cell's animations at the moment when the new value may appear.
	void OnUpdateContentText();
	void Layout();

	std::string contentText;
	bool usesLongBg = false;
	Ref<SpriteRenderer> icon, iconGlow, bg, contentImage;
	Ref<Label> contentLabel;
	Ref<Button> button;
};
