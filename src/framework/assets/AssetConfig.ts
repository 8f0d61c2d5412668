/** Resources that are never released. */
const ResidentAsset = [
  'effect/gongxihuode/gongxihuode.sk',
  'effect/gongxihuode/gongxihuode.png',
  'effect/daojukuang/daojukuang.sk',
  'effect/daojukuang/daojukuang.png',
  'res/atlas/ui/common/pj/wupin.atlas',
  'res/atlas/ui/common/pj/wupin.png',
  'res/atlas/ui/jgg.atlas',
  'res/atlas/ui/jgg.png',
  'res/atlas/ui/main.atlas',
  'res/atlas/ui/zjm.atlas',
  'ui/jgg/jgg_87.png',
  'ui/common/pmd.png',
  'res/atlas/ani/zhaomu.atlas',
  'res/atlas/ani/zhaomu.png',
  'res/atlas/ani/zhaomu1.atlas',
  'res/atlas/ani/zhaomu1.png',
  'res/atlas/ui/common.atlas',
  // Atlases with the controls that all screens share.
  'res/atlas/ui/first.atlas',
  'res/atlas/ui/early.atlas',
  'res/atlas/ui/kit.atlas',
];

/**
 * Skeleton animation files of characters and their clothes. `SpineManager` frees these files some time after their last
 * use.
 */
const FIGURE = /\/sk\.(?:txt|png)$/;

/**
 * Views that use much memory. Closing one of them triggers garbage collection, and so does opening a view of
 * `bigSceneSwitchList`.
 */
const viewCloseList = [
  'FightView',
  'TalentRecruitView',
  'WishTreeView',
  'DressMainView',
  'IndustryMain',
  'MainlineMapView',
  'ClothingSuitShowView',
  'DressSuitUpgradeView',
  'SoulmatePlayerMainDialog',
];
const bigSceneSwitchList = ['HomeView', 'MainShopView', 'IndustryMain', 'MainlineMapView', 'OpeningView2'];

const has = (list: readonly string[]): ((name: string) => boolean) => {
  const names = new Set(list);
  return (name) => names.has(name);
};

const isResident = has(ResidentAsset);

export const AssetConfig = {
  JSON_VERSION: 'version.json',
  /** Plain-text form of `version.json`: each path is followed by a line with its versioned name. */
  JSON_VERSION_NEW: 'versionNew.json',
  JSON_FILECONFIG: 'fileconfig.json',
  /** Pictures of the login screen, loaded before all others. */
  FIRST_PICTURES: ['res/atlas/ui/first.atlas', 'res/atlas/ui/first.png', 'ui/kit/scene/login.png'],
  /** Whether a resource stays loaded when the views that use it close. */
  isResident: (path: string): boolean => isResident(path) || FIGURE.test(path),
  inViewCloseList: has(viewCloseList),
  inBigSceneSwitchList: has(bigSceneSwitchList),
} as const;
