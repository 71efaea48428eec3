/*
 * Runs the built atlas tool as a separate process on small SVG folders and checks what it leaves
 * behind: the JSON description, the packed PNG and the log. SetUp lays down two shared files; a
 * test adds its own pictures with Write, calls Run and reads the results from the same folder.
 */
#include <array>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <png.h>

using namespace std;
namespace fs = std::filesystem;

namespace {

// A small art folder of its own for every test.
class Atlas : public testing::Test {
protected:
	void SetUp() override
	{
		// A former process with the same id may have left its folder here.
		fs::remove_all(folder);
		Write("shared/palette.svg", R"(<palette red="#ff0000"/>)");
		Write("shared/box.svg", R"(<part size="5"><rect width="{size * 2}" height="{size}" fill="{red}"/></part>)");
	}

	void Write(const string &name, const string &svg)
	{
		fs::create_directories((folder / "art" / name).parent_path());
		ofstream(folder / "art" / name) << svg;
	}

	// True if the tool ends with exit code 0. What it prints goes to the log file, where the test
	// of mistakes looks for its messages.
	bool Run()
	{
		// The build may lie in a folder with blanks in its name.
		const string place = folder.string();
		const string command = "'" BUILD_DIR "/atlas' " + place + "/art " + place + "/out " + place + "/cache";
		return !system((command + " > " + place + "/log 2>&1").c_str());
	}

	nlohmann::json Sprites() const { return nlohmann::json::parse(ifstream(folder / "out/atlas.json"))["sprites"]; }

	// The process id keeps test processes that run side by side out of each other's files.
	const fs::path folder = fs::temp_directory_path() / ("atlas-test-" + to_string(getpid()));

	void TearDown() override { fs::remove_all(folder); }
};

} // namespace

TEST_F(Atlas, PlacesPicturesWithBleedAndMultipliedColours)
{
	// With its default size of 5 the box is 10 by 5 and fills the picture.
	Write("ui/Red Box.svg",
		R"(<svg width="10" height="5" data-pivot="0 1" data-border="1 0 2 0"><part name="box"/></svg>)");
	Write("ui/Faint.svg",
		R"(<svg width="20" height="20"><rect width="20" height="20" fill="#fff" opacity="0.5"/></svg>)");
	Write("Bg/Big.svg", R"(<svg width="10" height="10"/>)");
	ASSERT_TRUE(Run());

	const nlohmann::json sprites = Sprites();
	// The two shared files are used by pictures but are no sprites themselves.
	ASSERT_EQ(sprites.size(), 3u);
	EXPECT_EQ(sprites["Bg/Big"]["file"], "Bg/Big.png");
	const nlohmann::json red = sprites["Red Box"];
	// Sizes are doubled into pixels: the width 10 becomes 20 and the border 1 0 2 0 becomes 2 0 4
	// 0. The pivot is passed on as it is.
	EXPECT_EQ(red["w"], 20);
	EXPECT_EQ(red["pivot"], nlohmann::json({0, 1}));
	EXPECT_EQ(red["border"], nlohmann::json({2, 0, 4, 0}));
	EXPECT_EQ(red["pixelsPerUnit"], 200);

	png_image png{};
	png.version = PNG_IMAGE_VERSION;
	ASSERT_TRUE(png_image_begin_read_from_file(&png, (folder / "out/atlas-0.png").c_str()));
	png.format = PNG_FORMAT_RGBA;
	vector<array<uint8_t, 4>> pixels(png.width * png.height);
	ASSERT_TRUE(png_image_finish_read(&png, nullptr, pixels.data(), 0, nullptr));
	auto at = [&](const nlohmann::json &sprite, int x, int y) {
		return pixels[(sprite["y"].get<int>() + y) * png.width + sprite["x"].get<int>() + x];
	};
	const array<uint8_t, 4> solid = {255, 0, 0, 255};
	EXPECT_EQ(at(red, 0, 0), solid);
	// The colour has to reach two pixels past the corners: the sprite is 20 by 10 pixels, so its
	// last one is (19, 9).
	EXPECT_EQ(at(red, -2, -2), solid);
	EXPECT_EQ(at(red, 21, 11), solid);
	// White at half opacity has equal red and alpha only if the colour was multiplied by alpha;
	// otherwise red would be 255.
	EXPECT_EQ(at(sprites["Faint"], 3, 3)[0], at(sprites["Faint"], 3, 3)[3]);
}

TEST_F(Atlas, OutlinesLargePicturesWithEmptyCorners)
{
	Write("ui/Hill.svg", R"(<svg width="200" height="200"><path d="M0 200 L100 0 L200 200 Z"/></svg>)");
	Write("ui/Full.svg", R"(<svg width="200" height="200"><rect width="200" height="200"/></svg>)");
	ASSERT_TRUE(Run());
	EXPECT_FALSE(Sprites()["Full"].contains("outline"));
	const vector<array<float, 2>> outline = Sprites()["Hill"]["outline"];
	ASSERT_GT(outline.size(), 2u);
	// Each entry holds the left and right limit as parts of the width, from the base upwards:
	// about 0 and 1 at first, about .5 and .5 at the peak.
	for(size_t i = 0; i < outline.size(); ++i) {
		// Never inside the hill, and not far outside of it.
		const float edge = float(i) / float(outline.size() - 1) / 2.f;
		EXPECT_LE(outline[i][0], edge);
		EXPECT_GE(outline[i][0], edge - .1f);
		EXPECT_GE(outline[i][1], 1.f - edge);
		EXPECT_LE(outline[i][1], 1.f - edge + .1f);
	}
}

TEST_F(Atlas, NamesThePictureAtFault)
{
	const pair<const char *, const char *> mistakes[] = {
		{R"(<svg width="10" height="10"><rect width="{nothing}"/></svg>)", "unknown name 'nothing'"},
		{R"(<svg width="10" height="10"><part name="nothing"/></svg>)", "no shared part 'nothing'"},
		{R"(<svg width="10" height="10"><part name="box" sise="1"/></svg>)", "no setting 'sise'"},
		{R"(<svg width="10"/>)", "width and height"},
	};
	for(const auto &[svg, message] : mistakes) {
		// The same file is written over each time, so a run meets one mistake only.
		Write("ui/Wrong.svg", svg);
		EXPECT_FALSE(Run());
		const string log(istreambuf_iterator<char>(*make_unique<ifstream>(folder / "log")), {});
		EXPECT_NE(log.find("Wrong.svg"), string::npos) << log;
		EXPECT_NE(log.find(message), string::npos) << log;
	}
}
