import { storyBackdrop } from '../backdrops/story';
import {
  bargainCard,
  bargainCardScene,
  bargainDuelBackground,
  bargainTable,
  cardLevelGem,
  gradeSeal,
  nextDealScene,
  tycoonBackground,
} from '../bargain';
import { iconArt } from '../icons';
import type { PictureRule } from './request';

/** Difference between the file number of a gem picture and the level that it shows: "dh_14" shows level 1. */
const GEM_NUMBER_OFFSET = 13;

const grades: Readonly<Record<string, string>> = {
  f: '#a596b4',
  e: '#5cc48c',
  c: '#5aa9e8',
  b: '#ab7be8',
  a: '#f9a03f',
  s: '#f0605c',
  ss: '#e8487e',
};

const last = (name: string): string => name.replace(/^.*[-_]/, '');

export const bargainPictureRules: readonly PictureRule[] = [
  [/^ui\/bargain\/card-/, ({ name }) => bargainCard(last(name))],
  [/^ui\/mainline\/map\/trick-/, ({ name }) => bargainCardScene(last(name))],
  [/^ui\/bargain\/dh_\d+$/, ({ number }) => cardLevelGem(number - GEM_NUMBER_OFFSET)],
  [/^ui\/bargain\/table$/, bargainTable],
  [/^ui\/bargain\/duel$/, bargainDuelBackground],
  [/^ui\/bargain\/next$/, nextDealScene],
  [/^ui\/bargain\/tycoon$/, tycoonBackground],
  [/^ui\/guildNoctivagant\/commerce_wg$/, () => iconArt('crown')],
  [
    /^ui\/guildNoctivagant\/commerce_/,
    ({ name }) => gradeSeal(last(name).toUpperCase(), grades[last(name)] ?? '#f9a03f'),
  ],
  [/^ui\/bargain\/[a-z]+-[a-z]+$/, ({ name }) => storyBackdrop(name)],
];
