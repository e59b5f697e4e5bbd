"""Which groups of content there are, where the app expects them, and which sources fill them."""

AUTO = "Assets/App/ExternalAssets/AutoAAS"
INDEXES = f"{AUTO}/AutoAAS/DBs"
ATLAS_INDEXES = f"{AUTO}/AutoAtlas/DBs"
ATLAS_FOLDER = f"{AUTO}/AutoAtlas/GeneratedAtlas"
UI_ATLAS_FOLDER = f"{ATLAS_FOLDER}/AutoAtlasUI"
FLAT = "Assets/2D_Data/2DAASAssets"
ROOMS = "Assets/3D_Data/3DAASAssets"

# Group: (address of its folder, [(source folder, files, ending in place of .txt)]). Cue sheets come by themselves.
ASSET_GROUPS = {
    "SDVoices": (f"{AUTO}/ToByteFiles/SDVoices", []),
    "SDBGM": (f"{AUTO}/ToByteFiles/SDBGM", []),
    "SDSoundFX": (f"{AUTO}/ToByteFiles/SDSoundFX", []),
    "2DMainVisualImages": (f"{FLAT}/2DMainVisualImages", [("2DMainVisualImages", "*.bytes", "")]),
    "2DBoyfriendPhotos": (f"{FLAT}/2DBoyfriendPhotos", [("Portraits", "*.png", "")]),
    "2DBackgroundImages": (f"{FLAT}/2DBackgroundImages", [("ScenarioBackgrounds", "*.png", "")]),
    "MRChapters": ("Assets/Story_Data/AASMRChapters/MRChapters", [("stories", "*_story_*.txt", ".chapter.asset")]),
    "MROruData": ("Assets/Story_Data/AASCharacterData/MROruData", [("ScenarioFigures", "stand_oru_*.png", "")]),
    "MRIbeData": ("Assets/Story_Data/AASCharacterData/MRIbeData", [("ScenarioFigures", "stand_ibe_*.png", "")]),
    "2DBoyfriendImages": (f"{FLAT}/2DBoyfriendImages", [("2DBoyfriendImages", "*.png", "")]),
    "MVPhoneCalls": (f"{AUTO}/ToByteFiles/MVPhoneCalls", [("movies/MVPhoneCalls", "*.bytes", "")]),
    "3DOruAssets": (f"{ROOMS}/3DOruAssets", [("rooms/3DOruAssets", "*", "")]),
    "3DIbeAssets": (f"{ROOMS}/3DIbeAssets", [("rooms/3DIbeAssets", "*", "")]),
    "3DRoomBackgroundImages": (f"{ROOMS}/3DRoomBackgroundImages", [("rooms/3DRoomBackgroundImages", "*", "")]),
    "3DPresentRoomAssets": (f"{ROOMS}/3DPresentRoomAssets", [("rooms/3DPresentRoomAssets", "*", "")]),
    "TextDB": ("Assets/Text_Data/TextAASAssets", [("texts", "localized.json", "")]),
    "BGMList": ("Assets/Text_Data/TextAASBGMList", [("sound", "BGMList.csv", "")]),
    "MRResources": ("Assets/Story_Data/AASMRResources", []),
    "2DCharacterImages": (f"{FLAT}/2DCharacterImages", []),
    "VersionFiles": ("Assets/AddressableAssetsData/VersionFiles", [("versions", "ResourceVersion.txt", "")]),
    "TextAssets": ("Assets/Text_Data/TextAASAssets", [("texts", "localized.json", "")]),
    "2DTrophyImages": (f"{FLAT}/2DTrophy/Images", [("2DTrophyImages", "*.png", "")]),
    "2DBoyfriendAnimation": (f"{FLAT}/2DBoyfriendAnimation", [("2DBoyfriendAnimation", "*.png", "")]),
    "2DStillImages": (f"{FLAT}/2DStillImages", [("2DStillImages", "*.png", "")]),
    "2DBannerImages": (f"{FLAT}/2DBannerImages", [("2DBannerImages", "*.png", "")]),
    "2DStoryThumbnails": (f"{FLAT}/2DStoryThumbnails", [("2DStoryThumbnails", "*.png", "")]),
    "BannerData": ("Assets/Text_Data/TextAASBannerData", [("banners", "*.json", "")]),
    "2DMemoryPictureThumbnails": (f"{FLAT}/2DMemoryPictureThumbnails", [("2DMemoryPictureThumbnails", "*.png", "")]),
    "2DStoreStoryThumbnails": (f"{FLAT}/2DStoreStoryThumbnails", [("2DStoreStoryThumbnails", "*.png", "")]),
    "2DTutorialTipsImages": (f"{FLAT}/2DTutorialTipsImages", [("2DTutorialTipsImages", "*.png", "")]),
    "2DTodayWords": (f"{FLAT}/2DTodayWords", [("2DTodayWords", "*.png", "")]),
}

# Group: address of the folder that its small pictures are named by.
ATLAS_GROUPS = {
    "UI": "Assets/Design/2D_Data/2D_Assets/UIImages",
    "2DDefaultUserIcons": f"{FLAT}/2DDefaultUserIcons",
    "2DBoyfriendIcons": f"{FLAT}/2DBoyfriendIcons",
    "2DStamps": f"{FLAT}/2DStamps",
    "2DCharacterImages": f"{FLAT}/2DCharacterImages",
    "2DTrophyThumbnails": f"{FLAT}/2DTrophy/Thumbnails",
    "2DStoreMerchandiseIcons": f"{FLAT}/2DStoreMerchandiseIcons",
    "2DStoreCampaignBanners": f"{FLAT}/2DStoreCampaignBanners",
    "2DPetImages": f"{FLAT}/2DPetImages",
}

# Shown before the first download: group, and which of its files.
PACKAGED_PICTURES = {
    "UI": ["*"],
    "Title": ["*"],
    "LoadingTips": ["*"],
    "2DPetImages": ["*"],
    "2DBoyfriendIcons": ["*"],
    "Portraits": ["*_phone.png"],
    "ScenarioFigures": ["*_normal.png", "*_happy.png", "*_shy.png"],
    "ScenarioBackgrounds": ["bg_room.png", "bg_study.png"],
}
