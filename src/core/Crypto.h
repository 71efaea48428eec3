#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

// A text or file that does not decipher: damaged, or written for another key. Also a key text that is no key.
class CryptographicFailure : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// A file that cannot be read or written.
class FileError : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// The cipher of the game's files. Each text gets a fresh key, which travels in front of it, wrapped with the public
// half of a key pair; only the private half opens it again. Byte for byte, with little-endian lengths:
//     length of the wrapped key (4), length of the start block (4, always 32),
//     wrapped key (RSA, PKCS#1 v1.5), start block, text (Rijndael256, CBC, filled up to whole blocks by PKCS#7)
// Keys are XML texts: <RSAKeyValue><Modulus>...</Modulus><Exponent>...</Exponent>...</RSAKeyValue>. The private one
// holds the public one too and serves for both.
namespace Crypto {

std::string Encrypt(std::string_view dataToEncrypt, const std::string &publicKeyXml);
std::string Decrypt(std::string_view dataToDecrypt, const std::string &privateKeyXml);

// The same from file to file. The target is replaced whole, and only when everything went well.
void EncryptFile(const std::string &srcFile, const std::string &outFile, const std::string &publicKeyXml);
void DecryptFile(const std::string &srcFile, const std::string &outFile, const std::string &privateKeyXml);
std::string DecryptFile(const std::string &srcFile, const std::string &privateKeyXml);

// Whether the text has the layout above, whoever may open it.
bool IsEncrypted(std::string_view data);

// A new private key.
std::string MakeKey();

}
