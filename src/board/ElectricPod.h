#pragma once

#include "board/Machine.h"
#include "board/OnOffCycle.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "level/LevelElectricPodData.h"

// One end of an electric beam. The beam leads to another pod and comes and goes in a rhythm; a slash through it hurts.
class ElectricPod : public Machine {
public:
	static void Describe(Description<ElectricPod> &d);

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelElectricPodData &data);

	bool isElectricityOn() const { return cycle.isOn; }

	SlashHit TestSlash(const Slash &slash) const override;
	void Detach() override;

	// From here to the partner; two lines that flicker in turn.
	Ref<LineRenderer> beam, glow;
	// While any beam touches the pod.
	Ref<ParticleEmitter> sparks;
	Ref<Object> light;

protected:
	void UpdateLogic(float delta) override;
	void LateUpdate() override;
	void Destroyed() override;

private:
	bool Connect();
	// The beam came or went.
	void SetLive(bool live);
	// A beam that touches this pod came or went.
	void Spark(bool live);
	// The pod flickers before a beam comes.
	void Flicker(bool isLit);
	void EndBeam();

	int id = -1;
	int partnerId = -1;
	Ref<ElectricPod> partner;
	OnOffCycle cycle;
	bool isLive = false;
	int liveBeams = 0;
};
