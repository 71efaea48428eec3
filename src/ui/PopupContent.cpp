/*
 * Brings the dashboard into the state that the template wants before a popup enters, and undoes
 * that once it has left. The exit status remembers what to undo.
 */
#include "ui/PopupContent.h"

#include "ui/Dashboard.h"

void PopupContent::Describe(Description<PopupContent> &d)
{
	d.Field("frame", &PopupContent::frame);
	d.Field("height", &PopupContent::height);
	d.Field("title", &PopupContent::title);
	d.Field("closeButton", &PopupContent::closeButton);
	d.Field("dashboard", &PopupContent::dashboardEnterStatus);
	d.Method("On_ButtonUp", &PopupContent::On_ButtonUp);
}

void PopupContent::OnWillEnterScreen()
{
	Dashboard *dashboard = Dashboard::Instance();
	if(!dashboard)
		return;
	using enum PopupDashboardStatus;
	// If the dashboard is already as wanted, nothing is noted, and the exit leaves it alone.
	if(dashboardEnterStatus == Show && !dashboard->IsShown()) {
		dashboardExitStatus = Hide;
		dashboard->Show(true);
	} else if(dashboardEnterStatus == Hide && dashboard->IsShown()) {
		dashboardExitStatus = Show;
		dashboard->Hide(true);
	}
}

void PopupContent::OnExitScreen()
{
	Dashboard *dashboard = Dashboard::Instance();
	if(!dashboard)
		return;
	if(dashboardExitStatus == PopupDashboardStatus::Show)
		dashboard->Show(true);
	else if(dashboardExitStatus == PopupDashboardStatus::Hide)
		dashboard->Hide(true);
	// A kept popup may be shown again; without this it could undo a change it did not make that
	// time.
	dashboardExitStatus = PopupDashboardStatus::DontTouch;
}
