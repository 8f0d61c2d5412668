import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { guildPublicityConfigRef, guildPublicityRef } from './tables';

export type GuildPublicityRef = RowOf<typeof guildPublicityRef>;
export type GuildPublicityConfigRef = RowOf<typeof guildPublicityConfigRef>;

export const GuildPublicityRefMgr = refs(guildPublicityRef, { id: 'getGuildPublicityRef' });

const configs = refs(guildPublicityConfigRef, { id: 'getRow' });
export const GuildPublicityConfigRefMgr = {
  it: { getGuildPublicityConfig: (): GuildPublicityConfigRef | null => configs.it.getRow(1) },
};
