/*
 * Converts between files and pixels of four bytes, RGBA, with the bottom row first. PNG goes
 * through libpng's simple interface, JPEG through libjpeg. Decode chooses by the first bytes of
 * the content and checks the size from the header against the limit before it makes room for
 * pixels. ReadSize and Read take only PNG files and log their errors, while Decode fails without a
 * word.
 */
#include "engine/render/ImageFile.h"

#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>
#include <png.h>

#include "engine/base/Log.h"

namespace {

using ImageFile::Image;

// libpng's record of one picture, freed with it.
struct Png : png_image {
	// libpng wants the record zeroed, with only the version set, before it reads or writes.
	Png() : png_image{} { version = PNG_IMAGE_VERSION; }
	~Png() { png_image_free(this); }
	ivec2 Size() const { return {int(width), int(height)}; }

	bool Finish(Image &image)
	{
		format = PNG_FORMAT_RGBA;
		image.size = Size();
		image.pixels.resize(PNG_IMAGE_SIZE(*this));
		// A negative step makes it fill the rows from the last to the first.
		return png_image_finish_read(this, nullptr, image.pixels.data(), -int(width) * 4, nullptr);
	}
};

bool Fits(ivec2 size, int maxSide)
{
	return size.x > 0 && size.y > 0 && size.x <= maxSide && size.y <= maxSide;
}

std::optional<Image> DecodePng(std::string_view content, int maxSide)
{
	Png png;
	Image image;
	// The order matters: the size is known only after the header, and Finish makes room for all
	// pixels.
	if(!png_image_begin_read_from_memory(&png, content.data(), content.size()) || !Fits(png.Size(), maxSide) ||
		!png.Finish(image))
		return std::nullopt;
	return image;
}

// Extends libjpeg's record, so that the error handler can get from jpeg->err to the place to jump
// to.
struct JpegErrors : jpeg_error_mgr {
	std::jmp_buf giveUp;
};

// libjpeg leaves a broken file by a long jump, so nothing with a destructor lives in this function.
bool DecodeJpeg(std::string_view content, int maxSide, Image &image)
{
	jpeg_decompress_struct jpeg;
	JpegErrors errors;
	jpeg.err = jpeg_std_error(&errors);
	// libjpeg's own handler would end the whole program.
	errors.error_exit = [](j_common_ptr jpeg) { std::longjmp(static_cast<JpegErrors *>(jpeg->err)->giveUp, 1); };
	errors.output_message = [](j_common_ptr) {};
	// Set before the first call that can fail. An error in any later one comes back here with 1.
	if(setjmp(errors.giveUp)) {
		jpeg_destroy_decompress(&jpeg);
		return false;
	}
	jpeg_create_decompress(&jpeg);
	jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char *>(content.data()), content.size());
	jpeg_read_header(&jpeg, TRUE);
	image.size = {int(jpeg.image_width), int(jpeg.image_height)};
	if(!Fits(image.size, maxSide)) {
		jpeg_destroy_decompress(&jpeg);
		return false;
	}
	jpeg.out_color_space = JCS_EXT_RGBA;
	jpeg_start_decompress(&jpeg);
	image.pixels.resize(size_t(image.size.x) * image.size.y * 4);
	while(jpeg.output_scanline < jpeg.output_height) {
		// libjpeg gives the top row first. Of 3 rows, scanline 0 goes to row 2 and scanline 2 to
		// row 0.
		JSAMPROW row = &image.pixels[size_t(jpeg.output_height - 1 - jpeg.output_scanline) * image.size.x * 4];
		jpeg_read_scanlines(&jpeg, &row, 1);
	}
	jpeg_finish_decompress(&jpeg);
	jpeg_destroy_decompress(&jpeg);
	return true;
}

}

std::optional<ivec2> ImageFile::ReadSize(const std::string &file)
{
	Png png;
	if(png_image_begin_read_from_file(&png, file.c_str()))
		return png.Size();
	Log::Error("Cannot read " + file + ": " + png.message);
	return std::nullopt;
}

std::optional<Image> ImageFile::Read(const std::string &file)
{
	Png png;
	Image image;
	if(png_image_begin_read_from_file(&png, file.c_str()) && png.Finish(image))
		return image;
	Log::Error("Cannot read " + file + ": " + png.message);
	return std::nullopt;
}

std::optional<Image> ImageFile::Decode(std::string_view content, int maxSide)
{
	if(content.starts_with("\x89PNG"))
		return DecodePng(content, maxSide);
	Image image;
	if(content.starts_with("\xff\xd8") && DecodeJpeg(content, maxSide, image))
		return image;
	return std::nullopt;
}

std::string ImageFile::EncodePng(const Image &image)
{
	Png png;
	png.width = image.size.x;
	png.height = image.size.y;
	png.format = PNG_FORMAT_RGBA;
	png.flags = PNG_IMAGE_FLAG_FAST;
	// This is an upper bound; writing puts the true size in its place, and the string is cut to
	// that. After a failure it is empty.
	png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
	std::string content(size, '\0');
	// The negative step tells libpng that the rows begin with the bottom one.
	if(!png_image_write_to_memory(&png, content.data(), &size, 0, image.pixels.data(), -image.size.x * 4, nullptr))
		size = 0;
	content.resize(size);
	return content;
}
