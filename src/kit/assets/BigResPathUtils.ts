import { host } from '#framework/config/host';

const folder = (): string => (host.isMiniGame ? 'wx' : 'ui');

const single = (): string => (host.isMiniGame ? 'wx' : 'single');
const twoDigits = (n: number): string => `${n}`.padStart(2, '0');

/** Where the large pictures of the main scenes lie. */
export const BigResPathUtils = {
  getMainHallBg: (n: number): string => `${folder()}/bg/maincity_bg_${twoDigits(n)}.jpg`,
  getMainHallBoat: (): string => `${folder()}/bg/maincity_building_xml.png`,
  getMainShopBg: (n: number): string => `${folder()}/bg/mainshop_bg_${twoDigits(n)}.jpg`,
  getHomeBg: (n: number): string => `${folder()}/bg/mainhome_${twoDigits(n)}.jpg`,
  getBuildingPath: (name: string): string => `${folder()}/bg/${name}.png`,
  getIndustrySceneBg: (): string => `${single()}/bg/industryBg.jpg`,
  getMainlineMapBg: (n: number): string => `${folder()}/bg/dt_${n}.jpg`,
  getMainlineBuilding: (n: number): string => `${folder()}/bg/map_house_${n}.png`,
  getGuildNoctivagantBg: (): string => `${folder()}/bg/shyy.jpg`,
  getFarmBg: (): string => `${folder()}/farm/zyxt.jpg`,
};
