#pragma once

// The phases between the first picture and the first scene, in this order.
ENUM(StartupPhase, NetworkConnection, TimeSync, FirebaseInit, UserConsent, Authentication, GameConfigurations,
     MediationInit, GameStateLoad, AddressablesDownload, ContentUpdates, StoryAssets, PersonalOffers, PapOffers,
     CommonUI, GridItems, InAppStoreInit, SceneTransition)
