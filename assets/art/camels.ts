import { shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect } from './solids';
import { circle, group } from './svg';

export const camelLooks = [
  { coat: '#e6b27a', cloth: '#f2605a' },
  { coat: '#f0c898', cloth: '#5aa9e8' },
  { coat: '#d99f68', cloth: '#5cc48c' },
] as const;
type Look = (typeof camelLooks)[number];

/** Horizontal positions of a camel's four legs. The first two are on the far side. */
export const camelLegPositions = [-17, 15, -11, 20] as const;
export const camelHipY = -32;

/** Body of a camel that looks to the left. The ground below it is at 0, 0. */
export const camelBody = ({ coat, cloth }: Look): string =>
  shadedLine('M27 -44Q35 -36 30 -24', coat, 4) +
  shadedPath('M-22 -44Q-15 -74 -5 -54Q1 -50 6 -54Q15 -76 24 -44Z', coat, 34) +
  shadedEllipse(1, -40, 27, 14, coat) +
  shadedLine('M-21 -42Q-37 -34 -37 -62', coat, 11) +
  shadedEllipse(-43, -66, 11, 7, coat) +
  shadedCircle(-35, -74, 3.4, coat) +
  circle(-44, -68, 2, '#5b3437') +
  shadedPath('M-13 -50Q0 -44 15 -50L17 -30Q0 -24 -15 -30Z', cloth, 24) +
  shadedCircle(-15, -28, 3, '#ffd674') +
  shadedCircle(17, -28, 3, '#ffd674');

/** Leg of a camel. The hip is at 0, 0. */
export const camelLeg = ({ coat }: Look): string => shadedRect(-3.6, -3, 7.2, 3 - camelHipY, 3.4, coat);

export function camel(look: Look): string {
  const legs = camelLegPositions.map((x) => group(camelLeg(look), { x, y: camelHipY }));
  return legs.slice(0, 2).join('') + camelBody(look) + legs.slice(2).join('');
}
