/*
 * Times ciphers, file writes, event handlers and outline geometry, with several cases set beside a
 * plainer way of doing the same work. Inputs are made ahead of the state loop, so that only the
 * loop's body is on the clock. The cipher cases share one fixed key and one buffer size, which
 * makes their throughputs comparable, and the two file cases write the same content to the same
 * path.
 */
#include <benchmark/benchmark.h>
#include <filesystem>
#include <fstream>
#include <mcrypt.h>
#include <vector>

#include "core/Crypto.h"
#include "core/Math.h"
#include "core/Rijndael256.h"
#include "engine/base/Event.h"
#include "engine/base/Files.h"

namespace {

constexpr size_t MEGABYTE = 1 << 20;
const std::vector<uint8_t> KEY(32, 7);

// Turns one point at distance 2.5 by equal steps, clockwise by the negative sign, and numbers the
// corners in order. The float literal stands first so that nothing is divided as integers: with 60
// corners, point 1 is turned by -6 and point 15 by -90.
std::vector<ShapePoint> Circle(int corners)
{
	std::vector<ShapePoint> points;
	for(int i = 0; i < corners; ++i)
		points.push_back(ShapePoint::Rotate({2.5f, 0.f, ShapePointType::Normal, i, 0}, -360.f * i / corners));
	return points;
}

}

// The cipher, beside the same one of a common library.

static void Rijndael256Encrypt(benchmark::State &state)
{
	std::vector<uint8_t> data(MEGABYTE);
	const Rijndael256::Key key(KEY.data(), 32);
	const Rijndael256 cipher(key);
	for(auto _ : state)
		cipher.Encrypt(data, key);
	// The library divides this total by the measured time to report bytes per second. The
	// iteration count is final only after the loop.
	state.SetBytesProcessed(state.iterations() * MEGABYTE);
}
BENCHMARK(Rijndael256Encrypt);

static void Rijndael256Decrypt(benchmark::State &state)
{
	std::vector<uint8_t> data(MEGABYTE);
	const Rijndael256::Key key(KEY.data(), 32);
	const Rijndael256 cipher(key);
	for(auto _ : state)
		cipher.Decrypt(data, key);
	state.SetBytesProcessed(state.iterations() * MEGABYTE);
}
BENCHMARK(Rijndael256Decrypt);

static void Rijndael256OfLibmcrypt(benchmark::State &state)
{
	std::vector<uint8_t> data(MEGABYTE);
	// A copy, because libmcrypt takes the key through a pointer to non-const bytes, and KEY is
	// const.
	std::vector<uint8_t> key = KEY;
	const MCRYPT cipher =
		mcrypt_module_open(const_cast<char *>("rijndael-256"), nullptr, const_cast<char *>("cbc"), nullptr);
	// The same bytes serve as key and as initialisation vector. That fits because this cipher's
	// block is 32 bytes long too.
	mcrypt_generic_init(cipher, key.data(), int(key.size()), key.data());
	// Enciphers in place, so each round works on the output of the one before. In cbc mode the
	// length must be a whole number of blocks: 1048576 / 32 = 32768.
	for(auto _ : state)
		mcrypt_generic(cipher, data.data(), int(data.size()));
	mcrypt_generic_end(cipher);
	state.SetBytesProcessed(state.iterations() * MEGABYTE);
}
BENCHMARK(Rijndael256OfLibmcrypt);

// What one save of 100 KB costs before the disk: enciphering with a new key wrapped for the player.
static void EncryptSavedGame(benchmark::State &state)
{
	// Made ahead of the loop, since the cost of a key is measured by MakePlayersKey.
	const std::string key = Crypto::MakeKey();
	const std::string text(100000, 'x');
	for(auto _ : state)
		benchmark::DoNotOptimize(Crypto::Encrypt(text, key));
}
BENCHMARK(EncryptSavedGame);

static void DecryptSavedGame(benchmark::State &state)
{
	const std::string key = Crypto::MakeKey();
	const std::string blob = Crypto::Encrypt(std::string(100000, 'x'), key);
	for(auto _ : state)
		benchmark::DoNotOptimize(Crypto::Decrypt(blob, key));
}
BENCHMARK(DecryptSavedGame);

static void MakePlayersKey(benchmark::State &state)
{
	for(auto _ : state)
		benchmark::DoNotOptimize(Crypto::MakeKey());
}
BENCHMARK(MakePlayersKey)->Unit(benchmark::kMillisecond)->Iterations(20);

// A file replaced whole, beside one that is simply overwritten.

static void ReplaceFile(benchmark::State &state)
{
	// OverwriteFile uses this path too. Both remove the file at the end, so neither leaves it
	// behind for the other.
	const std::filesystem::path file = std::filesystem::temp_directory_path() / "vorlik-bench";
	const std::string content(100000, 'x');
	for(auto _ : state)
		AtomicFile::Replace(file, content);
	std::filesystem::remove(file);
}
BENCHMARK(ReplaceFile)->Unit(benchmark::kMicrosecond)->UseRealTime();

static void OverwriteFile(benchmark::State &state)
{
	const std::filesystem::path file = std::filesystem::temp_directory_path() / "vorlik-bench";
	const std::string content(100000, 'x');
	// The temporary stream ends with the statement, so every round pays for opening, truncating,
	// writing and closing.
	for(auto _ : state)
		std::ofstream(file) << content;
	std::filesystem::remove(file);
}
BENCHMARK(OverwriteFile)->Unit(benchmark::kMicrosecond)->UseRealTime();

// An event with ten handlers, beside ten plain calls.

static void RaiseEvent(benchmark::State &state)
{
	Event<int> event;
	int sum = 0;
	// Declared after the event and the sum, and therefore destroyed before them.
	std::vector<Subscription> subscriptions;
	for(int i = 0; i < 10; ++i)
		subscriptions.push_back(event.Subscribe([&sum](int value) { benchmark::DoNotOptimize(sum += value); }));
	for(auto _ : state)
		event.Raise(1);
}
BENCHMARK(RaiseEvent);

static void CallTenFunctions(benchmark::State &state)
{
	int sum = 0;
	const std::vector<std::function<void(int)>> functions(
		10, [&sum](int value) { benchmark::DoNotOptimize(sum += value); });
	for(auto _ : state)
		for(const auto &function : functions)
			function(1);
}
BENCHMARK(CallTenFunctions);

// What the game asks of a board of 60 corners, many times a frame.

static void SlashAgainstOutline(benchmark::State &state)
{
	const std::vector<ShapePoint> board = Circle(60);
	// One timed round tests the slash against all 60 edges. The modulo closes the outline by
	// joining corner 59 to corner 0.
	for(auto _ : state)
		for(size_t i = 0; i < board.size(); ++i) {
			IntersectionPoint crossing;
			benchmark::DoNotOptimize(Math::SegmentsIntersection(
				{-4.f, .3f}, {4.f, -.2f}, board[i], board[(i + 1) % board.size()], crossing, .1f));
		}
}
BENCHMARK(SlashAgainstOutline);

static void PointInOutline(benchmark::State &state)
{
	const std::vector<ShapePoint> board = Circle(60);
	// The point lies .5 from the centre of a circle of radius 2.5, so this times a hit, not a
	// miss.
	for(auto _ : state)
		benchmark::DoNotOptimize(Math::PointInPolygon({.4f, .3f}, board));
}
BENCHMARK(PointInOutline);
