import { host } from '#framework/config/host';

const folder = (): string => (host.isMiniGame ? 'wx' : 'ui');

const single = (): string => (host.isMiniGame ? 'wx' : 'single');
/** File names of the shop pictures in the street, in the order in which the shops unlock. */
const SHOPS = [
  'maincity_building_cxf',
  'maincity_building_zxj',
  'mainshop_building_kz',
  'maincity_building_yhc',
  'mainshop_building_zxj',
  'mainshop_building_yzp',
  'mainshop_building_zhp',
  'mainshop_building_jst',
] as const;
const twoDigits = (n: number): string => `${n}`.padStart(2, '0');

/** Paths of the large pictures in the main scenes. Mini-game hosts load smaller versions from a separate folder. */
export const BigResPathUtils = {
  getMainHallBg: (n: number): string => `${folder()}/bg/maincity_bg_${twoDigits(n)}.jpg`,
  getMainHallBoat: (): string => `${folder()}/bg/maincity_building_xml.png`,
  getMainHallShop: (n: number): string => BigResPathUtils.getBuildingPath(SHOPS[n - 1]!),
  getMainHallBridge: (): string => 'ui/kit/scene/streetBridge.png',
  /** Returns the path of a picture's night version. */
  getEvening: (path: string): string => path.replace(/(?=\.\w+$)/, '-evening'),
  getMainShopBg: (n: number): string => `${folder()}/bg/mainshop_bg_${twoDigits(n)}.jpg`,
  getCityBuilding: (name: string): string => BigResPathUtils.getBuildingPath(`maincity_building_${name}`),
  getHomeBg: (n: number): string => `${folder()}/bg/mainhome_${twoDigits(n)}.jpg`,
  getBuildingPath: (name: string): string => `${folder()}/bg/${name}.png`,
  getIndustrySceneBg: (): string => `${single()}/bg/industryBg.jpg`,
  getMainlineMapBg: (n: number): string => `${folder()}/bg/dt_${n}.jpg`,
  getMainlineBuilding: (n: number): string => `${folder()}/bg/map_house_${n}.png`,
  // Don't call `folder()` here: the release build needs both folder names in this path to find the picture.
  getGuildNoctivagantBg: (): string => `${host.isMiniGame ? 'wx' : 'ui'}/bg/shyy.jpg`,
  getFarmBg: (): string => `${folder()}/farm/zyxt.jpg`,
};
