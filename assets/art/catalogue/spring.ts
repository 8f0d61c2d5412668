import {
  basket,
  envelope,
  fallingPacket,
  festiveStreet,
  guestOnBalcony,
  hangingScroll,
  headRing,
  newYearChest,
  packetButton,
  packetPrints,
  packetTree,
  paperWord,
  partSign,
  printed,
  ribbonTree,
  scrollGate,
  springFair,
  springPacket,
} from '../scenes/spring';
import type { Rule } from './request';

const WORDS = '春到福来花开五谷丰万家灯';
const parts = [packetTree, ribbonTree, scrollGate] as const;

/** Pictures of the spring festival. */
export const springRules: readonly Rule[] = [
  [/^ui\/spring\/street$/, festiveStreet],
  [/^ui\/spring\/fair$/, springFair],
  [/^ui\/spring\/part_\d$/, ({ number }) => parts.at((number - 1) % parts.length)!()],
  [/^single\/spring\/guest\//, ({ name }) => guestOnBalcony(name, false)],
  [/^single\/spring\/waving\//, ({ name }) => guestOnBalcony(name, true)],
  [/^ui\/spring\/basket$/, basket],
  [/^ui\/spring\/envelope$/, envelope],
  [/^ui\/spring\/ring/, ({ name }) => headRing(name === 'ring_special')],
  [/^ui\/spring\/scroll$/, hangingScroll],
  [/^ui\/spring\/cjhd_01/, ({ dim }) => partSign(!dim)],
  [/^ui\/spring\/cjhd_03/, ({ dim }) => newYearChest(dim)],
  [/^ui\/spring\/cjhd_07/, ({ dim }) => packetButton(dim)],
  [/^single\/springRain\/cjhd_01/, ({ dim }) => fallingPacket(dim)],
  [
    /^single\/spring\//,
    ({ name }) => springPacket('#e8505a', printed(packetPrints.find((print) => print === name) ?? 'lantern')),
  ],
  [/^icon\/item\/springWord\d+$/, ({ number }) => paperWord(WORDS[number - 1] ?? '福')],
];
