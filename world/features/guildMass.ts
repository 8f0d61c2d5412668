import { guildMassTaskRef } from '#features/guildMass/tables';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import {
  CmdEnumActivityType,
  CmdMemberType,
  CmdRedPointType,
  type CmdTaskGuildRewardVO,
  TaskState,
} from '#protocol/net';
import type { Handlers } from '../handlers';
import { activity, type Run } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import { guildOf, jobIn, ownGuild, tellGuild } from '../kit/guilds';
import { type Counts, countsOf, GuildTasks, noClaims, type OwnClaims } from '../kit/guildTasks';
import { badge } from '../kit/redPoints';
import type { Player } from '../Player';
import type { World } from '../world';

interface Claims {
  readonly presidents: Counts;
  readonly members: Counts;
}

const mass = activity(CmdEnumActivityType.DyGuildMassTask, noClaims);
const tasks = new GuildTasks({
  name: 'mass',
  event: mass,
  rows: ({ rows }) => rows(guildMassTaskRef),
  fresh: (): Claims => ({ presidents: {}, members: {} }),
  tell(member, taskInfos) {
    member.tell(CmdCode.DyGuildMassTaskBc, { taskInfos });
    light.tell(member);
  },
});

type Row = ReturnType<typeof rowsOf>[number];
const rowsOf = ({ rows }: Run<OwnClaims>) => rows(guildMassTaskRef);

/** Whose rewards she takes from, and how many of each there are. */
function shareOf(player: Player, run: Run<OwnClaims>): readonly [taken: Counts, most: (row: Row) => number] {
  const guild = ownGuild(player);
  const { presidents, members } = tasks.workOf(player.world, guild, run);
  return jobIn(guild, player) === CmdMemberType.PRESIDENT
    ? [presidents, ({ rewardCount }) => rewardCount]
    : [members, ({ memberRewardCount }) => memberRewardCount];
}

const light = badge(CmdRedPointType.DyGuildTask, (player) => {
  const run = tasks.runOf(player);
  if (!run || !guildOf(player)) return false;
  const [taken, most] = shareOf(player, run);
  return rowsOf(run).some(
    (row) => tasks.info(player, run, row).state === TaskState.Achieved && (taken[row.refId] ?? 0) < most(row),
  );
});

function claimsOf(player: Player, run: Run<OwnClaims>): Body<CmdTaskGuildRewardVO> {
  const guild = guildOf(player);
  if (!guild) return {};
  const { presidents, members } = tasks.workOf(player.world, guild, run);
  return { presidentCount: countsOf(presidents), memberCount: countsOf(members) };
}

export const handlers: Handlers = {
  [CmdCode.DyGuildMassTaskInfo]: mass.always((player, _, run) => ({
    taskInfos: tasks.list(player, run),
    info: claimsOf(player, run),
  })),
  [CmdCode.DyGuildMassTaskReward]: mass.play((player, { refId }, run) => {
    const isPresident = jobIn(ownGuild(player), player) === CmdMemberType.PRESIDENT;
    const row = tasks.claim(player, run, refId, ...shareOf(player, run));
    const rewards = grant(player, goodsOf(isPresident ? row.reward : row.memberReward));
    tellGuild(player.world, ownGuild(player), CmdCode.DyTaskGuildRewardBc, { info: claimsOf(player, run) });
    light.tell(player);
    return { taskInfo: tasks.info(player, run, row), rewards };
  }),
};

export const start = (world: World): void => tasks.start(world);
