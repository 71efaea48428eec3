#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

// Create every template of the game, let it live for a few frames, and play each of its clips to the end. A test calls
// this when the components that templates name are registered; it fails with whatever is logged as an error.
inline void ExpectEveryTemplateWorks()
{
	const auto frames = [](int count) {
		for(int i = 0; i < count; ++i) {
			Clock::Advance(1. / 60.);
			World::Step();
		}
	};
	Log::TakeErrors();
	for(const std::string &name : Template::Names()) {
		SCOPED_TRACE(name);
		const Ref<Object> made = Template::Instantiate(name);
		frames(3);
		const std::vector<Animator *> animators = made ? made->GetAllBelow<Animator>() : std::vector<Animator *>();
		for(const Ref<Animator> &animator : std::vector<Ref<Animator>>(animators.begin(), animators.end()))
			for(const std::string &clip : animator ? animator->ClipNames() : std::vector<std::string>())
				if(animator) {
					animator->Play(clip);
					// Fast, but through all calls.
					animator->speed = 60.f;
					frames(5);
				}
		World::Clear();
		EXPECT_THAT(Log::TakeErrors(), testing::IsEmpty());
	}
}
