/*
 * Builds a ZIP archive in memory with libzip and returns its bytes, so a test needs no archive
 * file.
 */
#pragma once

#include <map>
#include <string>
#include <zip.h>

// A ZIP archive of these files, by name.
inline std::string Pack(const std::map<std::string, std::string> &files)
{
	zip_error_t error;
	zip_source_t *archive = zip_source_buffer_create(nullptr, 0, 0, &error);
	// zip_close gives up the archive's own reference to the source; this extra one keeps the bytes
	// readable after it.
	zip_source_keep(archive);
	zip_t *zip = zip_open_from_source(archive, ZIP_CREATE, &error);
	size_t size = 10000;
	for(const auto &[name, content] : files) {
		zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
		size += content.size();
	}
	zip_close(zip);
	std::string bytes(size, '\0');
	zip_source_open(archive);
	bytes.resize(size_t(zip_source_read(archive, bytes.data(), bytes.size())));
	zip_source_free(archive);
	return bytes;
}
