#pragma once
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/network/DownloadProgressInfo.h"

// What the splash shows of a download. While nobody knows the size it says what it always says.
inline void ReportDownload(const IStartupStep::Progress& progress, const DownloadProgressInfo& info) {
    if (progress && info.TotalBytes > 0) progress(info.Progress, "DOWNLOADING ASSETS " + info.GetFormattedSize());
}
