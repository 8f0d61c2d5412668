import type { IconName } from '../icons';
import {
  flag,
  guildStronghold,
  litWindow,
  quayLanterns,
  riverBackdrop,
  riverBoat,
  riverTown,
  riverValley,
  townEmblem,
  weatherParticles,
} from '../scenes/river';
import { fallbackTints, token } from './marks';
import { choose, type PictureRule } from './request';

/** Colours of flags: the player's own, those of the same guild, and all others. */
const FLAGS: Readonly<Record<string, string>> = { mine: '#5aa9e8', guild: '#4fbf72', other: '#e8806a' };

const WEATHER: Readonly<Record<string, IconName>> = { ty: 'sun', dy: 'cloud', df: 'wind', xy: 'rain', xx: 'snow' };

/** Pictures of the guild war for the towns along the river. */
export const riverPictureRules: readonly PictureRule[] = [
  [/^ui\/invest\/river$/, riverValley],
  [/^ui\/invest\/gate$/, riverBackdrop],
  [
    /^single\/invest\/kfshtz_05_\d$/,
    ({ number }) => token(choose(['hourglass', 'moon', 'trophy'] as const, number - 1), '#62b6ea'),
  ],
  [
    /^ui\/invest\/kfshtz_tq_\w\w$/,
    ({ name, path }) => token(WEATHER[name.slice(-2)] ?? 'sun', choose(fallbackTints, path)),
  ],
  [/^single\/invest\/town-\d$/, ({ number }) => riverTown(number)],
  [/^ui\/invest\/emblem-\d$/, ({ number }) => townEmblem(number)],
  [/^ui\/invest\/stronghold-\d$/, ({ number }) => guildStronghold(number)],
  [/^ui\/invest\/window$/, litWindow],
  [/^ui\/invest\/lanterns$/, quayLanterns],
  [/^ui\/invest\/boat$/, riverBoat],
  [/^ui\/invest\/(?:cloud|petal|drop|flake)$/, ({ name }) => weatherParticles[name]!()],
  [/^ui\/invest\/flag-/, ({ name }) => flag(FLAGS[name.slice('flag-'.length)] ?? FLAGS.other!)],
];
