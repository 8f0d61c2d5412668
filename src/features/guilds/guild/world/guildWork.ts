import { escapePlayerText } from '#features/people/chat/ChatRules';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { defineGuildBotHabit } from '#world/kit/guildLife';
import {
  addGuildExp,
  broadcastGuildChange,
  defineGuildState,
  type Guild,
  guildDailyCounts,
  guildLevelOf,
  guildOf,
  guildSkillEffect,
  guildSkillRows,
  jobIn,
  membersOf,
  raiseGuildSkill,
  requireGuild,
  writeGuildLog,
} from '#world/kit/guilds';
import { isMonthCardActive } from '#world/kit/monthCards';
import { profileWithPresence } from '#world/kit/person';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { type ReminderCounts, remindMembers } from '#world/kit/reminders';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { boostContribution, eGuildLog, eGuildSkill } from '../GuildRules';
import { guildConstructionBoxRef, guildConstructionRef, guildSkillRef } from '../tables';

const { GUILD_CONTRIBUTION: CONTRIBUTION } = eCURRENCY_INITIAL_TYPE;
const WEEK = 7;
/** Cooldown between two free constructions. */
const COOLDOWN = HOUR;
const UPGRADE_INTERVAL = 3 * DAY;

const ways = loadRows(guildConstructionRef);
const boxes = loadRows(guildConstructionBoxRef);
const skills = loadRows(guildSkillRef);

interface Work {
  /** Contribution points that members earned by construction in the last seven days, by player id and day. */
  readonly days: Record<number, Record<number, number>>;
  reminded: { readonly day: number; readonly given: ReminderCounts };
}

const work = defineGuildState<Work>('work', () => ({ days: {}, reminded: { day: 0, given: {} } }));

interface Own {
  day: number;
  /** How often the player has used each construction option today, by id in `GuildConstructionRef`. */
  counts: Record<number, number>;
  next: Record<number, number>;
  boxes: number[];
}

const own = definePlayerState<Own>('guildWork', () => ({ day: 0, counts: {}, next: {}, boxes: [] }));

/**
 * The construction options and reward boxes that the player has used today. Stored with the player, so that joining
 * another guild doesn't reset them.
 */
const ownToday = (player: Player): Own => resetDaily(own(player), player.world, { counts: {}, next: {}, boxes: [] });

const remindersOf = (player: Player, guild: Guild): ReminderCounts =>
  resetDaily(work(guild).reminded, player.world, { given: {} }).given;

const contributionOn = (guild: Guild, player: Player, day: number): number => work(guild).days[player.id]?.[day] ?? 0;

const hasBuilt = (guild: Guild, player: Player): boolean =>
  guildDailyCounts(player.world, guild).builders.includes(player.id);

function requireRoom(player: Player, guild: Guild): void {
  const isFull = guildDailyCounts(player.world, guild).builders.length >= guildLevelOf(guild).dailyGuildPeopleLimit;
  if (isFull && !hasBuilt(guild, player)) throw new Refusal('今天的工地已经站满了人');
}

/**
 * Records a member's construction: adds guild experience and contribution, counts the action for tasks, and writes to
 * the guild's log.
 */
function recordConstruction(player: Player, guild: Guild, exp: number, contribution: number, count = 1): void {
  const { world } = player;
  const day = world.clock.dayOf();
  const days = (work(guild).days[player.id] ??= {});
  days[day] = (days[day] ?? 0) + contribution;
  for (const old of Object.keys(days).map(Number)) if (old <= day - WEEK) delete days[old];
  guild.members[player.id]!.contribution += contribution;
  const { builders } = guildDailyCounts(world, guild);
  if (!builders.includes(player.id)) builders.push(player.id);
  broadcastGuildChange(world, guild, { constructPeopleNum: builders.length }, player);
  player.tell(CmdCode.GuildChangeBaseInfoBc, {
    guildOptInfo: { constructPeopleNum: builders.length, isConstruct: true },
  });
  addGuildExp(world, guild, exp, true);
  recordAction(player, 'guildBuild', count);
  recordAction(player, 'guildExp', exp);
  writeGuildLog(world, guild, eGuildLog.built, `${escapePlayerText(player.record.nickname)}修缮会馆，商会经验+${exp}`);
}

const contributionFor = (player: Player, contribution: number): number =>
  boostContribution(contribution, guildSkillEffect(player, eGuildSkill.building));

/** Uses materials for guild construction. `value`: guild experience and contribution per item, as "20_10". */
export function constructWithMaterial(player: Player, value: string, count: number) {
  const guild = requireGuild(player);
  requireRoom(player, guild);
  const [exp = 0, contribution = 0] = value.split('_').map((part) => Number(part) * count);
  recordConstruction(player, guild, exp, contribution, count);
  return [{ id: CONTRIBUTION, count: contribution }];
}

const constructionState = (player: Player, refId: number) => {
  const { counts, next } = ownToday(player);
  return { refId, dailyCount: counts[refId] ?? 0, nextConstructTime: next[refId] ?? 0 };
};

export const requestHandlers: Handlers = {
  [CmdCode.GuildConstructInfo]: (player) => {
    requireGuild(player);
    return {
      constructInfos: ways.map(({ refId }) => constructionState(player, refId)),
      boxRefIds: ownToday(player).boxes,
    };
  },
  [CmdCode.GuildConstruct]: (player, { refId }) => {
    const guild = requireGuild(player);
    const way = ways.get(refId);
    const { counts, next } = ownToday(player);
    const now = player.world.clock.now();
    if (!way || (counts[refId] ?? 0) >= way.count) throw new Refusal('今天的次数用完了');
    if ((next[refId] ?? 0) > now) throw new Refusal('先歇一歇，过一会儿再来');
    requireRoom(player, guild);
    const cost = isMonthCardActive(player, refId) ? [] : resolveGoods(way.cost);
    deduct(player, cost);
    counts[refId] = (counts[refId] ?? 0) + 1;
    if (!way.cost && counts[refId] < way.count) next[refId] = now + COOLDOWN;
    const goods = resolveGoods(way.reward).map(({ id, count }) => ({ id, count: contributionFor(player, count) }));
    recordConstruction(player, guild, way.guildExp, goods[0]!.count);
    return { constructInf: constructionState(player, refId), reward: grant(player, goods) };
  },
  [CmdCode.GuildConstructBoxReward]: (player, { refId }) => {
    const box = boxes.get(refId);
    const mine = ownToday(player);
    if (!box || mine.boxes.includes(refId)) throw new Refusal('这个宝箱已经打开过了');
    if (guildDailyCounts(player.world, requireGuild(player)).exp < box.targetDailyGuildExp)
      throw new Refusal('大家再加把劲吧');
    mine.boxes.push(refId);
    return { refId, reward: grant(player, resolveGoods(box.reward)) };
  },
  [CmdCode.GuildConstructHistory]: (player) => historyOf(player, requireGuild(player)),
  [CmdCode.GuildConstructTips]: (player, { playerId: id }) => {
    const guild = requireGuild(player);
    const given = remindersOf(player, guild);
    const meant = remindMembers(player, guild, {
      id,
      kind: eGameServerMsgRefId.guildConstructTips,
      given,
      isDone: (member) => hasBuilt(guild, member),
    });
    for (const [i, member] of meant.entries()) constructAfterReminder(member, {}, (i + 1) * MINUTE);
    return historyOf(player, guild);
  },
};

function historyOf(player: Player, guild: Guild) {
  const { world } = player;
  const today = world.clock.dayOf();
  const given = remindersOf(player, guild);
  return {
    history: membersOf(world, guild).map((member) => {
      const { playerId, nickname: name, playerPersonality, online, offlineTime } = profileWithPresence(member);
      return {
        playerId,
        playerPersonality,
        name,
        online,
        offlineTime,
        type: jobIn(guild, member) || undefined,
        daily: contributionOn(guild, member, today),
        sevenDays: Array.from({ length: WEEK }, (_, i) => contributionOn(guild, member, today - i)).reduce(
          (a, b) => a + b,
          0,
        ),
        constructTips: given[member.id] ?? 0,
      };
    }),
  };
}

function constructAsBot(member: Player, guild: Guild, chance: number): void {
  const way = ways[Math.floor(chance * ways.length)] ?? ways[0]!;
  recordConstruction(member, guild, way.guildExp, contributionFor(member, resolveGoods(way.reward)[0]!.count));
}

const constructAfterReminder = defineReaction('guildBuild', (member: Player, _about: object) => {
  const guild = guildOf(member);
  if (guild && !hasBuilt(guild, member)) constructAsBot(member, guild, 0);
});

defineGuildBotHabit('build', DAY, (member, guild, _, random) => {
  const hasRoom = guildDailyCounts(member.world, guild).builders.length < guildLevelOf(guild).dailyGuildPeopleLimit;
  if (hasRoom && !hasBuilt(guild, member)) constructAsBot(member, guild, random());
});

/** Lets a bot upgrade the technology with the lowest level, at no cost. */
defineGuildBotHabit('learn', UPGRADE_INTERVAL, (member, guild) => {
  const level = guildLevelOf(guild).refId;
  const levelsOf = (refId: number): number => guild.skills[refId] ?? 0;
  const [least] = skills
    .filter(({ refId }) => levelsOf(refId) < (guildSkillRows.limit(level, refId)?.maxLevel ?? 0))
    .sort((a, b) => levelsOf(a.refId) - levelsOf(b.refId));
  if (least) raiseGuildSkill(member, guild, least.refId);
});
