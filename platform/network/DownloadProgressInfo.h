#pragma once

// The progress of a download, for progress bars and texts.
struct DownloadProgressInfo {
    float Progress = 0;                          // 0 to 1
    int64_t DownloadedBytes = 0, TotalBytes = 0; // a total of 0 or less is unknown
    float DownloadSpeedBytesPerSecond = 0;

    void Reset(float progress) { *this = {progress}; }
    std::string GetFormattedSize() const { // "512.0 KB / 2.00 MB"
        return TotalBytes > 0 ? FormatSize(DownloadedBytes) + " / " + FormatSize(TotalBytes) : "";
    }
    std::string GetFormattedSpeed() const { return FormatSize(int64_t(DownloadSpeedBytesPerSecond)) + "/s"; }

    static std::string FormatSize(int64_t bytes) {
        constexpr int64_t Kb = 1024, Mb = Kb * Kb;
        if (bytes >= Mb) return Format("%.2f MB", double(bytes) / Mb);
        return bytes >= Kb ? Format("%.1f KB", double(bytes) / Kb) : "0.00 KB";
    }
};
