import { word } from '#assets/art/lettering';
import { burst, clear, flash, fourPointedStar, icon, lightRing, opaque, petal, pop, scatter } from './effectParts';
import { EffectBuilder } from './stage';

/** Opening effect of the red packet rain, a game at New Year: its title, and packets that fly in all directions. */
export function packetRainIntroEffect(): EffectBuilder {
  const { body, width, height } = word('红包雨', '#e8505a');
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('packet', icon('redPacket', 90), 96)
    .picture('spark', fourPointedStar(16), 40, 40, 1.4)
    .picture('word', `<g transform="translate(${-width / 2} ${-height / 2})">${body}</g>`, width, height, 1.6)
    .put('word', 'word', { scale: 1.7, color: clear });
  burst(stage, 'play', 'flash', 'flash', 0.4, 3.4, 0.6);
  scatter(stage, 'play', { picture: 'packet', count: 10, reach: 330, length: 1.5, from: 0.1, fall: 180 });
  scatter(stage, 'play', { picture: 'spark', count: 14, reach: 360, length: 1.2, from: 0.15 });
  stage
    .motion('play')
    .bone('word', 'scale', pop(0, 1))
    .color('word', [
      [0, opaque],
      [1.4, opaque],
      [1.8, clear],
    ]);
  return stage;
}

/** Effect for a tap on a falling red packet, which bursts into blossoms and coins. */
export function packetCaughtEffect(): EffectBuilder {
  const stage = new EffectBuilder()
    .picture('wave', lightRing, 150)
    .picture('petal', petal, 34, 34, 1.5)
    .picture('coin', icon('coin', 40), 44, 44, 1.2);
  burst(stage, 'play', 'wave', 'wave', 0.2, 1.2, 0.4);
  scatter(stage, 'play', { picture: 'petal', count: 7, reach: 84, length: 0.55, fall: 14 });
  scatter(stage, 'play', { picture: 'coin', count: 4, reach: 70, length: 0.6, fall: 30 });
  return stage;
}

/** Flash that is shown when a caught red packet lands in the basket. */
export function packetInBasketEffect(): EffectBuilder {
  const stage = new EffectBuilder().picture('flash', flash, 204).picture('spark', fourPointedStar(14), 36, 36, 1.3);
  burst(stage, 'play', 'flash', 'flash', 0.3, 1.1, 0.35);
  scatter(stage, 'play', { picture: 'spark', count: 6, reach: 90, length: 0.45 });
  return stage;
}
