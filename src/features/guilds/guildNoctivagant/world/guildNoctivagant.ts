import { sendMail } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdGuildNoctivagantInfo } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { outfitOf } from '#world/kit/clothes';
import { constantText } from '#world/kit/constants';
import { defineRepeatingGuildEvent } from '#world/kit/guildLife';
import {
  broadcastToGuild,
  defineGuildState,
  type Guild,
  guildOf,
  guildsOnServer,
  membersOf,
  playersInGuild,
  playersJoinedBefore,
  requireGuild,
} from '#world/kit/guilds';
import { judgePlayerOutfit, scoreOutfit } from '#world/kit/judge';
import { profileWithPresence } from '#world/kit/person';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { type ReminderCounts, remindMembers } from '#world/kit/reminders';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { eNoctivagantReward, findReachedRow, isWithin, parseTimeSpan } from '../NoctivagantRules';
import { guildNoctivagantRewardRef, guildNoctivagantTitleRef } from '../tables';

interface Walker {
  /** Number of the member's position in the street, from 1. 0 if the street is full. */
  readonly place: number;
  best: number;
  clothes: readonly number[];
}

interface Night {
  day: number;
  walkers: Record<number, Walker>;
  reminders: ReminderCounts;
}

const titles = loadRows(guildNoctivagantTitleRef);
const rewards = loadRows(guildNoctivagantRewardRef);
const ofKind = (kind: eNoctivagantReward) => rewards.filter(({ type }) => type === kind);
const [GRADE_REWARDS, MEMBER_REWARDS] = [ofKind(eNoctivagantReward.grade), ofKind(eNoctivagantReward.members)];
const hours = constantText('GuildNoctivagantTime');

/** Position numbers in the street: 1 to 10 on the middle screen, then ten on the left one and ten on the right one. */
const PLACES = Array.from({ length: 30 }, (_, i) => i + 1);
/** Positions in the middle of the street where neither the chat nor the round buttons cover the figure. */
const MIDDLE = [10, 8, 7, 6, 5, 4];
/** Order in which positions in the street are assigned. Players get the middle first. Bots spread over the street. */
const PLAYER_POSITIONS = [...MIDDLE.toReversed(), ...PLACES.slice(10), ...PLACES];
const BOT_POSITIONS = [...PLACES.slice(0, 10).flatMap((i) => [10 + i, 20 + i, MIDDLE[i - 1] ?? 10 + i]), ...PLACES];

/** Hour of the day by which all bots have joined the guild patrol. Most of them join early in the day. */
const LAST_HOUR = 22;
const COMES_EVERY = 10 * MINUTE;

const nights = defineGuildState('patrol', (): Night => ({ day: 0, walkers: {}, reminders: {} }));

const titleOf = (day: number) => titles[day % titles.length]!;
const isPatrolOpen = ({ clock }: World): boolean =>
  isWithin(parseTimeSpan(hours, clock.startOf(clock.dayOf())), clock.now());
const botJoinTime = ({ id, world }: Player, day: number): number =>
  world.clock.startOf(day) + (((id * 37 + day * 11) % 100) / 100) ** 2 * LAST_HOUR * HOUR;

/**
 * Updates and returns today's patrol: mails the rewards of the previous one, and adds and announces bots that have
 * joined since the last call.
 */
function currentPatrol(world: World, guild: Guild): Night {
  const night = nights(guild);
  const day = world.clock.dayOf();
  if (night.day !== day) {
    if (night.day > 0) mailRewards(world, guild, night);
    Object.assign(night, { day, walkers: {}, reminders: {} });
  }
  const late = membersOf(world, guild).filter(
    (member) => member.isNeighbour && !night.walkers[member.id] && botJoinTime(member, day) <= world.clock.now(),
  );
  for (const member of late) joinPatrol(night, member, outfitOf(member));
  if (late.length > 0) broadcastPatrol(world, guild);
  return night;
}

function joinPatrol(night: Night, member: Player, clothes: readonly number[]): void {
  const score = scoreOutfit(clothes, titleOf(night.day).clothingStageRefId);
  const known = night.walkers[member.id];
  if (known) {
    known.best = Math.max(known.best, score);
    known.clothes = clothes;
    return;
  }
  const taken = Object.values(night.walkers).map(({ place }) => place);
  const place = (member.isNeighbour ? BOT_POSITIONS : PLAYER_POSITIONS).find((one) => !taken.includes(one)) ?? 0;
  night.walkers[member.id] = { place, best: score, clothes };
}

/**
 * Mails the rewards of a finished patrol, because the client has no button to claim them. All bots count as
 * participants.
 */
function mailRewards(world: World, guild: Guild, { day, walkers }: Night): void {
  const came = membersOf(world, guild).filter(({ id, isNeighbour }) => isNeighbour || walkers[id]);
  const crowd = findReachedRow(MEMBER_REWARDS, came.length);
  for (const member of playersJoinedBefore(world, guild, world.clock.startOf(day + 1))) {
    const walker = walkers[member.id];
    if (!walker) continue;
    const grade = findReachedRow(GRADE_REWARDS, walker.best);
    const brought = [grade, crowd].flatMap((row) => row ?? []);
    const text = `昨晚的灯街夜巡，你的搭配得了 ${walker.best} 分，${brought.map(({ desc }) => desc).join('，')}。奖励请收好，今晚再见。`;
    sendMail(member, 1, '灯街夜巡奖励', text, brought.map(({ reward }) => reward).join(','));
  }
}

/** Patrol data of all guild members. `sort` is the position in the street, or 0 for members without one. */
function listOf(world: World, guild: Guild, { walkers, reminders }: Night): MessageBody<CmdGuildNoctivagantInfo>[] {
  const members = membersOf(world, guild);
  const order = members.flatMap(({ id }) => walkers[id] ?? []).sort((a, b) => b.best - a.best);
  return members.map((member) => {
    const { nickname = '', online, offlineTime, playerPersonality } = profileWithPresence(member);
    const walker = walkers[member.id];
    return {
      playerId: member.id,
      playerName: nickname,
      online,
      offlineTime,
      playerPersonality,
      sort: walker?.place ?? 0,
      maxScore: walker?.best ?? 0,
      clothingRefId: [...(walker?.clothes ?? [])],
      rank: walker ? order.indexOf(walker) + 1 : 0,
      tipsCount: reminders[member.id] ?? 0,
    };
  });
}

/** Sends the data of all participants to the guild's members, because the ranks by outfit score can change. */
function broadcastPatrol(world: World, guild: Guild): void {
  if (!playersInGuild(world, guild).some(({ isOnline }) => isOnline)) return;
  const infos = listOf(world, guild, nights(guild)).filter(({ sort }) => (sort ?? 0) > 0);
  broadcastToGuild(world, guild, CmdCode.GuildNoctivagantChangeBc, { infos });
}

const joinAfterReminder = defineReaction('patrol', (member, guildId: number) => {
  const guild = guildsOnServer(member).find(({ id }) => id === guildId);
  if (!guild || !(member.id in guild.members) || !isPatrolOpen(member.world)) return;
  const night = currentPatrol(member.world, guild);
  if (night.walkers[member.id]) return;
  joinPatrol(night, member, outfitOf(member));
  broadcastPatrol(member.world, guild);
});

export const requestHandlers: Handlers = {
  [CmdCode.GuildNoctivagantInfo]: (player) => {
    const guild = requireGuild(player);
    const night = currentPatrol(player.world, guild);
    return { infos: listOf(player.world, guild, night), titleRefId: titleOf(night.day).refId };
  },
  [CmdCode.GuildNoctivagantClothingBattle]: (player, { clothingRefId }) => {
    const guild = requireGuild(player);
    if (!isPatrolOpen(player.world)) throw new Refusal('夜巡还没有开始');
    const night = currentPatrol(player.world, guild);
    const { scoreInfo } = judgePlayerOutfit(player, clothingRefId, titleOf(night.day).clothingStageRefId);
    joinPatrol(night, player, clothingRefId);
    recordAction(player, 'contest');
    broadcastPatrol(player.world, guild);
    return { clothingRefId, scoreInfo };
  },
  [CmdCode.GuildNoctivagantExit]: () => ({}),
  [CmdCode.GuildNoctivagantTips]: (player, { playerId }) => {
    const { world } = player;
    const guild = requireGuild(player);
    const { walkers, reminders } = currentPatrol(world, guild);
    if (!isPatrolOpen(world)) throw new Refusal('夜巡还没有开始');
    const absent = remindMembers(player, guild, {
      id: playerId,
      kind: eGameServerMsgRefId.guildNoctivagant,
      given: reminders,
      isDone: ({ id }) => id in walkers,
    });
    for (const [i, member] of absent.entries()) joinAfterReminder(member, guild.id, (i + 1) * MINUTE);
    // After a reminder to all, the client raises the `tipsCount` of every member. Keep the same counts here.
    const others = playerId > 0 ? [] : membersOf(world, guild).filter((member) => !absent.includes(member));
    for (const { id } of others) reminders[id] = (reminders[id] ?? 0) + 1;
    return { playerIds: [...absent, ...others].map(({ id }) => id) };
  },
};

export function start(world: World): void {
  world.events.on('card', (player, card) => {
    const guild = guildOf(player);
    const night = guild && nights(guild);
    const walker = night?.day === world.clock.dayOf() ? night.walkers[player.id] : undefined;
    card.guildNoctivagantClothingId = [...(walker?.clothes ?? [])];
  });
  // Free the position in the street: other members may need it.
  world.events.on('leftGuild', ({ id }, guild) => {
    delete nights(guild).walkers[id];
  });
}

/** Regularly adds bots that are due to join the patrol, and announces them to the guild's members. */
defineRepeatingGuildEvent('patrols', { every: COMES_EVERY, reach: COMES_EVERY }, currentPatrol);
