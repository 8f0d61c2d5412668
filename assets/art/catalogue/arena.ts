import {
  arenaArrow,
  arenaGallery,
  arenaHall,
  arenaLectern,
  arenaLotus,
  arenaResult,
  arenaSpeaker,
} from '../scenes/arena';
import { personOfAvatar } from './kit';
import type { PictureRule } from './request';

export const arenaPictureRules: readonly PictureRule[] = [
  [/^ui\/arena\/hall$/, arenaHall],
  [/^ui\/arena\/gallery_\d$/, ({ number }) => arenaGallery(number)],
  [/^ui\/arena\/arena_icon_lotus_0\d$/, ({ number }) => arenaLotus(number + 1)],
  [/^ui\/arena\/speaker\/\d+$/, ({ name }) => arenaSpeaker(personOfAvatar(name))],
  [/^ui\/arena\/lectern$/, arenaLectern],
  [
    /^ui\/arena\/(?:attack|defense)(?:Victory|Fail)$/,
    ({ name }) => arenaResult(/Victory/.test(name), /attack/.test(name)),
  ],
  [/^ui\/arena\/(?:rise|fall)$/, ({ name }) => arenaArrow(name === 'rise')],
];
