import { host } from '#framework/config/host';

const folder = (): string => (host.isMiniGame ? 'wx' : 'ui');
const twoDigits = (n: number): string => `${n}`.padStart(2, '0');

/** Where the large pictures of the main scenes lie. */
export const BigResPathUtils = {
  getMainHallBg: (n: number): string => `${folder()}/bg/maincity_bg_${twoDigits(n)}.jpg`,
  getMainHallBoat: (): string => `${folder()}/bg/maincity_building_xml.png`,
  getBuildingPath: (name: string): string => `${folder()}/bg/${name}.png`,
};
