import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { Second } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdGuildBargainActivityVO } from '#protocol/net';
import { guildBargainGiftRef } from './tables';

export type GuildBargainGiftRef = RowOf<typeof guildBargainGiftRef>;

export const GuildBargainGiftRefMgr = refs(guildBargainGiftRef, { id: 'rowOf', all: 'getAllRefs' });

/** Server time at which a guild bargain ends. */
export const bargainEnd = ({ startTime }: CmdGuildBargainActivityVO): number =>
  longToNumber(startTime) + (GuildBargainGiftRefMgr.it.getAllRefs()[0]?.duration ?? 0) * Second;
