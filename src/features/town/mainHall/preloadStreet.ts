import { load } from '#framework/util/load';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { dayOrEveningPath } from './DayOrEveningPictures';

const GROUNDS = [1, 2, 3, 4];
const SHOPS = [1, 2, 3, 4, 5, 6, 7, 8];
/** Picture from the atlas of the main city's buttons: loading it loads the whole atlas. */
const BUTTON = 'ui/main/main_icon_task_01.png';

function largePictures(): string[] {
  const { getMainHallBg, getMainHallBoat, getMainHallBridge, getMainHallShop } = BigResPathUtils;
  const pictures = [
    ...GROUNDS.map(getMainHallBg),
    getMainHallBoat(),
    getMainHallBridge(),
    ...SHOPS.map(getMainHallShop),
  ];
  return [...pictures.map(dayOrEveningPath), BUTTON];
}

/** Preloads the street's large pictures in the background, then the files in `next`. */
export const preloadStreet = (next: readonly string[] = []): void =>
  void preloadPictures([...largePictures(), ...next]);

/** Loads the street's large pictures while the player waits. Resolves even if some of them fail to load. */
export const loadStreet = (): Promise<unknown> => load(largePictures());
