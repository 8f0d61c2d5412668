import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdGuildFeastStatus } from '#protocol/net';
import { HOUR, SECOND, ZONE_HOURS } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { countList } from '#world/kit/counts';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, mailGoods, resolveGoods } from '#world/kit/goods';
import { type Guild, guildOf, memberCountOf, requireGuild } from '#world/kit/guilds';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { countStayRewards, dishServingTime, feastOpeningTimes } from '../FeastRules';
import { guildFeastDonateRef } from '../tables';
import {
  broadcastDonations,
  broadcastGuests,
  candidatesOf,
  countDonatedItems,
  currentFeast,
  dishRows,
  dishTask,
  dishTasks,
  electHost,
  feastConfig,
  feastStage,
  feastStageRows,
  guestsOf,
  guestVO,
  type HostCandidate,
  isGuildFeastOpen,
  savedFeastOf,
  setOffFireworks,
  setOpeningTime,
  startOfWeek,
} from './guildFeastLife';

const { Guild_Feast_Apply: APPLY, Guild_Feast_Vote: VOTE, Guild_Feast_Task: RAISE } = CmdGuildFeastStatus;
const OPEN = CmdGuildFeastStatus.Guild_Feast_Open;
const MAX_FIREWORKS = 99;
const donationRewards = loadRows(guildFeastDonateRef);

/**
 * The player's actions for this week's feast, kept when the player joins another guild. `given` is the number of
 * donated items, `thanked` contains the ids of the claimed donation rewards.
 */
const parts = definePlayerState('guildFeast', () => ({
  week: 0,
  votes: [] as number[],
  given: 0,
  thanked: [] as number[],
  eaten: [] as number[],
  /**
   * `taken` is the number of claimed rewards for staying at the feast; `stayed` is the time at the feast in
   * milliseconds, without the current visit.
   */
  taken: 0,
  stayed: 0,
  /**
   * `since` is the start of the player's current visit to the feast, or 0; `visit` is the id of the client's session at
   * that time.
   */
  since: 0,
  visit: '',
}));

/** Rewards for donations that the player can claim now. */
const claimableRewards = ({ given, thanked }: { readonly given: number; readonly thanked: readonly number[] }) =>
  donationRewards.filter(({ count, refId }) => given >= count && !thanked.includes(refId));

function currentPart(player: Player) {
  const own = parts(player);
  const week = player.world.clock.weekOf();
  if (own.week !== week) {
    const goods = claimableRewards(own).flatMap(({ reward }) => resolveGoods(reward));
    Object.assign(own, { week, votes: [], given: 0, thanked: [], eaten: [], taken: 0, stayed: 0, since: 0 });
    mailGoods(player, '商会宴席', goods);
  }
  return own;
}

const voteInfo = (world: World, { id, votes }: HostCandidate) => ({
  playerId: id,
  playerName: requirePlayer(world, id).record.nickname,
  num: votes,
});

function infoOf(player: Player) {
  const { votes, given, thanked, eaten } = currentPart(player);
  return {
    voteTimes: votes.length,
    votePlayerIds: votes,
    donateCount: given,
    rewardDonate: thanked,
    enjoyRefIds: eaten,
  };
}

const stayOf = (player: Player) => ({
  baseRewardCount: currentPart(player).taken,
  totalOnlineTime: Math.floor(currentPart(player).stayed / SECOND),
});

/** Returns the feast of the player's guild, or refuses if another stage is running. */
function requireStage(player: Player, stage: CmdGuildFeastStatus) {
  const { world } = player;
  const guild = requireGuild(player);
  const own = currentFeast(world, guild);
  if (feastStage(world) !== stage) throw new Refusal('宴席还没到这一步，或者已经过了');
  return { world, guild, own, part: currentPart(player) };
}

/** Returns the running feast, or refuses if the player hasn't entered it. */
function requireGuest(player: Player) {
  const feast = requireStage(player, OPEN);
  if (!feast.part.since || !isGuildFeastOpen(player.world, feast.own)) throw new Refusal('宴席上没有你的座位');
  return feast;
}

/**
 * Adds the player's current visit to the total time at the feast. A visit ends when the player goes offline, unless the
 * client resumes the same session.
 */
function endStay(player: Player): void {
  const part = currentPart(player);
  if (!part.since) return;
  const { isOnline, record, visit, world } = player;
  const hasLeft = record.offlineTime > part.since && !(isOnline && visit?.id === part.visit);
  part.stayed += (hasLeft ? record.offlineTime : world.clock.now()) - part.since;
  part.since = 0;
}

function leaveFeast(player: Player, guild: Guild): void {
  const own = savedFeastOf(guild);
  endStay(player);
  own.guests = own.guests.filter((id) => id !== player.id);
  broadcastGuests(player.world, guild);
}

function requireCount(count: number, most: number): number {
  if (!Number.isInteger(count) || count < 1 || count > most) throw new Refusal('数量不对');
  return count;
}

export const requestHandlers: Handlers = {
  [CmdCode.GuildFeastInfo]: (player) => {
    const { world } = player;
    const guild = requireGuild(player);
    const own = currentFeast(world, guild);
    const host = world.players.get(own.host);
    return {
      feast: {
        status: feastStage(world),
        thisCmdGuildFeastPlayerVO: host && guestVO(host),
        setOpen: own.setOpen,
        openTime: own.openTime,
        anyMemberHomeAreaUnlock: true,
        tasks: dishTasks(world, guild, own),
        attendPlayers: guestsOf(world, guild, own).map(guestVO),
        voteInfos: candidatesOf(world, guild, own).map((candidate) => voteInfo(world, candidate)),
        tipsInfos: countList(own.reminders, 'tipsCount'),
      },
      playerInfo: infoOf(player),
      baseRewardInfo: stayOf(player),
    };
  },
  [CmdCode.GuildFeastApply]: (player) => {
    const { own, world } = requireStage(player, APPLY);
    if (own.enrolled.includes(player.id)) throw new Refusal('已经报过名了');
    own.enrolled.push(player.id);
    return { voteInfo: voteInfo(world, { id: player.id, votes: 0 }) };
  },
  [CmdCode.GuildFeatsVote]: (player, { playerId }) => {
    const { own, part, world, guild } = requireStage(player, VOTE);
    const candidate = candidatesOf(world, guild, own).find(({ id }) => id === playerId);
    if (!candidate || part.votes.includes(playerId)) throw new Refusal('不能投给她');
    if (part.votes.length >= feastConfig.voteNum) throw new Refusal('票已经投完了');
    part.votes.push(playerId);
    own.votes[playerId] = (own.votes[playerId] ?? 0) + 1;
    return { voteInfo: voteInfo(world, { id: playerId, votes: candidate.votes + 1 }), playerInfo: infoOf(player) };
  },
  [CmdCode.GuildFeastDonate]: (player, { itemRefId, count }) => {
    const { own, part, world, guild } = requireStage(player, RAISE);
    const dish = dishRows.find(({ itemId }) => itemId === itemRefId);
    if (!dish) throw new Refusal('宴席用不上这个');
    deduct(player, [{ id: itemRefId, count: requireCount(count, Number.MAX_SAFE_INTEGER) }]);
    own.given[dish.refId] = (own.given[dish.refId] ?? 0) + count;
    part.given += count;
    broadcastDonations(world, guild, own);
    return { task: dishTask(world, guild, own, dish), playerInfo: infoOf(player) };
  },
  [CmdCode.GuildFeastDonateCount]: (player, { refId }) => {
    requireGuild(player);
    const part = currentPart(player);
    const row = claimableRewards(part).find((one) => one.refId === refId);
    if (!row) throw new Refusal('现在不能领取');
    part.thanked.push(refId);
    return { reward: grant(player, resolveGoods(row.reward)), playerInfo: infoOf(player) };
  },
  [CmdCode.GuildFeastTaskTips]: (player, { taskRefId }) => {
    const { own } = requireStage(player, RAISE);
    const sent = own.reminders[taskRefId] ?? 0;
    if (!dishRows.get(taskRefId) || sent >= feastConfig.taskTipsCount) throw new Refusal('已经提醒过了');
    own.reminders[taskRefId] = sent + 1;
    sendChat(player, ChatChannel.Guild, createTemplateMessage(eGameServerMsgRefId.guildFeastRaise));
    return { tipsInfo: { refId: taskRefId, tipsCount: sent + 1 } };
  },
  [CmdCode.GuildFeastRank]: (player) => {
    const { world } = player;
    const guild = requireGuild(player);
    const places = candidatesOf(world, guild, currentFeast(world, guild));
    const index = places.findIndex(({ id }) => id === player.id);
    return {
      rankInfos: places.map(({ id, votes }) => {
        const card = publicProfile(requirePlayer(world, id));
        return { ...card, playerName: card.nickname, playerScore: votes };
      }),
      myRank: index < 0 ? undefined : { myRank: index + 1, myScore: places[index]!.votes },
    };
  },
  [CmdCode.GuildFeastSetOpenTime]: (player, { openTime }) => {
    const { world } = player;
    const guild = requireGuild(player);
    const own = currentFeast(world, guild);
    const time = Number(openTime);
    if (own.host !== player.id || own.setOpen) throw new Refusal('开席的时间已经定下了');
    if (!feastOpeningTimes(startOfWeek(world), world.clock.now(), feastStageRows, feastConfig).includes(time)) {
      throw new Refusal('这个时间不能开席');
    }
    setOpeningTime(world, guild, own, time);
    const hour = new Date(time + ZONE_HOURS * HOUR).getUTCHours();
    sendChat(
      player,
      ChatChannel.Guild,
      createTemplateMessage(eGameServerMsgRefId.guildFeastSetOpen, {}, `周日${hour}点`),
    );
    return { setOpen: true, openTime: time };
  },
  [CmdCode.GuildFeastEnter]: (player) => {
    const { own, part, world, guild } = requireStage(player, OPEN);
    if (!isGuildFeastOpen(world, own)) throw new Refusal('宴席还没有开始，或者已经散了');
    endStay(player);
    Object.assign(part, { since: world.clock.now(), visit: player.visit?.id });
    if (!own.guests.includes(player.id)) own.guests.push(player.id);
    broadcastGuests(world, guild);
    return { attendPlayers: guestsOf(world, guild, own).map(guestVO), baseRewardInfo: stayOf(player) };
  },
  [CmdCode.GuildFeastLeave]: (player) => {
    leaveFeast(player, requireGuild(player));
    return {};
  },
  [CmdCode.GuildFeastEnjoyCuisine]: (player, { refId }) => {
    const { own, part, world, guild } = requireGuest(player);
    const dish = dishRows.get(refId);
    if (
      !dish ||
      part.eaten.includes(refId) ||
      countDonatedItems(world, guild, own, dish) < dish.count ||
      world.clock.now() < dishServingTime(own.openTime, refId, feastConfig)
    ) {
      throw new Refusal('这道菜还没有上桌，或者已经尝过了');
    }
    part.eaten.push(refId);
    return { reward: grant(player, resolveGoods(dish.reward)), refId };
  },
  [CmdCode.GuildFeastBaseReward]: (player) => {
    const { part, world } = requireGuest(player);
    const { ready } = countStayRewards(part.stayed + world.clock.now() - part.since, part.taken, feastConfig);
    if (ready === 0) throw new Refusal('再坐一会儿才有');
    part.taken += ready;
    return { baseRewardInfo: stayOf(player), reward: grant(player, resolveGoods(feastConfig.feastBaseReward, ready)) };
  },
  [CmdCode.GuildFeastFirework]: (player, { count }) => {
    const { own, world } = requireGuest(player);
    deduct(player, resolveGoods(feastConfig.fireworksPrice, requireCount(count, MAX_FIREWORKS)));
    const reward = grant(player, resolveGoods(feastConfig.fireworksReward, count));
    setOffFireworks(world, own, player, count);
    return { reward };
  },
};

export function start(world: World): void {
  world.events.on('entered', (player) => {
    // `currentPart` mails last week's unclaimed rewards. Players who left their guild wouldn't get them otherwise.
    const { visit } = currentPart(player);
    const guild = guildOf(player);
    // A player who closed the game during the feast has to enter the feast again after the next login.
    if (guild && visit !== player.visit?.id) leaveFeast(player, guild);
  });
  world.events.on('leftGuild', (player, guild) => {
    leaveFeast(player, guild);
    const own = savedFeastOf(guild);
    if (own.host === player.id && memberCountOf(guild) > 0) electHost(world, guild, own);
  });
}
