/*
 * Packs a text into a blob for the holder of a private key and unpacks it again. Encrypt draws a
 * fresh key and start block, wraps the key through Apply and enciphers the filled-up text in place
 * behind them. Decrypt walks the same layout, with IsEncrypted as the gate that vouches for all
 * sizes. ReadKey and MakeKey translate between key texts and OpenSSL by one table, KEY_PARTS. No
 * state is kept between calls.
 */
#include "core/Crypto.h"

#include <array>
#include <cstdint>
#include <memory>
#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>
#include <optional>

#include "core/Rijndael256.h"
#include "engine/base/Files.h"

namespace {

constexpr size_t BLOCK = Rijndael256::BLOCK;
constexpr size_t LENGTHS = 8;
constexpr int KEY_BITS = 2048;

template<auto release>
struct Release {
	template<class T>
	void operator()(T *object) const
	{
		release(object);
	}
};
using Number = std::unique_ptr<BIGNUM, Release<BN_clear_free>>;
using RsaKey = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using Context = std::unique_ptr<EVP_PKEY_CTX, Release<EVP_PKEY_CTX_free>>;
using Builder = std::unique_ptr<OSSL_PARAM_BLD, Release<OSSL_PARAM_BLD_free>>;
using Parameters = std::unique_ptr<OSSL_PARAM, Release<OSSL_PARAM_free>>;

// The numbers of a key, as the XML text and as OpenSSL name them. The first two are the public key.
struct KeyPart {
	const char *tag;
	const char *parameter;
};
// The order matters: ReadKey takes the first PUBLIC_PARTS entries for a public key, and MakeKey
// writes the elements in this order.
constexpr KeyPart KEY_PARTS[] = {
	{"Modulus", OSSL_PKEY_PARAM_RSA_N},
	{"Exponent", OSSL_PKEY_PARAM_RSA_E},
	{"P", OSSL_PKEY_PARAM_RSA_FACTOR1},
	{"Q", OSSL_PKEY_PARAM_RSA_FACTOR2},
	{"DP", OSSL_PKEY_PARAM_RSA_EXPONENT1},
	{"DQ", OSSL_PKEY_PARAM_RSA_EXPONENT2},
	{"InverseQ", OSSL_PKEY_PARAM_RSA_COEFFICIENT1},
	{"D", OSSL_PKEY_PARAM_RSA_D},
};
constexpr size_t PUBLIC_PARTS = 2;

void Check(bool good, const char *problem)
{
	if(!good)
		throw CryptographicFailure(problem);
}

std::string ToBase64(const std::string &bytes)
{
	// Three bytes become four characters, rounded up, and EVP_EncodeBlock adds a zero byte, hence
	// the 1. For 256 bytes that is 86 * 4 + 1 = 345, cut back to 344 afterwards.
	std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
	text.resize(EVP_EncodeBlock(
		reinterpret_cast<uint8_t *>(text.data()), reinterpret_cast<const uint8_t *>(bytes.data()), int(bytes.size())));
	return text;
}

Number NumberFromBase64(std::string_view text)
{
	std::string bytes(text.size(), '\0');
	const int length = EVP_DecodeBlock(
		reinterpret_cast<uint8_t *>(bytes.data()), reinterpret_cast<const uint8_t *>(text.data()), int(text.size()));
	Check(length > 0, "the key is damaged");
	// EVP_DecodeBlock counts a zero byte for each '=' at the end, which would make the number 256
	// times too large. 344 characters ending in "==" give 258 bytes, of which 256 count.
	const int filling = text.ends_with("==") ? 2 : text.ends_with('=');
	return Number(BN_bin2bn(reinterpret_cast<const uint8_t *>(bytes.data()), length - filling, nullptr));
}

std::optional<std::string_view> FindElement(std::string_view xml, const std::string &tag)
{
	// The brackets belong to the search, or "D" would also be found in "DP".
	const std::string start = '<' + tag + '>';
	const size_t from = xml.find(start);
	const size_t to = xml.find("</" + tag + '>');
	if(from == std::string_view::npos || to == std::string_view::npos || to < from)
		return std::nullopt;
	return xml.substr(from + start.size(), to - from - start.size());
}

RsaKey ReadKey(std::string_view xml, bool isPrivate)
{
	const Builder builder(OSSL_PARAM_BLD_new());
	// The builder keeps only pointers to the numbers until OSSL_PARAM_BLD_to_param copies them, so
	// they must outlive the loop.
	std::array<Number, std::size(KEY_PARTS)> numbers;
	for(size_t i = 0; i < (isPrivate ? std::size(KEY_PARTS) : PUBLIC_PARTS); ++i) {
		const auto text = FindElement(xml, KEY_PARTS[i].tag);
		Check(text.has_value(), "the key is incomplete");
		numbers[i] = NumberFromBase64(*text);
		Check(OSSL_PARAM_BLD_push_BN(builder.get(), KEY_PARTS[i].parameter, numbers[i].get()), "no memory for the key");
	}
	const Parameters parameters(OSSL_PARAM_BLD_to_param(builder.get()));
	const Context context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
	EVP_PKEY *key = nullptr;
	Check(EVP_PKEY_fromdata_init(context.get()) == 1 &&
			  EVP_PKEY_fromdata(
				  context.get(), &key, isPrivate ? EVP_PKEY_KEYPAIR : EVP_PKEY_PUBLIC_KEY, parameters.get()) == 1,
		"the key is damaged");
	return RsaKey(key);
}

using Operation = int (*)(EVP_PKEY_CTX *, uint8_t *, size_t *, const uint8_t *, size_t);

// Wrap or unwrap a few bytes with the RSA key.
std::string Apply(int (*start)(EVP_PKEY_CTX *), Operation operation, EVP_PKEY *key, std::string_view input)
{
	const Context context(EVP_PKEY_CTX_new(key, nullptr));
	Check(start(context.get()) == 1 && EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) == 1,
		"the key cannot be used");
	// Newer libraries answer a wrong key with random bytes unless told not to. Older ones do not know the setting.
	EVP_PKEY_CTX_ctrl_str(context.get(), "rsa_pkcs1_implicit_rejection", "0");
	std::string output(EVP_PKEY_get_size(key), '\0');
	size_t length = output.size();
	Check(operation(context.get(), reinterpret_cast<uint8_t *>(output.data()), &length,
			  reinterpret_cast<const uint8_t *>(input.data()), input.size()) == 1,
		"not written for this key");
	output.resize(length);
	return output;
}

// The caller sees to it that four bytes are there. The bytes 0, 1, 0, 0 give 256. The result stays
// below 2^24, so adding offsets to it cannot overflow.
uint32_t ReadLength(std::string_view data, size_t at)
{
	// The fourth byte has never counted.
	return uint8_t(data[at]) | uint8_t(data[at + 1]) << 8 | uint8_t(data[at + 2]) << 16;
}

std::string WriteLength(size_t length)
{
	return {char(length), char(length >> 8), char(length >> 16), char(length >> 24)};
}

Rijndael256::Key AsBlock(std::string_view bytes)
{
	// Takes the first 32 bytes and leaves the rest, so Decrypt can pass the whole tail of the
	// blob. Fewer must not come in.
	return Rijndael256::Key(reinterpret_cast<const uint8_t *>(bytes.data()), BLOCK);
}

// The view points into the string and is void once that reallocates, so Encrypt takes it after the
// last append.
std::span<uint8_t> AsBlocks(std::string &bytes, size_t from = 0)
{
	return std::span(reinterpret_cast<uint8_t *>(bytes.data()), bytes.size()).subspan(from);
}

std::string ReadFile(const std::string &path)
{
	ReadResult file = Files::Read(path);
	if(!file)
		throw FileError("cannot read " + path);
	return std::move(file.content);
}

void WriteFile(const std::string &path, std::string_view content)
{
	if(!AtomicFile::Replace(path, content))
		throw FileError("cannot write " + path);
}

}

std::string Crypto::Encrypt(std::string_view dataToEncrypt, const std::string &publicKeyXml)
{
	const RsaKey rsa = ReadKey(publicKeyXml, false);
	std::string random(2 * BLOCK, '\0');
	Check(RAND_bytes(AsBlocks(random).data(), int(random.size())) == 1, "no random bytes");
	const std::string key = random.substr(0, BLOCK);
	const std::string start = random.substr(BLOCK);

	const std::string wrapped = Apply(EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, rsa.get(), key);
	std::string blob = WriteLength(wrapped.size()) + WriteLength(BLOCK) + wrapped + start;
	const size_t textAt = blob.size();
	// There is always filling, 1 to 32 bytes, so that Decrypt can read its length from the last
	// byte. A text of 100 bytes gets 28, one of 64 gets 32.
	const size_t filling = BLOCK - dataToEncrypt.size() % BLOCK;
	blob.reserve(textAt + dataToEncrypt.size() + filling);
	blob.append(dataToEncrypt).append(filling, char(filling));
	Rijndael256(AsBlock(key)).Encrypt(AsBlocks(blob, textAt), AsBlock(start));
	return blob;
}

std::string Crypto::Decrypt(std::string_view dataToDecrypt, const std::string &privateKeyXml)
{
	const RsaKey rsa = ReadKey(privateKeyXml, true);
	Check(IsEncrypted(dataToDecrypt), "damaged or not encrypted");
	const size_t startAt = LENGTHS + ReadLength(dataToDecrypt, 0);
	const std::string key =
		Apply(EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, rsa.get(), dataToDecrypt.substr(LENGTHS, startAt - LENGTHS));
	// AsBlock reads 32 bytes without looking at the length.
	Check(key.size() == BLOCK, "not written for this key");

	std::string text(dataToDecrypt.substr(startAt + BLOCK));
	Rijndael256(AsBlock(key)).Decrypt(AsBlocks(text), AsBlock(dataToDecrypt.substr(startAt)));
	// IsEncrypted has ensured at least one whole block, so back() exists, and with the range
	// tested first the subtraction cannot go below zero.
	const size_t filling = uint8_t(text.back());
	Check(filling >= 1 && filling <= BLOCK &&
			  text.find_first_not_of(text.back(), text.size() - filling) == std::string::npos,
		"damaged");
	text.resize(text.size() - filling);
	return text;
}

void Crypto::EncryptFile(const std::string &srcFile, const std::string &outFile, const std::string &publicKeyXml)
{
	// The source is read and enciphered before WriteFile starts, so a throw leaves outFile as it
	// was, and both paths may be the same.
	WriteFile(outFile, Encrypt(ReadFile(srcFile), publicKeyXml));
}

void Crypto::DecryptFile(const std::string &srcFile, const std::string &outFile, const std::string &privateKeyXml)
{
	WriteFile(outFile, DecryptFile(srcFile, privateKeyXml));
}

std::string Crypto::DecryptFile(const std::string &srcFile, const std::string &privateKeyXml)
{
	return Decrypt(ReadFile(srcFile), privateKeyXml);
}

bool Crypto::IsEncrypted(std::string_view data)
{
	if(data.size() < LENGTHS || ReadLength(data, 4) != BLOCK)
		return false;
	// With a wrapped key of 256 bytes the text begins at 8 + 256 + 32 = 296. A blob of 424 bytes
	// passes with 128 bytes of text, while one of 296 fails for having none.
	const size_t textAt = LENGTHS + ReadLength(data, 0) + BLOCK;
	return data.size() > textAt && (data.size() - textAt) % BLOCK == 0;
}

std::string Crypto::MakeKey()
{
	const RsaKey rsa(EVP_RSA_gen(KEY_BITS));
	Check(bool(rsa), "no new key");
	std::string xml = "<RSAKeyValue>";
	for(const KeyPart &part : KEY_PARTS) {
		// Given a null pointer, OpenSSL allocates the number and the caller owns it, so Number
		// takes it over at once.
		BIGNUM *value = nullptr;
		Check(EVP_PKEY_get_bn_param(rsa.get(), part.parameter, &value) == 1, "no new key");
		const Number number(value);
		// Big-endian without leading zeros, as NumberFromBase64 reads it back. The exponent 65537
		// becomes the bytes 1, 0, 1 and then "AQAB".
		std::string bytes(BN_num_bytes(value), '\0');
		BN_bn2bin(value, AsBlocks(bytes).data());
		xml += '<' + std::string(part.tag) + '>' + ToBase64(bytes) + "</" + part.tag + '>';
	}
	return xml + "</RSAKeyValue>";
}
