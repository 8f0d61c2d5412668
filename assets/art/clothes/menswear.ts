import { type Arms, arms, WAIST } from '../body';
import type { Layers } from '../figure';
import { darker, dice, line, path, stroke } from '../svg';
import { clothOf } from '../wardrobe';
import { bodice, necks } from './bodices';
import { bow } from './cloth';
import { coat, coatParts } from './coats';
import { trousers } from './dresses';
import { shoeParts, shoes } from './shoes';
import { flares, hems, lengths, shapes, skirt } from './skirts';
import { reaches, sleeveCuts, sleeves } from './sleeves';

const suitings = ['#5a7fb8', '#4f8f86', '#8a5a78', '#6a6fa8', '#b5705a'] as const;

/** A man's outfit: suit, long tunic or waistcoat. */
export function menswear(seed: string | number, pose: Arms = arms): readonly Layers[] {
  const roll = dice(`menswear ${seed}`);
  const main = roll.pick(suitings);
  const trim = roll.pick(['#f6d28a', '#fff0cf', '#ffd9a8', '#ffe0ea', '#fff2d8']);
  const cloth = {
    ...clothOf(9),
    dyes: [main, darker(main, 0.2), trim, trim],
    weave: 'wool',
    ornament: 'none',
  } as const;
  const white = { ...cloth, dyes: ['#fffaf2', '#f0dcc8', '#fffaf2', '#c9505a'], weave: 'cotton' } as const;
  const long = { sleeve: sleeveCuts.tight, reach: reaches.long };
  const common = [
    trousers({ ...cloth, dyes: [darker(main, 0.25), main, trim, trim] }, true),
    shoes(
      {
        toe: shoeParts.toe.round,
        shaft: shoeParts.shaft.tied,
        finish: shoeParts.finish.laces,
        sole: shoeParts.sole.flat,
      },
      { ...cloth, dyes: ['#7a5044', '#7a5044', trim, trim] },
    ),
  ];
  const style = Math.floor(roll.between(0, 3));
  if (style === 1) {
    const tunic = bodice(necks.stand, cloth, 240);
    const shape = { shape: shapes.slim, flare: flares.easy - 14, length: lengths.calf - 30, hem: hems.even, tiers: 1 };
    return [
      ...common,
      {
        skirt: skirt({ ...shape, print: 'plain' }, cloth, WAIST),
        torso: tunic.torso,
        sleeves: sleeves(long, cloth, pose),
        neckwear: tunic.neckwear + line('M0 100V330', trim, 3),
      },
    ];
  }
  const tie = path('M-7 112H7L10 178L0 194L-10 178ZM-8 100H8L6 112H-6Z', '#c9505a', stroke('#9d3c48', 1.4));
  const { torso, neckwear } = bodice(necks.collar, white, 246);
  const shirt: Layers = {
    torso,
    sleeves: sleeves(long, white, pose),
    neckwear: neckwear + (style === 0 ? tie : bow(0, 118, 0.36, '#c9505a')),
  };
  const { cut, length, collar } = coatParts;
  const over = { cut: style === 0 ? cut.open : cut.waistcoat, length: length.short, collar: collar.lapels };
  return [...common, shirt, coat(over, cloth, pose)];
}
