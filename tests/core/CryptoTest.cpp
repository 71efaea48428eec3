/*
 * Checks the block cipher, encrypted blobs and files, and stored checksums. Rijndael256 is
 * compared byte for byte with libmcrypt. Crypto has to open what it wrote and to throw for wrong
 * keys and damaged input. Keychain has to keep its values over a reload of Preferences.
 */
#include "core/Crypto.h"

#include <gtest/gtest.h>
#include <mcrypt.h>
#include <random>

#include "core/Keychain.h"
#include "core/Rijndael256.h"
#include "support/TempFolder.h"

namespace {

const std::string &Key()
{
	static const std::string key = Crypto::MakeKey();
	return key;
}

std::vector<uint8_t> RandomBytes(size_t count)
{
	// Seeded by default, so every run gets the same bytes.
	static std::mt19937 random;
	std::vector<uint8_t> bytes(count);
	for(uint8_t &byte : bytes)
		byte = uint8_t(random());
	return bytes;
}

}

// A round trip alone would not notice a row that moves too far.
TEST(Rijndael256, AgreesWithAnotherImplementation)
{
	const MCRYPT other =
		mcrypt_module_open(const_cast<char *>("rijndael-256"), nullptr, const_cast<char *>("cbc"), nullptr);
	ASSERT_TRUE(other);
	for(int i = 0; i < 100; ++i) {
		std::vector<uint8_t> key = RandomBytes(32);
		std::vector<uint8_t> start = RandomBytes(32);
		// Three blocks of 32 bytes, so that the chaining from block to block is compared too.
		const std::vector<uint8_t> plain = RandomBytes(96);
		const Rijndael256 cipher(Rijndael256::Key(key.data(), 32));

		std::vector<uint8_t> blocks = plain;
		cipher.Encrypt(blocks, Rijndael256::Key(start.data(), 32));
		std::vector<uint8_t> expected = plain;
		mcrypt_generic_init(other, key.data(), 32, start.data());
		mcrypt_generic(other, expected.data(), int(expected.size()));
		mcrypt_generic_deinit(other);
		ASSERT_EQ(blocks, expected);

		cipher.Decrypt(blocks, Rijndael256::Key(start.data(), 32));
		ASSERT_EQ(blocks, plain);
	}
	mcrypt_module_close(other);
}

TEST(Crypto, OpensWhatItWrote)
{
	for(size_t length : {0, 1, 31, 32, 33, 100000}) {
		const std::string text(length, 'x');
		std::string blob = Crypto::Encrypt(text, Key());
		// Ahead of the blocks are 296 bytes. The text is padded with at least one byte, so 31
		// characters fill one block of 32, but 32 need two.
		EXPECT_EQ(blob.size(), 8 + 256 + 32 + (length / 32 + 1) * 32);
		EXPECT_EQ(Crypto::Decrypt(blob, Key()), text);
		blob[3] = blob[7] = 1;
		EXPECT_EQ(Crypto::Decrypt(blob, Key()), text) << "the fourth byte of a length does not count";
	}
	EXPECT_NE(Crypto::Encrypt("same", Key()), Crypto::Encrypt("same", Key()));
}

TEST(Crypto, RefusesOtherKeysAndDamage)
{
	// 100 characters fill four blocks, which makes 8 + 256 + 32 + 128 = 424 bytes.
	const std::string blob = Crypto::Encrypt(std::string(100, 'x'), Key());
	EXPECT_THROW(Crypto::Decrypt(blob, Crypto::MakeKey()), CryptographicFailure);
	EXPECT_THROW(Crypto::Decrypt(blob, "no key"), CryptographicFailure);
	EXPECT_THROW(Crypto::Decrypt(blob, Key().substr(0, Key().find("<D>"))), CryptographicFailure);
	// Ends within the first 8 bytes, within the 256 after them, right before the first block, and
	// inside that block, which would be complete at 328.
	for(size_t length : {0, 1, 7, 8, 200, 296, 300, 327})
		EXPECT_THROW(Crypto::Decrypt(blob.substr(0, length), Key()), CryptographicFailure) << length;
	for(size_t at : {0, 1, 4, 8, 100, 263, int(blob.size()) - 1}) {
		std::string damaged = blob;
		damaged[at] ^= 0x55;
		EXPECT_THROW(Crypto::Decrypt(damaged, Key()), CryptographicFailure) << at;
	}
}

TEST(Crypto, LeavesNoHalfDecipheredFile)
{
	const TempFolder folder;
	const std::string plain = folder / "plain", secret = folder / "secret", opened = folder / "opened";
	ASSERT_TRUE(AtomicFile::Replace(plain, "Grüße"));
	Crypto::EncryptFile(plain, secret, Key());
	EXPECT_EQ(Crypto::DecryptFile(secret, Key()), "Grüße");
	Crypto::DecryptFile(secret, opened, Key());
	EXPECT_EQ(Files::Read(opened).content, "Grüße");

	ASSERT_TRUE(AtomicFile::Replace(secret, Files::Read(secret).content.substr(32)));
	EXPECT_THROW(Crypto::DecryptFile(secret, opened, Key()), CryptographicFailure);
	// The failed attempt must leave the file from the earlier success as it was.
	EXPECT_EQ(Files::Read(opened).content, "Grüße");
	EXPECT_THROW(Crypto::DecryptFile(folder / "none", Key()), FileError);
}

TEST(Keychain, KeepsChecksums)
{
	const TempFolder folder;
	const std::string checksum = Keychain::CreateChecksumForString("abc");
	// SHA-256 of the text, as lower-case hex.
	EXPECT_EQ(checksum, "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
	Keychain::SaveChecksum(checksum, "a");
	EXPECT_TRUE(Keychain::RenameChecksumKey("a", "b"));
	// The first call moved the value away from a, so there is nothing left to rename.
	EXPECT_FALSE(Keychain::RenameChecksumKey("a", "c"));
	Preferences::Reload();
	EXPECT_EQ(Keychain::LoadChecksum("a"), "");
	EXPECT_EQ(Keychain::LoadChecksum("b"), checksum);
	Keychain::DeleteChecksum("b");
	Preferences::Reload();
	EXPECT_EQ(Keychain::LoadChecksum("b"), "");
}
