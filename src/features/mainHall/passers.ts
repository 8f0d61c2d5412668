import type { MainHallViewUI } from '#ui/mainHall/MainHallView';
import { MainLittlePeopleAnimationMgr } from './MainLittlePeopleAnimationMgr';

const MOST = 30;
const SKINS = 15;
/** Of how many people one speaks now and then: more would be a crowd of bubbles. */
const SPEAKERS = 5;

/** People stroll along both quays and over the bridges: the more shops are open, the busier the street. */
export function fillStreet(ui: MainHallViewUI, openShops: number, already: number): number {
  const wanted = Math.min(MOST, 12 + openShops * 3);
  const quays = [ui.boxUpperStreet, ui.boxLowerStreet];
  const bridges = [ui.boxBridge1, ui.boxBridge2, ui.boxBridge3];
  for (let i = already; i < wanted; i++) {
    const crosses = i % 6 === 5;
    const parent = crosses ? bridges[((i / 6) % bridges.length) | 0]! : quays[i % quays.length]!;
    const place = { x: Math.random() * parent.width, y: Math.random() * parent.height };
    const skin = `zc_${`${((i * 4) % SKINS) + 1}`.padStart(2, '0')}`;
    MainLittlePeopleAnimationMgr.ins().addAnimationToParent(skin, parent, place, {
      cycle: crosses ? 'vertical' : 'horizontal',
      scale: crosses ? 0.8 : 0.92,
      ...(i % SPEAKERS === 0 && { talk: ui.boxWordAnimation }),
    });
  }
  return Math.max(already, wanted);
}
