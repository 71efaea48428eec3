/*
 * Measures stereo sound: its peak, its loudness and its distance from zero. For the loudness, each
 * channel runs through a treble shelf and then a bass cut, and the loudest stretch is found from a
 * running sum of squares.
 */
#include "Recording.h"

#include <algorithm>
#include <cmath>

using namespace std;

namespace {

// A second-order filter; each channel has its own memory.
struct Filter {
	// All five are already divided by a0, which is why it does not appear here.
	double b0, b1, b2, a1, a2;
	double x1 = 0., x2 = 0., y1 = 0., y2 = 0.;

	double operator()(double x)
	{
		double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
		x2 = x1;
		x1 = x;
		y2 = y1;
		y1 = y;
		return y;
	}
};

// The two halves of the K weighting of ITU-R BS.1770, worked out for our sample rate.
Filter TrebleShelf()
{
	const double k = tan(M_PI * 1681.974 / Recording::RATE);
	const double q = .7071752, high = pow(10., 3.99984 / 20.), middle = pow(high, .4996668);
	const double a0 = 1. + k / q + k * k;
	return {(high + middle * k / q + k * k) / a0, 2. * (k * k - high) / a0, (high - middle * k / q + k * k) / a0,
		2. * (k * k - 1.) / a0, (1. - k / q + k * k) / a0};
}

Filter BassCut()
{
	const double k = tan(M_PI * 38.13547 / Recording::RATE);
	const double q = .5003270;
	const double a0 = 1. + k / q + k * k;
	// The first three add up to zero, so a constant input dies away to nothing.
	return {1., -2., 1., 2. * (k * k - 1.) / a0, (1. - k / q + k * k) / a0};
}

}

float FromDecibels(float decibels)
{
	return pow(10.f, decibels / 20.f);
}

float ToDecibels(float factor)
{
	// The floor keeps silence finite, at -120 dB.
	return 20.f * log10(max(factor, 1e-6f));
}

float Recording::Peak() const
{
	float peak = 0.f;
	for(float sample : samples)
		peak = max(peak, abs(sample));
	return ToDecibels(peak);
}

float Recording::Loudness(float seconds) const
{
	// Energy up to each frame, so that any stretch costs one subtraction.
	vector<double> energy(Frames() + 1);
	Filter shelf[2] = {TrebleShelf(), TrebleShelf()}, cut[2] = {BassCut(), BassCut()};
	for(size_t i = 0; i < Frames(); ++i) {
		double left = cut[0](shelf[0](samples[2 * i]));
		double right = cut[1](shelf[1](samples[2 * i + 1]));
		energy[i + 1] = energy[i] + left * left + right * right;
	}
	const size_t stretch = max<size_t>(1, seconds * RATE);
	// A recording shorter than the stretch counts as a whole but is still divided by the full
	// stretch, as if silence followed.
	double most = energy[min(stretch, Frames())];
	for(size_t end = stretch; end < energy.size(); ++end)
		most = max(most, energy[end] - energy[end - stretch]);
	// Silence gives about -100.7 instead of minus infinity.
	return -.691f + 10.f * log10(max(most / stretch, 1e-10));
}

float Recording::Offset() const
{
	double sum[2] = {};
	for(size_t i = 0; i < samples.size(); ++i)
		sum[i % 2] += samples[i];
	return max(abs(sum[0]), abs(sum[1])) / max<size_t>(1, Frames());
}
