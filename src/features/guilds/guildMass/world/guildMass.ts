import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, CmdMemberType, CmdRedPointType, type CmdTaskGuildRewardVO } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity, type StatefulRound } from '#world/kit/activity/activity';
import { broadcastToGuild, guildOf, jobIn, playersInGuild, requireGuild } from '#world/kit/guilds';
import { GuildTasks, newTaskClaims, type TaskClaims, type TaskCounts, taskCountList } from '#world/kit/guildTasks';
import { defineServerBadge } from '#world/kit/redPoints';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { guildMassTaskRef } from '../tables';

interface Claims {
  readonly presidents: TaskCounts;
  readonly members: TaskCounts;
}

const mass = activity(CmdEnumActivityType.DyGuildMassTask, { state: newTaskClaims });
const tasks = new GuildTasks({
  name: 'mass',
  event: mass,
  rows: ({ rows }) => rows(guildMassTaskRef),
  fresh: (): Claims => ({ presidents: {}, members: {} }),
  share: (player, guild, { presidents, members }) =>
    jobIn(guild, player) === CmdMemberType.PRESIDENT
      ? { taken: presidents, most: ({ rewardCount }) => rewardCount, reward: ({ reward }) => reward }
      : {
          taken: members,
          most: ({ memberRewardCount }) => memberRewardCount,
          reward: ({ memberReward }) => memberReward,
        },
  tell(member, taskInfos) {
    member.tell(CmdCode.DyGuildMassTaskBc, { taskInfos });
    rewardBadge.tell(member);
  },
});

const rewardBadge = defineServerBadge(CmdRedPointType.DyGuildTask, (player) => {
  const run = tasks.runOf(player);
  return run !== undefined && tasks.hasReward(player, run);
});

function claimsOf(player: Player, run: StatefulRound<TaskClaims>): MessageBody<CmdTaskGuildRewardVO> {
  const guild = guildOf(player);
  if (!guild) return {};
  const { presidents, members } = tasks.workOf(player.world, guild, run);
  return { presidentCount: taskCountList(presidents), memberCount: taskCountList(members) };
}

export const requestHandlers: Handlers = {
  [CmdCode.DyGuildMassTaskInfo]: mass.always((player, _, run) => ({
    taskInfos: tasks.list(player, run),
    info: claimsOf(player, run),
  })),
  [CmdCode.DyGuildMassTaskReward]: mass.play((player, { refId }, run) => {
    const rewards = tasks.claim(player, run, refId);
    const guild = requireGuild(player);
    broadcastToGuild(player.world, guild, CmdCode.DyTaskGuildRewardBc, { info: claimsOf(player, run) });
    // Update the badge of all members: there may be no reward left for them.
    for (const member of playersInGuild(player.world, guild)) rewardBadge.tell(member);
    return { taskInfo: tasks.list(player, run).find(({ taskRefId }) => taskRefId === refId), rewards };
  }),
};

export function start(world: World): void {
  tasks.start(world);
  // Update the badge when a player joins or leaves a guild: each guild has its own rewards.
  world.events.on('joinedGuild', rewardBadge.tell);
  world.events.on('leftGuild', rewardBadge.tell);
}
