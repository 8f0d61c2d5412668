import { garmentLayers } from '../clothes/pieces';
import { dressedPerson, figure } from '../figure';
import { lookOf } from '../head';
import { shop } from '../shops';
import {
  type Art,
  art,
  blurred,
  circle,
  ellipse,
  group,
  radialGradient,
  rect,
  verticalGradient,
  withAlpha,
} from '../svg';
import { flowerBed, plumBranch } from './foreground';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, skyline, tree } from './nature';
import { paving } from './street';

const look = lookOf('owner');
const clothes = [garmentLayers('shoes', 508112), garmentLayers('dress', 506112)];

/** The heroine from head to foot, as on the login screen. */
export const loginHeroine = (): Art => figure(look, clothes);

/** Draws the background of the login screen: the heroine in front of the shops at sunrise. */
export function login(): Art {
  const sideShops = (
    [
      ['boutique', -70, 0.98],
      ['emporium', 468, 0.98],
    ] as const
  ).map(([name, x, scale]) => group(shop(name).body, { x, y: sceneTop + 560 - 60, scale }));
  return art(
    750,
    sceneHeight,
    daySky(750, true) +
      circle(375, sceneTop + 420, 380, radialGradient('#fff6d8', '#ffe9c080@40', '#ffe9c000')) +
      cloud(110, sceneTop + 210, 1.2) +
      cloud(640, sceneTop + 280, 1.4) +
      hills(750, sceneTop + 640, 170, '#cfd3e4', 'login') +
      group(skyline(750, sceneTop + 690, '#e9bfcc', 'login town'), { opacity: 0.8 }) +
      group(
        tree(250, sceneTop + 900, 1.3, '#9ad19a', '#f9b3c2') +
          tree(506, sceneTop + 900, 1.3, '#9ad19a', '#f9b3c2') +
          sideShops.join(''),
      ) +
      rect(0, sceneTop + 900, 750, 700, 0, '#f3d5bd') +
      group(paving(sceneTop + 900, 700, 750), { opacity: 0.66 }) +
      ellipse(375, sceneTop + 1120, 190, 26, '#4a274040', blurred(10)) +
      ellipse(375, sceneTop + 640, 300, 420, withAlpha('#fff6d8', 0.82), blurred(40)) +
      group(dressedPerson(look, clothes), { x: 375, y: sceneTop + 512, scale: 1.5 }) +
      group(plumBranch(false) + plumBranch(true), { y: sceneTop - 20 }) +
      petalsInAir(210, sceneHeight, 16, 'left petals') +
      group(petalsInAir(210, sceneHeight, 16, 'right petals'), { x: 540 }) +
      rect(0, sceneTop + 860, 750, 700, 0, verticalGradient('#d8587c00', '#c0507464')) +
      flowerBed(0, false) +
      flowerBed(750, true),
  );
}
