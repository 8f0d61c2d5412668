import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { enemyRef } from '#features/partners/fight/tables';
import { eNews } from '#features/people/chat/ChatRules';
import { sendMail } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdBattleResultInfo, CmdRankType } from '#protocol/net';
import { DAY, FIRST_MONDAY, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle } from '#world/kit/battles';
import { announce } from '#world/kit/chat';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, formatAttachment, grant, resolveGoods } from '#world/kit/goods';
import { defineGuildBotHabit, defineRepeatingGuildEvent } from '#world/kit/guildLife';
import {
  broadcastToGuild,
  defineGuildState,
  type Guild,
  guildLevelOf,
  guildOf,
  memberCountOf,
  membersOf,
  playersInGuild,
  playersJoinedBefore,
  requireGuild,
  writeGuildLog,
} from '#world/kit/guilds';
import { profileWithPresence } from '#world/kit/person';
import { rankingBoards } from '#world/kit/ranks';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { type ReminderCounts, remindMembers } from '#world/kit/reminders';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { eGuildLog, maxBossHp } from '../GuildRules';
import { guildBossRankRewardRef, guildBossRef } from '../tables';

const { GUILD_TRIAL_CHALLENGE: CHALLENGE } = eCURRENCY_INITIAL_TYPE;
/** Base damage of a bot's attack as long as no player of the guild has attacked a boss. */
const DEFAULT_DAMAGE = 15_000;
/** Bots pace their attacks so that the week's last boss is hardly ever defeated before this time: Sunday, 18:00. */
const LAST_DEFEAT = 6.75 * DAY;

const bosses = loadRows(guildBossRef);
const bands = loadRows(guildBossRankRewardRef);

/** Hit points of a boss in a guild with a single member. `group` is the boss's `groupId` in `enemyRef`. */
const baseBossHp = (group: number): number => loadRows(enemyRef).find(({ groupId }) => groupId === group)!.hp;

/** Damage that the player's side did in a battle. */
const damageDealt = ({ reportInfo = [] }: MessageBody<CmdBattleResultInfo>): number =>
  reportInfo.reduce((sum, { atkInfo }) => sum + Number(atkInfo?.[0]?.damage ?? 0), 0);

interface Trial {
  /** Number of the week. The fight against the guild bosses starts again every Monday. */
  week: number;
  refId: number;
  dead: number[];
  damage: number;
  /**
   * Increase of the bosses' hit points in ten-thousandths. Depends on the number of members at the beginning of the
   * week.
   */
  addRate: number;
  /** Total damage that each member has done this week, by player id. */
  by: Record<number, number>;
  reminded: ReminderCounts;
}

const trialState = defineGuildState<Trial>('trial', () => ({
  week: 0,
  refId: 0,
  dead: [],
  damage: 0,
  addRate: 0,
  by: {},
  reminded: {},
}));

interface Own {
  week: number;
  /** Ids of the bosses whose reward the player got this week, in any guild. */
  claimed: number[];
  best: number;
}

const own = definePlayerState<Own>('guildTrial', () => ({ week: 0, claimed: [], best: 0 }));

function ownWeek(player: Player): Own {
  const mine = own(player);
  const week = player.world.clock.weekOf();
  if (mine.week !== week) Object.assign(mine, { week, claimed: [] });
  return mine;
}

const mondayOf = ({ clock }: World, week: number): number => clock.startOf(week * 7 + FIRST_MONDAY / DAY);

/**
 * Returns the guild's fight against this week's bosses. The first call in a week resets the fight, and mails the
 * rewards of the week before.
 */
function trialOf(world: World, guild: Guild): Trial {
  const trial = trialState(guild);
  const week = world.clock.weekOf();
  if (trial.week === week) return trial;
  const addRate = 10_000 * (memberCountOf(guild) - 1);
  const before = { ...trial };
  Object.assign(trial, { week, refId: bosses[0]!.refId, dead: [], damage: 0, addRate, by: {}, reminded: {} });
  // Mail rewards only to players who joined before this week. Players who left got their boss rewards on leaving.
  const players = playersJoinedBefore(world, guild, mondayOf(world, before.week + 1));
  mailRankRewards(world, guild, before, players);
  for (const member of players) mailBossRewards(member, before);
  return trial;
}

const damageOf = ({ by }: Trial, { id }: Player): number => by[id] ?? 0;

const ranked = (world: World, guild: Guild, trial: Trial): Player[] =>
  membersOf(world, guild).sort((a, b) => damageOf(trial, b) - damageOf(trial, a));

function mailRankRewards(world: World, guild: Guild, trial: Trial, players: readonly Player[]): void {
  const rows = bands.filter(({ guildLevel }) => guildLevel === guildLevelOf(guild).refId);
  for (const [i, member] of ranked(world, guild, trial).entries()) {
    const band = findRankBand(rows, i + 1);
    if (!players.includes(member) || !band || damageOf(trial, member) === 0) continue;
    sendMail(member, 1, '商会擂台榜', `上周的擂台上，你的出力排在商会第${i + 1}名。这是大家备下的谢礼。`, band.reward);
  }
}

/** Mails unclaimed rewards for defeated bosses, at the end of the week or when the member leaves. */
function mailBossRewards(member: Player, { week, dead }: Trial): void {
  const mine = own(member);
  const claimed = mine.week === week ? mine.claimed : [];
  const left = dead.filter((refId) => !claimed.includes(refId));
  const goods = left.flatMap((refId) => resolveGoods(bosses.get(refId)!.reward));
  if (goods.length === 0) return;
  const words = '大家一起赢下了擂主，你还没领的奖励都装进这封信里。';
  sendMail(member, 1, '商会擂台', words, formatAttachment(goods));
  claimed.push(...left);
}

export function start(world: World): void {
  world.events.on('leftGuild', (player, guild) => {
    if (player.isNeighbour) return;
    // Start this week's list of claims first, so that the mailed rewards are recorded there. Otherwise, the player
    // could claim them again in another guild.
    ownWeek(player);
    mailBossRewards(player, trialOf(world, guild));
  });
}

const infoOf = ({ refId, dead, damage, addRate }: Trial) => ({
  refId,
  guildBossDeadIds: dead,
  totalDamage: damage,
  addRate,
});

const isOpen = (guild: Guild): boolean =>
  guildLevelOf(guild).refId >= constantNumber('GUILD_BOSS_OPEN_TARGET_GUILD_LEVEL');

const isOver = ({ dead, refId }: Trial): boolean => dead.includes(refId);

/** Subtracts damage from the current boss's hit points. After a defeat, the next boss becomes the current one. */
function damageBoss(player: Player, guild: Guild, damage: number): void {
  const { world } = player;
  const trial = trialOf(world, guild);
  const boss = bosses.get(trial.refId)!;
  const full = maxBossHp(baseBossHp(boss.enemyId), trial.addRate);
  trial.by[player.id] = damageOf(trial, player) + damage;
  trial.damage = Math.min(full, trial.damage + damage);
  if (trial.damage >= full) {
    trial.dead.push(boss.refId);
    const next = bosses[bosses.indexOf(boss) + 1];
    if (next) Object.assign(trial, { refId: next.refId, damage: 0 });
    writeGuildLog(world, guild, eGuildLog.boss, `大家赢下了${boss.name}，快去领奖励`);
    announce(player, eNews.boss, [guild.name, boss.name]);
  }
  broadcastToGuild(world, guild, CmdCode.GuildBossUpdateBc, { bossInfo: infoOf(trial) });
}

export const requestHandlers: Handlers = {
  [CmdCode.GuildBossList]: (player) => ({
    bossInfo: infoOf(trialOf(player.world, requireGuild(player))),
    rewardIds: ownWeek(player).claimed,
    maxDamage: own(player).best,
  }),
  [CmdCode.GuildBossBattle]: (player, { isFast }) => {
    const guild = requireGuild(player);
    const trial = trialOf(player.world, guild);
    const mine = own(player);
    if (!isOpen(guild)) throw new Refusal('商会等级还不够');
    if (isOver(trial)) throw new Refusal('这周的擂主都已经认输了');
    if (isFast && mine.best === 0) throw new Refusal('先亲自上一次擂台吧');
    deduct(player, [{ id: CHALLENGE, count: 1 }]);
    const boss = bosses.get(trial.refId)!;
    const battleResult = isFast ? undefined : fightBattle(player, enemyTeam(boss.enemyId));
    if (isFast) recordAction(player, 'battle');
    const damage = battleResult ? damageDealt(battleResult) : mine.best;
    mine.best = Math.max(mine.best, damage);
    damageBoss(player, guild, damage);
    return { reward: grant(player, resolveGoods(boss.battleReward)), battleResult, bossInfo: infoOf(trial), damage };
  },
  [CmdCode.GuildBossKillReward]: (player, { refId }) => {
    const { dead } = trialOf(player.world, requireGuild(player));
    const { claimed } = ownWeek(player);
    if (!dead.includes(refId)) throw new Refusal('擂主还没有认输');
    if (claimed.includes(refId)) throw new Refusal('这份奖励已经领过了');
    claimed.push(refId);
    return { rewardIds: claimed, reward: grant(player, resolveGoods(bosses.get(refId)!.reward)) };
  },
  [CmdCode.GuildBossTips]: (player, { playerId: id }) => {
    const guild = requireGuild(player);
    const trial = trialOf(player.world, guild);
    const meant = remindMembers(player, guild, {
      id,
      kind: eGameServerMsgRefId.guildBossTips,
      given: trial.reminded,
      isDone: (member) => damageOf(trial, member) > 0,
    });
    for (const [i, member] of meant.entries()) followUp(member, {}, (i + 1) * MINUTE);
  },
};

rankingBoards.set(CmdRankType.guildBossDamage, {
  list(player) {
    const guild = guildOf(player);
    if (!guild) return [];
    const trial = trialOf(player.world, guild);
    return ranked(player.world, guild, trial).map((member) => {
      const { nickname, online, offlineTime, ...card } = profileWithPresence(member);
      const extInfo = { online, offline: offlineTime, guildBossTips: trial.reminded[member.id] ?? 0 };
      const playerScore = damageOf(trial, member);
      return { ...card, playerName: nickname, playerScore, extInfo: JSON.stringify(extInfo) };
    });
  },
  own(player) {
    const guild = guildOf(player);
    if (!guild) return { myRank: 0, myScore: 0 };
    const trial = trialOf(player.world, guild);
    const myScore = damageOf(trial, player);
    return { myScore, myRank: myScore > 0 ? ranked(player.world, guild, trial).indexOf(player) + 1 : 0 };
  },
  reward: () => [],
});

/**
 * Lets a bot attack the guild boss. The damage is 80 to 120 % of the highest that a player of the guild has done in one
 * attack.
 */
function attackAsBot(member: Player, guild: Guild, chance: number): void {
  const { world } = member;
  if (!isOpen(guild) || isOver(trialOf(world, guild))) return;
  const best = Math.max(0, ...playersInGuild(world, guild).map((one) => own(one).best));
  damageBoss(member, guild, Math.floor((best || DEFAULT_DAMAGE) * (0.8 + 0.4 * chance)));
}

/**
 * Whether the guild is defeating the bosses too fast. Bots then stop attacking, so that players still find a boss at
 * the weekend.
 */
function isAhead(world: World, { addRate, damage, dead }: Trial): boolean {
  let [done, all] = [damage, 0];
  for (const { enemyId, refId } of bosses) {
    const patience = maxBossHp(baseBossHp(enemyId), addRate);
    all += patience;
    if (dead.includes(refId)) done += patience;
  }
  const { clock } = world;
  return done / all > (clock.now() - mondayOf(world, clock.weekOf())) / LAST_DEFEAT;
}

defineGuildBotHabit('attack', DAY / 2, (member, guild, _, random) => {
  if (!isAhead(member.world, trialOf(member.world, guild))) attackAsBot(member, guild, random());
});

const followUp = defineReaction('guildAttack', (member: Player, _about: object) => {
  const guild = guildOf(member);
  if (guild) attackAsBot(member, guild, 0.5);
});

defineRepeatingGuildEvent('trials', { every: 7 * DAY, at: FIRST_MONDAY }, trialOf);
