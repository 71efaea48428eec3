/*
 * Builds bare answers that carry little more than the player's id. The failure is made from the
 * success, so both always hold server data.
 */
#include "services/BEResponse.h"

BEResponse BEResponse::EmptySuccess(const std::string &playerId)
{
	BEResponse response;
	response.isSuccess = true;
	response.serverData.emplace();
	response.serverData->playerId = playerId;
	response.serverData->valid = true;
	return response;
}

BEResponse BEResponse::EmptyFail(const std::string &playerId)
{
	BEResponse response = EmptySuccess(playerId);
	response.isSuccess = false;
	response.errorType = BEErrorType::Empty;
	response.serverData->valid = false;
	return response;
}
