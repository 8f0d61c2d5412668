import { caravanGood } from '../caravanGoods';
import { caravanCamp } from '../scenes/caravanCamp';
import { caravanBale, caravanMap, caravanTown, diceCup, dieFace, forkSignpost } from '../scenes/silkRoad';
import { type Art, art, circle, group, path, rect } from '../svg';
import { token, tokenWith } from './marks';
import { choose, type PictureRule } from './request';

/** Icons of the events on the caravan's road: a choice, a call for help, a pedlar, a dice game. */
const ROAD_EVENTS = {
  jy: () => token('map', '#62b6ea'),
  zd: () => token('heart', '#f47a78'),
  sr: () => token('bag', '#fbb437'),
  xy: () => tokenWith('#a98be6', group(dieFace(5).body, { x: 20, y: 29, turn: -8, scale: 0.66 })),
} as const;

/** Arrow for a price above or below the usual one, 32 x 36. */
const trend = (isUp: boolean): Art => {
  const d = isUp ? 'M16 4L29 19H21V32H11V19H3Z' : 'M16 32L3 17H11V4H21V17H29Z';
  return art(32, 36, path(d, isUp ? '#82c872' : '#eb9292'));
};

const graphPoint = (tint: string): Art => art(40, 40, circle(20, 20, 19, tint) + circle(20, 20, 11, '#fffaee'));

/** Pictures of the caravan's journey. */
export const silkRoadPictureRules: readonly PictureRule[] = [
  [/^ui\/silkRoad\/road$/, caravanMap],
  [/^ui\/silkRoad\/town-\d$/, ({ number }) => caravanTown(number)],
  [/^ui\/silkRoad\/bale-\d$/, ({ number }) => caravanBale(number)],
  [/^ui\/silkRoad\/way-\d$/, ({ number }) => forkSignpost(number)],
  [/^ui\/silkRoad\/sczl_cdx_0\d$/, ({ number }) => dieFace(number)],
  [/^ui\/silkRoad\/cup$/, diceCup],
  [/^ui\/silkRoad\/camp$/, caravanCamp],
  [/\/com_arrow_(?:green|red)$/, ({ name }) => trend(name.endsWith('green'))],
  // Price graph: line and points
  [/^ui\/silkRoad\/sczl_img_24$/, () => art(24, 8, rect(0, 0, 24, 8, 4, '#f2b56a'))],
  [/^ui\/silkRoad\/sczl_img_23(?:_1)?$/, ({ dim }) => graphPoint(dim ? '#e0a868' : '#ff7800')],
  [
    /^ui\/silkRoad\/btn_sczl_/,
    ({ name }) =>
      (ROAD_EVENTS[name.slice(-2) as keyof typeof ROAD_EVENTS] ?? choose(Object.values(ROAD_EVENTS), name))(),
  ],
  [/^icon\/item\/caravan-\d+$/, ({ number }) => caravanGood(number)],
];
