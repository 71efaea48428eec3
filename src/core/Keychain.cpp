/*
 * Turns text into a SHA-256 checksum and keeps such checksums as preferences, each under a key
 * that the caller chooses.
 */
#include "core/Keychain.h"

#include <openssl/sha.h>

#include "engine/base/Preferences.h"

std::string Keychain::CreateChecksumForString(std::string_view encodedString)
{
	return sha256(encodedString);
}

std::string Keychain::sha256(std::string_view password)
{
	unsigned char digest[SHA256_DIGEST_LENGTH];
	SHA256(reinterpret_cast<const unsigned char *>(password.data()), password.size(), digest);
	std::string text;
	for(unsigned char byte : digest) {
		// The high half of the byte comes first, so 0xAF becomes "af".
		text += "0123456789abcdef"[byte >> 4];
		text += "0123456789abcdef"[byte & 0x0F];
	}
	return text;
}

void Keychain::SaveChecksum(const std::string &checksum, const std::string &key)
{
	Preferences::Set(key, checksum);
	Preferences::Save();
}

std::string Keychain::LoadChecksum(const std::string &key)
{
	return Preferences::GetText(key);
}

void Keychain::DeleteChecksum(const std::string &key)
{
	Preferences::Remove(key);
	Preferences::Save();
}

bool Keychain::RenameChecksumKey(const std::string &key, const std::string &newKey)
{
	const std::string checksum = LoadChecksum(key);
	if(checksum.empty())
		return false;
	// Removing comes before saving, so the checksum survives when both keys are the same, and the
	// one save writes both changes.
	Preferences::Remove(key);
	SaveChecksum(checksum, newKey);
	return true;
}
