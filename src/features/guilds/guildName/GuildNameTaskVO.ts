import type { RowOf } from '#data/ref/table';
import { claimCountOf } from '#features/guilds/guildMass/GuildTaskRules';
import { GuildTaskVO } from '#features/guilds/guildMass/GuildTaskVO';
import type { CmdDyGuildNameInfo, CmdTaskInfoVO } from '#protocol/net';
import type { guildSameNameTaskRef } from './tables';

export type GuildSameNameTaskRef = RowOf<typeof guildSameNameTaskRef>;

/** Task of the guild affix activity. */
export class GuildNameTaskVO extends GuildTaskVO<GuildSameNameTaskRef> {
  readonly type: number;

  constructor(row: GuildSameNameTaskRef, info: CmdTaskInfoVO, guild: CmdDyGuildNameInfo | null) {
    super(row, info, claimCountOf(guild?.memberCount ?? [], row.refId) >= row.rewardCount);
    this.type = row.type;
  }
}
