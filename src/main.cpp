#include "app/start/StartGame.h"
#include "engine/platform/Application.h"

int main()
{
	if(!Application::Start({.title = "Vorlik Wardens"}))
		return 1;
	StartGame();
	Application::Run();
	Application::Stop();
}
