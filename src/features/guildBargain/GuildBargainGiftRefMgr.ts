import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { guildBargainGiftRef } from './tables';

export type GuildBargainGiftRef = RowOf<typeof guildBargainGiftRef>;

export const GuildBargainGiftRefMgr = refs(guildBargainGiftRef, { id: 'rowOf', all: 'getAllRefs' });
