import { load } from '#framework/util/load';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { atThisHour } from './StreetLight';

const GROUNDS = [1, 2, 3, 4];
const SHOPS = [1, 2, 3, 4, 5, 6, 7, 8];
/** It lies in the atlas of the buttons around. */
const BUTTON = 'ui/main/main_icon_task_01.png';

function largePictures(): string[] {
  const { getMainHallBg, getMainHallBoat, getMainHallBridge, getMainHallShop } = BigResPathUtils;
  const pictures = [
    ...GROUNDS.map(getMainHallBg),
    getMainHallBoat(),
    getMainHallBridge(),
    ...SHOPS.map(getMainHallShop),
  ];
  return [...pictures.map(atThisHour), BUTTON];
}

/** The large pictures of the street, while she still looks at something else, and then those of what follows it. */
export const fetchStreet = (next: readonly string[] = []): void => void fetchAhead([...largePictures(), ...next]);

/** The same for who waits to see it. Ends when all have come that can be had. */
export const loadStreet = (): Promise<unknown> => load(largePictures());
