/*
 * Opens a ZIP held in memory, read-only, and hands out whole files as strings.
 */
#include "core/Archive.h"

#include <zip.h>

namespace {

constexpr zip_uint64_t LARGEST_FILE = 64 << 20;

struct CloseFile {
	void operator()(zip_file_t *file) const { zip_fclose(file); }
};

}

void Archive::Close::operator()(zip *archive) const
{
	// Discarding frees the archive without trying to write anything back.
	zip_discard(archive);
}

Archive::Archive(std::string bytes) : content(std::move(bytes))
{
	// Nothing at all would count as an archive without files.
	if(content.empty())
		return;
	// The bytes are not copied, so content must outlive the archive. It is declared first and
	// therefore destroyed last.
	zip_source_t *source = zip_source_buffer_create(content.data(), content.size(), 0, nullptr);
	archive.reset(zip_open_from_source(source, ZIP_RDONLY, nullptr));
	// An opened archive owns its source, but after a failure it must be freed here.
	if(!archive)
		zip_source_free(source);
}

bool Archive::Has(const std::string &file) const
{
	return archive && zip_name_locate(archive.get(), file.c_str(), 0) >= 0;
}

std::optional<std::string> Archive::Read(const std::string &file) const
{
	zip_stat_t info;
	// The size is checked before the string is allocated, so a huge declared size costs no memory.
	if(!archive || zip_stat(archive.get(), file.c_str(), 0, &info) != 0 || !(info.valid & ZIP_STAT_SIZE) ||
		info.size > LARGEST_FILE)
		return std::nullopt;
	const std::unique_ptr<zip_file_t, CloseFile> opened(zip_fopen(archive.get(), file.c_str(), 0));
	std::string text(info.size, '\0');
	if(!opened || zip_fread(opened.get(), text.data(), text.size()) != zip_int64_t(text.size()))
		return std::nullopt;
	return text;
}
