#pragma once

#include "board/ActingStar.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"

class MotherStar;

// A child of a mother star. It roams like any star, until she calls it home.
class MotherChildStar : public Star {
public:
	static void Describe(Description<MotherChildStar> &d);

	// Fly home after so many seconds.
	void GoBack(float delay);
	bool isGoingBack() const { return status == Status::GoingBack; }
	// Roam on, whatever she said.
	void Forget();

	Ref<MotherStar> mother;
	Ref<TrailRenderer> trail;
	// The motion blur behind it. Its face stays upright.
	Ref<SpriteRenderer> blur;

protected:
	void Update() override;

private:
	enum class Status { Normal, WaitingForGoingBack, GoingBack } status = Status::Normal;
	float goBackDelay = 0.f;
	float homeSpeed = 0.f;
};

// A star that sets up to three children free, one after another. Later she calls them home, and each one that arrives
// can be set free again. Lost children are lost for good.
class MotherStar : public ActingStar {
public:
	static void Describe(Description<MotherStar> &d);

	void Detach() override;
	// A child is home again.
	void TakeBack(MotherChildStar &child);

	// What is seen while she calls, and her eyes at other times.
	Ref<Object> rings, singingEyes, openEyes;

protected:
	void Created() override;
	void Act(float delta) override;
	void Destroyed() override;

private:
	enum class Status { Normal, WaitingForCall, Calling };

	void GiveBirth();
	void Call();
	void StopCalling();
	void ShowCall(bool isCalling);
	void ReleaseChildren();

	Status status = Status::Normal;
	float wait = 0.f; // until the next birth, or the call
	int freeSlots = 3;
	std::vector<Ref<MotherChildStar>> children;
};
