import { renamePlayer, requireUnusedName } from '#features/people/friend/world/person';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdDyGuildNameInfo, CmdEnumActivityType, CmdMemberType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type StatefulRound } from '#world/kit/activity/activity';
import { constantNumber } from '#world/kit/constants';
import { defineGuildBotHabit } from '#world/kit/guildLife';
import {
  broadcastToGuild,
  type Guild,
  guildOf,
  guildsOnServer,
  jobIn,
  membersOf,
  requireGuild,
} from '#world/kit/guilds';
import { GuildTasks, newTaskClaims, type TaskClaims, type TaskCounts, taskCountList } from '#world/kit/guildTasks';
import { isNameTaken, requireValidName } from '#world/kit/people';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { eAffixTaskType, nameWithoutAffix } from '../NameRules';
import { guildSameNameTaskRef } from '../tables';

interface Naming {
  affix: string;
  readonly taken: TaskCounts;
}

const [MAX_AFFIX_LENGTH, MAX_NAME_LENGTH] = [
  constantNumber('GUILDMASS_LIMITCHAR1'),
  constantNumber('GUILDMASS_LIMITCHAR2'),
];

const naming = activity(CmdEnumActivityType.DyGuildName, { state: newTaskClaims });
const rowsOf = ({ rows }: Pick<StatefulRound<TaskClaims>, 'rows'>) => rows(guildSameNameTaskRef);
const hasAffix = ({ record }: Player, affix: string): boolean => nameWithoutAffix(record.nickname, affix) !== '';

const tasks = new GuildTasks({
  name: 'naming',
  event: naming,
  rows: rowsOf,
  fresh: (): Naming => ({ affix: '', taken: {} }),
  share: (player, _, { affix, taken }) => ({
    taken,
    most: ({ rewardCount }) => rewardCount,
    reward: ({ reward }) => reward,
    obstacle: ({ type }) => (type === eAffixTaskType.names && !hasAffix(player, affix) ? '先改成带冠名的名字' : ''),
  }),
  over: removeAffixFromMembers,
  measure: (world, guild, { type }, { affix }) =>
    type === eAffixTaskType.names
      ? membersOf(world, guild).filter((member) => hasAffix(member, affix)).length
      : undefined,
  tell: (member, taskInfos) => member.tell(CmdCode.DyGuildNameBc, { taskInfos }),
});

function removeAffixFromMembers(world: World, guild: Guild, naming: Naming): void {
  for (const member of membersOf(world, guild)) removeAffix(member, naming);
}

/**
 * Removes the guild's affix (a common word) from the name of a bot (simulated player). Real players keep their names.
 */
function removeAffix({ isNeighbour, record, world }: Player, { affix }: Naming): void {
  const own = isNeighbour ? nameWithoutAffix(record.nickname, affix) : '';
  if (own && !isNameTaken(world, own)) record.nickname = own;
}

const infoOf = ({ affix, taken }: Naming): MessageBody<CmdDyGuildNameInfo> => ({
  affix,
  memberCount: taskCountList(taken),
});

/** Returns the affix if the player may choose it for the guild. Otherwise throws a refusal. */
function requireValidAffix(player: Player, run: StatefulRound<TaskClaims>, text: string): string {
  const { world } = player;
  const guild = requireGuild(player);
  if (jobIn(guild, player) !== CmdMemberType.PRESIDENT) throw new Refusal('只有会长能定冠名');
  if (tasks.workOf(world, guild, run).affix) throw new Refusal('商会已经有冠名了');
  const affix = requireValidName(text, MAX_AFFIX_LENGTH);
  if (guildsOnServer(player).some((other) => tasks.workOf(world, other, run).affix === affix))
    throw new Refusal('别的商会已经用了这个冠名');
  return affix;
}

function setAffix(
  world: World,
  guild: Guild,
  run: StatefulRound<TaskClaims>,
  affix: string,
): MessageBody<CmdDyGuildNameInfo> {
  const work = tasks.workOf(world, guild, run);
  work.affix = affix;
  broadcastToGuild(world, guild, CmdCode.DyGuildNameRewardBc, { info: infoOf(work) });
  return infoOf(work);
}

/** Returns the player's new name, which begins with the guild's affix. Throws a refusal if the name isn't allowed. */
function requireNameWithAffix(player: Player, run: StatefulRound<TaskClaims>, text: string): string {
  const { affix } = tasks.workOf(player.world, requireGuild(player), run);
  if (!affix) throw new Refusal('商会还没有冠名');
  if (hasAffix(player, affix)) throw new Refusal('你的名字已经带着冠名了');
  return requireUnusedName(player, affix + requireValidName(text, MAX_NAME_LENGTH), MAX_AFFIX_LENGTH + MAX_NAME_LENGTH);
}

function broadcastAffixTasks(world: World, guild: Guild, run: StatefulRound<TaskClaims>): void {
  const rows = rowsOf(run).filter(({ type }) => type === eAffixTaskType.names);
  tasks.tell(world, guild, rows);
}

export const requestHandlers: Handlers = {
  [CmdCode.DyGuildNameInfo]: naming.always((player, _, run) => {
    const guild = guildOf(player);
    return {
      taskInfos: tasks.list(player, run),
      ...(guild && { guildInfo: infoOf(tasks.workOf(player.world, guild, run)) }),
    };
  }),
  [CmdCode.DyGuildNameReward]: naming.play((player, { refId }, run) => {
    const guild = requireGuild(player);
    const rewards = tasks.claim(player, run, refId);
    const info = infoOf(tasks.workOf(player.world, guild, run));
    broadcastToGuild(player.world, guild, CmdCode.DyGuildNameRewardBc, { info });
    return { taskInfo: tasks.list(player, run).find(({ taskRefId }) => taskRefId === refId), rewards };
  }),
  [CmdCode.DyGuildCheckAffix]: naming.play((player, { affix }, run) => {
    requireValidAffix(player, run, affix);
    return {};
  }),
  [CmdCode.DyGuildNameChangeAffix]: naming.play((player, { affix }, run) => ({
    guildInfo: setAffix(player.world, requireGuild(player), run, requireValidAffix(player, run, affix)),
  })),
  [CmdCode.DyGuildCheckPlayerName]: naming.play((player, { playerName }, run) => {
    requireNameWithAffix(player, run, playerName);
    return {};
  }),
  [CmdCode.DyGuildNameChangePlayerName]: naming.play((player, { playerName }, run) => {
    const newPlayerName = requireNameWithAffix(player, run, playerName);
    renamePlayer(player, newPlayerName);
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'nickname', type: 'string', stringValue: newPlayerName }] });
    broadcastAffixTasks(player.world, requireGuild(player), run);
    return { newPlayerName };
  }),
};

/**
 * Lets bots take part in the activity. A bot that is president chooses the beginning of the guild's name as the affix.
 * Then all bots of the guild, including the president, add the affix to their names one by one.
 */
defineGuildBotHabit('affix', 4 * HOUR, (member, guild) => {
  const { world, record } = member;
  const run = tasks.runFor(world, guild);
  if (!run) return;
  const { affix } = tasks.workOf(world, guild, run);
  if (!affix) {
    if (jobIn(guild, member) !== CmdMemberType.PRESIDENT) return;
    try {
      setAffix(world, guild, run, requireValidAffix(member, run, [...guild.name].slice(0, 2).join('')));
    } catch (error) {
      // Ignore a refusal, for example if another guild uses this affix. The guild then stays without an affix.
      if (!(error instanceof Refusal)) throw error;
    }
  } else if (!hasAffix(member, affix) && !isNameTaken(world, affix + record.nickname)) {
    record.nickname = affix + record.nickname;
    broadcastAffixTasks(world, guild, run);
  }
});

export function start(world: World): void {
  tasks.start(world);
  // Remove the affix from a bot's name when the bot leaves the guild. Otherwise, the next guild would add a second
  // affix.
  world.events.on('leftGuild', (member, guild) => removeAffix(member, tasks.rounds(guild)));
}
