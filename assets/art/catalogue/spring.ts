import {
  drawPacketSealIcon,
  fairSign,
  fallingPacket,
  festiveStreet,
  guestOnBalcony,
  hangingScroll,
  newYearChest,
  packetBasket,
  packetHeadFrame,
  packetSealIcons,
  packetTree,
  paperWord,
  ribbonTree,
  scrollGate,
  springEnvelope,
  springFair,
  springPacket,
  springPacketSeal,
} from '../scenes/spring';
import type { PictureRule } from './request';

const WORDS = '春到福来花开五谷丰万家灯';
const parts = [packetTree, ribbonTree, scrollGate] as const;

/** Pictures of the spring festival. */
export const springPictureRules: readonly PictureRule[] = [
  [/^ui\/spring\/street$/, festiveStreet],
  [/^ui\/spring\/fair$/, springFair],
  [/^ui\/spring\/part_\d$/, ({ number }) => parts.at((number - 1) % parts.length)!()],
  [/^single\/spring\/guest\//, ({ name }) => guestOnBalcony(name, false)],
  [/^single\/spring\/waving\//, ({ name }) => guestOnBalcony(name, true)],
  [/^ui\/spring\/basket$/, packetBasket],
  [/^ui\/spring\/envelope$/, springEnvelope],
  [/^ui\/spring\/ring/, ({ name }) => packetHeadFrame(name === 'ring_special')],
  [/^ui\/spring\/scroll$/, hangingScroll],
  [/^ui\/spring\/cjhd_01/, ({ dim }) => fairSign(!dim)],
  [/^ui\/spring\/cjhd_03/, ({ dim }) => newYearChest(dim)],
  [/^ui\/spring\/cjhd_07/, ({ dim }) => springPacketSeal(dim)],
  [/^single\/springRain\/cjhd_01/, ({ dim }) => fallingPacket(dim)],
  [
    /^single\/spring\//,
    ({ name }) =>
      springPacket('#e8505a', drawPacketSealIcon(packetSealIcons.find((print) => print === name) ?? 'lantern')),
  ],
  [/^icon\/item\/springWord\d+$/, ({ number }) => paperWord(WORDS[number - 1] ?? '福')],
];
