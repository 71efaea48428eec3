/*
 * Fills the two labels once, when the content is created; version 1.2.0 with build 34 reads "1.2.0
 * (34)".
 */
#include "ui/popups/AboutContent.h"

#include "core/BundleInfo.h"

void AboutContent::Describe(Description<AboutContent> &d)
{
	d.Base<PopupContent>();
	d.Field("labelAppName", &AboutContent::labelAppName);
	d.Field("labelVersion", &AboutContent::labelVersion);
}

void AboutContent::Created()
{
	labelAppName->SetText(BundleInfo::productName);
	labelVersion->SetText(std::string(BundleInfo::version) + " (" + std::to_string(BundleInfo::buildNumber) + ")");
}
