/*
 * Describes groups of pictures as strategies, each with a name, the labels to download and a
 * condition. Most groups differ only in their label, so a template makes them. Two need data from
 * the running game: one waits for an episode, the other builds its label from the current
 * sketchbook.
 */
#pragma once
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// Decides whether this player needs some of the pictures in the next hours. They are downloaded in the order in which
// the strategies are registered.
class IAssetsDownloadStrategy {
public:
    virtual ~IAssetsDownloadStrategy() = default;
    virtual std::string StrategyName() const = 0;
    // The name doubles as the only label unless a strategy overrides this.
    virtual std::vector<std::string> Labels() const { return {StrategyName()}; }
    virtual bool ShouldDownloadNow() const { return true; }
};

// Each label makes a type of its own, so the strategies can be registered separately. The
// parameter is a reference to a named constant, because a string literal cannot be a template
// argument.
template <const char* const& Label> class LabelDownloadStrategy : public Service, public IAssetsDownloadStrategy {
    std::string StrategyName() const override { return Label; }
};
using CommonAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::Common>;
using SketchbookCommonAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::SketchbookUI>;
using ItemsAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::Items>;
using PopupsAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::Popups>;
using CalendarAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::Calendar>;
using StoryAssetDownloadStrategy = LabelDownloadStrategy<AssetPath::Story>;
using SpinWheelAssetsDownloadStrategy = LabelDownloadStrategy<AssetPath::SpinWheel>;

// Starts one episode before the challenge opens.
class DailyChallengeAssetsDownloadStrategy : public LabelDownloadStrategy<AssetPath::DailyChallenge> {
public:
    bool ShouldDownloadNow() const override {
        auto release = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::DailyChallenge);
        // With a release in episode 12, this is true from episode 11 on. Without a release it
        // stays false.
        return release && _tasksDataProvider->CurrentEpisodeId() >= *release - 1;
    }

private:
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
};

// The pictures of the current sketchbook.
class SketchbookAlbumAssetsDownloadStrategy : public Service, public IAssetsDownloadStrategy {
public:
    std::string StrategyName() const override { return AssetPath::Sketchbook; }
    std::vector<std::string> Labels() const override {
        // Asks for the id at each call, so the label follows the player to the next sketchbook
        // while the strategy's name stays the same.
        return {AssetPath::SketchbookAlbum(_sketchBookDataProvider->CurrentSketchBookID())};
    }

private:
    Inject<ISketchBookDataProvider> _sketchBookDataProvider;
};
