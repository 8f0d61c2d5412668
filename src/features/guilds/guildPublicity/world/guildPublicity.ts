import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  ChatChannel,
  type CmdGuildPublicityVO,
  CmdPlayerGuildPublicityType,
  type CmdPlayerGuildPublicityVO,
} from '#protocol/net';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, type Goods, grant, mergeGoods, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineGuildBotHabit } from '#world/kit/guildLife';
import { broadcastToGuild, defineGuildState, type Guild, guildOf, membersOf, requireGuild } from '#world/kit/guilds';
import { publicProfile } from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { GuildPublicityState, publicityState } from '../PublicityRules';
import { guildPublicityConfigRef, guildPublicityRef } from '../tables';

const {
  GuildPublicityType_None: none,
  GuildPublicityType_Single: single,
  GuildPublicityType_Coop: coop,
} = CmdPlayerGuildPublicityType;

const config = loadRows(guildPublicityConfigRef)[0]!;
const tasks = loadRows(guildPublicityRef);
/** Maximum share of the guild's task that bots complete. The rest is left to the players. */
const MAX_BOT_PROGRESS = 0.8;
const WAITING_BOTS = 2;

/** Publicity data of each guild (`campaigns`) and of each player (`own`). Both are reset daily. */
const campaigns = defineGuildState('publicity', () => ({ day: 0, progress: 0, hall: [] as number[] }));
const own = definePlayerState('publicity', () => ({ day: 0, type: none, partner: 0, free: 0, guild: 0, invited: 0 }));

function campaignOf(world: World, guild: Guild) {
  const campaign = campaigns(guild);
  const day = world.clock.dayOf();
  if (campaign.day === day) return campaign;
  const waiting = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);
  const hall = waiting.slice(0, WAITING_BOTS).map(({ id }) => id);
  return Object.assign(campaign, { day, progress: 0, hall });
}

const stateOf = (player: Player) =>
  resetDaily(own(player), player.world, { type: none, partner: 0, free: 0, guild: 0 });

const taskOn = (day: number) => tasks[day % tasks.length]!;

const guildInfo = (world: World, guild: Guild): MessageBody<CmdGuildPublicityVO> => {
  const { day, progress } = campaignOf(world, guild);
  return { publicityId: taskOn(day).refId, progress };
};

function playerInfo(player: Player): MessageBody<CmdPlayerGuildPublicityVO> {
  const { type, partner, free, guild } = stateOf(player);
  const other = player.world.players.get(partner);
  return { type, ...(other && { coopPlayer: publicProfile(other) }), freeUseCount: free, publicityGuildId: guild };
}

function addProgress(world: World, guild: Guild, runs: number): void {
  campaignOf(world, guild).progress += runs;
  broadcastToGuild(world, guild, CmdCode.GuildPublicityInfoChangeBc, { guildInfo: guildInfo(world, guild) });
}

const REFUSALS: Readonly<Record<GuildPublicityState, string>> = {
  [GuildPublicityState.NONE]: '还没有加入商会',
  [GuildPublicityState.NO_START]: '先选好怎么宣传吧',
  [GuildPublicityState.DOING]: '你已经在宣传了',
  [GuildPublicityState.FINISH]: '今天的宣传已经结束了',
};

/** Returns the player's guild. Throws a refusal unless the player's publicity campaign is in the `wanted` state. */
function requireState(player: Player, wanted: GuildPublicityState): Guild {
  const guild = requireGuild(player);
  const { day, progress } = campaignOf(player.world, guild);
  const state = publicityState(progress, taskOn(day).count, playerInfo(player) as CmdPlayerGuildPublicityVO);
  if (state !== wanted) throw new Refusal(REFUSALS[state]);
  return guild;
}

function leaveHall(world: World, guild: Guild, id: number): void {
  const campaign = campaignOf(world, guild);
  campaign.hall = campaign.hall.filter((one) => one !== id);
}

const acceptInvitation = defineReaction('accept publicity', (neighbour, inviter: number) => {
  const player = neighbour.world.players.get(inviter);
  const guild = guildOf(neighbour);
  if (!player || !guild || !campaignOf(neighbour.world, guild).hall.includes(inviter)) return;
  if (!stateOf(neighbour).partner) pair(guild, neighbour, player);
});

/**
 * Adds the player to the members who are looking for a partner, and sends an invitation to the guild's chat. If the
 * player is still waiting after a minute, a bot accepts.
 */
function invite(player: Player, guild: Guild): void {
  const { world } = player;
  const state = stateOf(player);
  if (state.invited + config.inviteCD * SECOND > world.clock.now()) throw new Refusal('刚刚邀请过，再等一等');
  state.invited = world.clock.now();
  leaveHall(world, guild, player.id);
  const { hall } = campaignOf(world, guild);
  hall.push(player.id);
  sendChat(
    player,
    ChatChannel.Guild,
    createTemplateMessage(eGameServerMsgRefId.guildPublicity, { coopPlayerId: player.id }),
  );
  const free = membersOf(world, guild).find(
    (one) => one.isNeighbour && !hall.includes(one.id) && !stateOf(one).partner,
  );
  if (free) acceptInvitation(free, player.id, MINUTE);
}

function pair(guild: Guild, player: Player, waiting: Player): void {
  for (const [one, other] of [
    [player, waiting],
    [waiting, player],
  ] as const) {
    Object.assign(stateOf(one), { type: coop, partner: other.id });
    leaveHall(player.world, guild, one.id);
  }
  sendPlayerInfo(waiting);
}

const sendPlayerInfo = (player: Player): void =>
  player.tell(CmdCode.PlayerGuildPublicityInfoBc, { playerInfo: playerInfo(player) });

/** Ends the publicity pair of two players when one of them leaves the guild. */
export function start(world: World): void {
  world.events.on('leftGuild', (player, guild) => {
    leaveHall(world, guild, player.id);
    const partner = world.players.get(stateOf(player).partner);
    Object.assign(stateOf(player), { type: none, partner: 0 });
    if (!partner) return;
    Object.assign(stateOf(partner), { type: none, partner: 0 });
    sendPlayerInfo(partner);
  });
}

const isFree = (player: Player): boolean => stateOf(player).free < config.freeCount;

/** Makes one publicity trip for the guild and returns its reward. Trips beyond the free ones cost items. */
function makeTrip(player: Player, guild: Guild): Goods[] {
  const state = stateOf(player);
  const task = taskOn(campaignOf(player.world, guild).day);
  if (isFree(player)) state.free++;
  else {
    if (state.guild && state.guild !== guild.id) throw new Refusal('今天已经替别的商会宣传过了');
    deduct(player, [{ id: config.costItemId, count: 1 }, ...costOf(player, task)]);
  }
  state.guild ||= guild.id;
  const reward = resolveGoods(task.publicityReward);
  return state.type === coop ? [...reward, ...reward] : reward;
}

const costOf = (player: Player, { singleCost, coopCost }: ReturnType<typeof taskOn>): readonly Goods[] =>
  resolveGoods(stateOf(player).type === single ? singleCost : coopCost);

function canMakeTrip(player: Player, guild: Guild): boolean {
  const { day, progress } = campaignOf(player.world, guild);
  const task = taskOn(day);
  if (progress >= task.count) return false;
  if (isFree(player)) return true;
  return [{ id: config.costItemId, count: 1 }, ...costOf(player, task)].every(
    ({ id, count }) => ownedCount(player, id) >= count,
  );
}

export const requestHandlers: Handlers = {
  [CmdCode.GuildPublicityInfo]: (player) => ({
    guildInfo: guildInfo(player.world, requireGuild(player)),
    playerInfo: playerInfo(player),
  }),
  [CmdCode.GuildPublicityTypeChoose]: (player, { type }) => {
    const guild = requireState(player, GuildPublicityState.NO_START);
    if (type !== single && type !== coop) throw new Refusal('请选一种宣传方式');
    if (type === coop) invite(player, guild);
    else leaveHall(player.world, guild, player.id);
    stateOf(player).type = type;
    return { playerInfo: playerInfo(player) };
  },
  [CmdCode.GuildPublicityInvite]: (player) => {
    invite(player, requireState(player, GuildPublicityState.NO_START));
    return {};
  },
  [CmdCode.GuildPublicityInviteCancel]: (player) => {
    leaveHall(player.world, requireGuild(player), player.id);
    return {};
  },
  [CmdCode.GuildPublicityHallInfo]: (player) => {
    const { hall } = campaignOf(player.world, requireGuild(player));
    const waiting = membersOf(player.world, requireGuild(player)).filter(({ id }) => hall.includes(id));
    return { infos: waiting.map((one) => ({ player: publicProfile(one) })) };
  },
  [CmdCode.GuildPublicityCoChoose]: (player, { targetId }) => {
    const guild = requireState(player, GuildPublicityState.NO_START);
    const waiting = membersOf(player.world, guild).find(({ id }) => id === targetId && id !== player.id);
    if (!waiting || !campaignOf(player.world, guild).hall.includes(targetId))
      throw new Refusal(waiting && stateOf(waiting).partner ? '对方已经有同伴了' : '对方已经不等了');
    pair(guild, player, waiting);
    return { playerInfo: playerInfo(player) };
  },
  [CmdCode.GuildPublicityStart]: (player, { isOneKey }) => {
    const guild = requireState(player, GuildPublicityState.DOING);
    const wasFree = isFree(player);
    const rewards = makeTrip(player, guild);
    let runs = 1;
    const { count } = taskOn(campaignOf(player.world, guild).day);
    const isThere = (): boolean => campaignOf(player.world, guild).progress + runs >= count;
    // Stop after the last free trip: the client hasn't shown the price of further ones yet.
    const isNext = (): boolean => isFree(player) === wasFree && !isThere() && canMakeTrip(player, guild);
    for (; isOneKey && isNext(); runs++) rewards.push(...makeTrip(player, guild));
    const reward = grant(player, mergeGoods(rewards));
    addProgress(player.world, guild, runs);
    return { guildInfo: guildInfo(player.world, guild), playerInfo: playerInfo(player), reward };
  },
};

/** Each bot makes two publicity trips a day, until the guild has completed `MAX_BOT_PROGRESS` of the task. */
defineGuildBotHabit('publicity', DAY / 2, ({ world }, guild) => {
  const { day, progress } = campaignOf(world, guild);
  if (progress < taskOn(day).count * MAX_BOT_PROGRESS) addProgress(world, guild, 1);
});
