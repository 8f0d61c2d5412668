import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { atThisHour } from './StreetLight';

const GROUNDS = [1, 2, 3, 4];
const SHOPS = [1, 2, 3, 4, 5, 6, 7, 8];

/** The large pictures of the street, while she still looks at something else. */
export function fetchStreet(): void {
  const { getMainHallBg, getMainHallBoat, getMainHallBridge, getMainHallShop } = BigResPathUtils;
  const pictures = [
    ...GROUNDS.map(getMainHallBg),
    getMainHallBoat(),
    getMainHallBridge(),
    ...SHOPS.map(getMainHallShop),
  ];
  fetchAhead(pictures.map(atThisHour));
}
