/*
 * Moves a trail, a finger shield and optional flames along with a slash. Draw and Stop switch
 * trail and shield together, and both they and SetSlashType end in ShowFlames, so that the flames
 * follow the drawing state as well as the slash type.
 */
#include "play/SlashTrail.h"

#include "engine/scene/Object.h"

namespace {

Color ColorOf(SlashType type)
{
	switch(type) {
	case SlashType::PowerSlash:
		return Color(1.f, 0.f, 0.f, 1.f);
	case SlashType::BossMid:
		return Color(1.f, .92f, .016f, 1.f);
	case SlashType::BossHi:
		return Color(0.f, 1.f, 0.f, 1.f);
	default:
		return Color(1.f);
	}
}

}

void SlashTrail::Describe(Description<SlashTrail> &d)
{
	d.Field("trail", &SlashTrail::trail);
	d.Field("powerSlashParticle", &SlashTrail::powerSlashParticle);
	d.Field("fingerShield", &SlashTrail::fingerShield);
}

void SlashTrail::Draw(vec3 position)
{
	Owner().SetWorldPosition(position);
	// The old points must go first, or the new trail would run on from where the last one ended.
	if(!isDrawing)
		trail->Clear();
	isDrawing = trail->followsObject = true;
	fingerShield->Show();
	ShowFlames();
}

void SlashTrail::Stop()
{
	isDrawing = trail->followsObject = false;
	fingerShield->Hide();
	ShowFlames();
}

void SlashTrail::SetSlashType(SlashType type)
{
	slashType = type;
	trail->startColor = ColorOf(type);
	trail->endColor = Color(vec3(trail->startColor), 0.f);
	ShowFlames();
}

void SlashTrail::ShowFlames()
{
	if(powerSlashParticle)
		powerSlashParticle->SetVisible(isDrawing && slashType == SlashType::PowerSlash);
}
