import type { RowOf } from '#data/ref/table';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { CmdMemberType, type CmdTaskGuildRewardVO, type CmdTaskInfoVO } from '#protocol/net';
import { claimCountOf } from './GuildTaskRules';
import { GuildTaskVO } from './GuildTaskVO';
import type { guildMassTaskRef } from './tables';

/** Row with a task that the members of a guild complete together. */
export type GuildMassTaskRef = RowOf<typeof guildMassTaskRef>;

const isPresident = (): boolean => GuildProxy.re.powerType === CmdMemberType.PRESIDENT;

/** Shared guild task with different rewards for the president and the members. */
export class GuildMassTaskVO extends GuildTaskVO<GuildMassTaskRef> {
  constructor(row: GuildMassTaskRef, info: CmdTaskInfoVO, claims: CmdTaskGuildRewardVO | null) {
    const [taken, most] = isPresident()
      ? [claims?.presidentCount, row.rewardCount]
      : [claims?.memberCount, row.memberRewardCount];
    super(row, info, taken !== undefined && claimCountOf(taken, row.refId) >= most);
  }

  getPresident = isPresident;
}
