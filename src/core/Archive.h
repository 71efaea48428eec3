#pragma once

#include <memory>
#include <optional>
#include <string>

struct zip;

// A ZIP archive that was downloaded. Its files are found by their names, wherever they claim to belong.
class Archive {
public:
	explicit Archive(std::string content);

	// False when the content is no archive.
	explicit operator bool() const { return bool(archive); }
	bool Has(const std::string &file) const;
	// The file's content. None when it is missing, damaged or larger than anything that the game has.
	std::optional<std::string> Read(const std::string &file) const;

private:
	struct Close {
		void operator()(zip *archive) const;
	};

	std::string content;
	std::unique_ptr<zip, Close> archive;
};
