#pragma once
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/network/DownloadProgressInfo.h"

// Shows a download on the splash screen. As long as the size is unknown, the usual text stays.
inline void ReportDownload(const IStartupStep::Progress& progress, const DownloadProgressInfo& info) {
    if (progress && info.TotalBytes > 0) progress(info.Progress, "DOWNLOADING ASSETS " + info.GetFormattedSize());
}
