#include <iostream>

#include "core/Crypto.h"
#include "engine/base/Files.h"

// Makes a new key for the game data that this build ships, and writes it to the file named.
int main(int count, char **arguments)
{
	if(count != 2 || *arguments[1] == '-') {
		std::cerr << "use: " << arguments[0] << " FILE\n";
		return 1;
	}
	return AtomicFile::Replace(arguments[1], Crypto::MakeKey()) ? 0 : 1;
}
