#!/usr/bin/env python3
"""Opens and writes the player's files without any code of the game, so that the game cannot agree with itself alone.

saved_game.py decipher KEY FILE    print the file's text
saved_game.py encipher KEY FILE    write the text from standard input into the file
"""

import base64
import ctypes
import os
import re
import subprocess
import sys
import tempfile

BLOCK = 32


def der(tag, content):
    length = len(content)
    if length < 128:
        return bytes([tag, length]) + content
    size = length.to_bytes((length.bit_length() + 7) // 8, "big")
    return bytes([tag, 0x80 | len(size)]) + size + content


def pem(key_xml):
    """The key as OpenSSL wants it."""
    names = ["Modulus", "Exponent", "D", "P", "Q", "DP", "DQ", "InverseQ"]
    numbers = [base64.b64decode(re.search(f"<{name}>(.*?)</{name}>", key_xml).group(1)) for name in names]
    # A leading zero keeps them positive.
    content = b"".join(der(2, b"\0" + number) for number in [b""] + numbers)
    text = base64.encodebytes(der(0x30, content)).decode()
    return f"-----BEGIN RSA PRIVATE KEY-----\n{text}-----END RSA PRIVATE KEY-----\n"


def rsa(operation, key_xml, data):
    with tempfile.NamedTemporaryFile("w") as key:
        key.write(pem(key_xml))
        key.flush()
        command = ["openssl", "pkeyutl", operation, "-inkey", key.name, "-pkeyopt", "rsa_padding_mode:pkcs1"]
        return subprocess.run(command, input=data, stdout=subprocess.PIPE, check=True).stdout


def rijndael(operation, key, start, data):
    mcrypt = ctypes.CDLL("libmcrypt.so.4")
    mcrypt.mcrypt_module_open.restype = ctypes.c_void_p
    module = ctypes.c_void_p(mcrypt.mcrypt_module_open(b"rijndael-256", None, b"cbc", None))
    assert mcrypt.mcrypt_generic_init(module, key, len(key), start) >= 0
    buffer = ctypes.create_string_buffer(data, len(data))
    assert getattr(mcrypt, operation)(module, buffer, len(data)) == 0
    return buffer.raw


def decipher(key_xml, blob):
    wrapped = int.from_bytes(blob[0:3], "little")
    assert int.from_bytes(blob[4:7], "little") == BLOCK
    key = rsa("-decrypt", key_xml, blob[8 : 8 + wrapped])
    start = blob[8 + wrapped : 8 + wrapped + BLOCK]
    text = rijndael("mdecrypt_generic", key, start, blob[8 + wrapped + BLOCK :])
    return text[: -text[-1]]


def encipher(key_xml, text):
    key, start = os.urandom(BLOCK), os.urandom(BLOCK)
    wrapped = rsa("-encrypt", key_xml, key)
    filling = BLOCK - len(text) % BLOCK
    text = rijndael("mcrypt_generic", key, start, text + bytes([filling]) * filling)
    return len(wrapped).to_bytes(4, "little") + BLOCK.to_bytes(4, "little") + wrapped + start + text


operation, key_file, file = sys.argv[1:]
with open(key_file) as source:
    key_xml = source.read()
if operation == "decipher":
    with open(file, "rb") as source:
        sys.stdout.buffer.write(decipher(key_xml, source.read()))
else:
    with open(file, "wb") as target:
        target.write(encipher(key_xml, sys.stdin.buffer.read()))
