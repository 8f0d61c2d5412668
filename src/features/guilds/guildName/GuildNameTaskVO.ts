import type { RowOf } from '#data/ref/table';
import { claimCountOf } from '#features/guilds/guildMass/GuildTaskRules';
import { GuildTaskVO } from '#features/guilds/guildMass/GuildTaskVO';
import type { CmdDyGuildNameInfo, CmdTaskInfoVO } from '#protocol/net';
import type { guildSameNameTaskRef } from './tables';

/** Row with a guild task of the activity in which members add a common word to their names. */
export type GuildSameNameTaskRef = RowOf<typeof guildSameNameTaskRef>;

/** Guild task of the activity in which members add a common word (the affix) to their names. */
export class GuildNameTaskVO extends GuildTaskVO<GuildSameNameTaskRef> {
  readonly type: number;

  constructor(row: GuildSameNameTaskRef, info: CmdTaskInfoVO, guild: CmdDyGuildNameInfo | null) {
    super(row, info, claimCountOf(guild?.memberCount ?? [], row.refId) >= row.rewardCount);
    this.type = row.type;
  }
}
