/*
 * Starts the platform, then the game's services, and runs until the application ends; a FileError
 * is logged and shown, and the exit code is 0 once the services were created.
 */
#include "app/start/StartGame.h"
#include "core/BundleInfo.h"
#include "core/Crypto.h"
#include "engine/base/Log.h"
#include "engine/platform/Application.h"
#include "engine/platform/Window.h"

int main()
{
	if(!Application::Start({.title = BundleInfo::productName}))
		return 1;
	std::unique_ptr<Services> services;
	try {
		services = StartGame();
		Application::Run();
	} catch(const FileError &error) {
		Log::Error(error.what());
		Window::ShowError(BundleInfo::productName, error.what());
	}
	Application::Stop();
	return services ? 0 : 1;
}
