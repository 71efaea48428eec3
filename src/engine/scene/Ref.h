#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>

#include "engine/base/Event.h"

// The base of everything that can be referred to by a Ref: objects and components.
class Mortal {
public:
	Mortal() : life(std::make_shared<Mortal *>(this)) {}
	Mortal(const Mortal &) = delete;
	Mortal &operator=(const Mortal &) = delete;

	// Expires as soon as this is destroyed, before its memory goes at the end of the frame.
	LifeToken Life() const { return life; }
	bool IsGone() const { return !life; }

protected:
	virtual ~Mortal() = default;

private:
	template<class T>
	friend class Ref;
	friend class Lifecycle;
	std::shared_ptr<Mortal *> life;
};

// A reference to an object or component that may end at any time: from then on it reads as none. Use it for
// everything that is stored; a plain pointer or reference serves only until the call that got it returns. T may also be
// an interface that components have.
template<class T>
class Ref {
public:
	Ref() = default;
	Ref(std::nullptr_t) {}
	Ref(T *target) : target(target), life(target ? MortalOf(target)->life : nullptr) {}
	Ref(T &target) : Ref(&target) {}

	T *Get() const { return life.expired() ? nullptr : target; }
	// Whoever uses what is none throws std::logic_error.
	T *operator->() const { return &**this; }
	T &operator*() const
	{
		if(T *present = Get())
			return *present;
		throw std::logic_error("what it refers to is missing");
	}
	explicit operator bool() const { return !life.expired(); }
	friend bool operator==(const Ref &a, const Ref &b) { return a.Get() == b.Get(); }

private:
	static Mortal *MortalOf(T *target)
	{
		if constexpr(std::is_base_of_v<Mortal, T>)
			return target;
		else
			return dynamic_cast<Mortal *>(target);
	}

	T *target = nullptr;
	std::weak_ptr<Mortal *> life;
};

template<class T>
constexpr bool IS_REF = false;
template<class T>
constexpr bool IS_REF<Ref<T>> = true;
