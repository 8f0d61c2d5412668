/** Easing function: maps elapsed time to progress, both from 0 to 1. Progress may overshoot. */
export type Ease = (t: number) => number;

const power =
  (n: number): Ease =>
  (t) =>
    t ** n;
const out =
  (into: Ease): Ease =>
  (t) =>
    1 - into(1 - t);
const inOut =
  (into: Ease): Ease =>
  (t) =>
    t < 0.5 ? into(2 * t) / 2 : 1 - into(2 - 2 * t) / 2;

const quadIn = power(2);
const cubicIn = power(3);
const quartIn = power(4);
const strongIn = power(5);
const circIn: Ease = (t) => 1 - Math.sqrt(1 - t * t);
const expoIn: Ease = (t) => (t <= 0 ? 0 : 2 ** (10 * (t - 1)));
const OVERSHOOT = 1.70158;
const backIn: Ease = (t) => t * t * ((OVERSHOOT + 1) * t - OVERSHOOT);

const bounceOut: Ease = (t) => {
  const k = 7.5625;
  if (t < 1 / 2.75) return k * t * t;
  if (t < 2 / 2.75) return k * (t - 1.5 / 2.75) ** 2 + 0.75;
  if (t < 2.5 / 2.75) return k * (t - 2.25 / 2.75) ** 2 + 0.9375;
  return k * (t - 2.625 / 2.75) ** 2 + 0.984375;
};

/** Swings around the end value with decreasing amplitude. */
const swingOut: Ease = (t) => 1 - Math.cos(t * 3 * Math.PI) * (1 - t) ** 2;

/** Easing functions by name. `…In` starts slowly, `…Out` ends slowly. */
export const ease = {
  linear: (t: number) => t,
  quadIn,
  quadOut: out(quadIn),
  quadInOut: inOut(quadIn),
  cubicIn,
  cubicOut: out(cubicIn),
  cubicInOut: inOut(cubicIn),
  quartIn,
  quartOut: out(quartIn),
  strongIn,
  strongOut: out(strongIn),
  circIn,
  circOut: out(circIn),
  expoIn,
  expoOut: out(expoIn),
  expoInOut: inOut(expoIn),
  backIn,
  backOut: out(backIn),
  bounceOut,
  swingOut,
} satisfies Record<string, Ease>;
