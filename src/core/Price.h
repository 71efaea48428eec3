#pragma once

#include <string>

// What a shop asks for something, in the player's own currency.
struct Price {
	// As the shop writes it; may be empty.
	std::string text;
	double amount = 0.;
	std::string currencyCode; // "EUR"
};
