/*
 * Simulates the server side of the guild bargain. Each guild stores its latest bargain, and each
 * player the start time of the last one bought. `bargainOf` brings the stored bargain up to date
 * from the clock, so requests and the repeating event go through it before they read or change
 * cuts. Changes are then broadcast to the guild's players with `tellBargain`. Prices and the right
 * to buy come from `BargainRules`, which the client's view uses too.
 */
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdGuildBargainActivityVO } from '#protocol/net';
import { HOUR, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { definePlayerState } from '#world/kit/defineState';
import { DIAMONDS, deduct, grant, resolveGoods } from '#world/kit/goods';
import { defineRepeatingGuildEvent } from '#world/kit/guildLife';
import { defineGuildState, type Guild, membersOf, playersInGuild, requireGuild } from '#world/kit/guilds';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { bargainPrice, canBuyBargain, hasHaggled } from '../BargainRules';
import { guildBargainGiftRef } from '../tables';

interface Cut {
  readonly playerId: number;
  readonly playerName: string;
  readonly count: number;
}

interface Bargain {
  startTime: number;
  cuts: Cut[];
}

const goods = loadRows(guildBargainGiftRef)[0]!;
const DURATION = goods.duration * SECOND;
const NOON = 12 * HOUR;
/** Number of bots that haggle in each bargain. */
const BOT_HAGGLERS = 8;
const HAGGLE_INTERVAL = 40 * MINUTE;
/**
 * Both bounds can occur.
 */
const [MIN_CUT, MAX_CUT] = [10, 20];

/**
 * The start time 0 differs from that of a real bargain, so the first `bargainOf` replaces this
 * state.
 */
const bargains = defineGuildState('bargain', (): Bargain => ({ startTime: 0, cuts: [] }));
/** Start time of the latest bargain in which the player bought something, in any guild. */
const own = definePlayerState('guildBargain', () => ({ bought: 0 }));

/** Start time of the latest bargain. One begins every other day at noon. */
function lastStart({ clock }: World): number {
  // True before noon, when today's bargain can't have begun yet and the search has to start from
  // yesterday.
  const isOver = clock.now() < clock.startOf(clock.dayOf()) + NOON;
  const day = clock.dayOf() - (isOver ? 1 : 0);
  // Rounds down to an even day. On day 7 at 13:00 this gives noon of day 6; on day 6 at 10:00 it
  // starts from day 5 and gives noon of day 4.
  return clock.startOf(day - (day % 2)) + NOON;
}

const isOn = ({ clock }: World, { startTime }: Bargain): boolean => clock.now() < startTime + DURATION;

/** Returns the guild's latest bargain. Adds the discounts that bots have haggled since the last call. */
function bargainOf(world: World, guild: Guild): Bargain {
  const bargain = bargains(guild);
  const startTime = lastStart(world);
  // A new start time discards the old cuts. While it stays the same, the cuts of players and bots
  // are kept.
  if (bargain.startTime !== startTime) Object.assign(bargain, { startTime, cuts: [] });
  // Number of intervals completed, counted no further than the bargain's end. 100 minutes after
  // the start, 100 / 40 gives 2 turns.
  const turns = Math.floor((Math.min(world.clock.now(), startTime + DURATION) - startTime) / HAGGLE_INTERVAL);
  const hagglers = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);
  // Sorting by id keeps the order the same at each call, so a later call extends the earlier
  // selection instead of choosing other bots.
  for (const member of hagglers.sort((a, b) => a.id - b.id).slice(0, Math.min(BOT_HAGGLERS, turns))) {
    // Players count towards the limit as well, so a bot whose turn comes late may find the bargain
    // full.
    if (bargain.cuts.length < goods.limit && !hasHaggled(bargain.cuts, member.id)) cut(bargain, member);
  }
  return bargain;
}

/**
 * Adds the member's cut without checking the limit or an earlier cut; callers do that first. The
 * seed consists of the start time and the member's id, so the same member gets the same cut in the
 * same bargain. Luck of 0.5 gives 10 + floor(0.5 * 11) = 15.
 */
function cut({ cuts, startTime }: Bargain, member: Player): void {
  const luck = createSeededRandom('haggle', startTime, member.id)();
  const count = MIN_CUT + Math.floor(luck * (MAX_CUT - MIN_CUT + 1));
  cuts.push({ playerId: member.id, playerName: member.record.nickname, count });
}

/**
 * Made for one player at a time, because `buy` differs between the members of a guild.
 */
const bargainInfo = (player: Player, { startTime, cuts }: Bargain): MessageBody<CmdGuildBargainActivityVO> => ({
  startTime,
  info: cuts,
  buy: own(player).bought === startTime,
});

/**
 * Sends the stored bargain as it is, without catching up on bots. `except` is the player who
 * caused the change and gets the cuts in the reply.
 */
function tellBargain(world: World, guild: Guild, except?: Player): void {
  for (const player of playersInGuild(world, guild)) {
    if (player !== except) player.tell(CmdCode.GuildBargainActivityBc, { info: bargainInfo(player, bargains(guild)) });
  }
}

/** Returns the guild's bargain with this start time. Throws a refusal if the bargain has ended. */
function requireBargain(player: Player, startTime: number | bigint): Bargain {
  const bargain = bargainOf(player.world, requireGuild(player));
  // The start time may arrive as a bigint, which would never be strictly equal to a number. A
  // request for an earlier bargain fails here too, since only the latest is stored.
  if (bargain.startTime !== Number(startTime) || !isOn(player.world, bargain)) throw new Refusal('这次砍价已经结束了');
  return bargain;
}

export const requestHandlers: Handlers = {
  [CmdCode.GuildBargainActivityInfo]: (player) => {
    const bargain = bargainOf(player.world, requireGuild(player));
    // An ended bargain stays in the guild's state until the next begins, but clients get an empty
    // list.
    return { infos: isOn(player.world, bargain) ? [bargainInfo(player, bargain)] : [] };
  },
  [CmdCode.GuildBargainActivity]: (player, { startTime }) => {
    const bargain = requireBargain(player, startTime);
    if (hasHaggled(bargain.cuts, player.id)) throw new Refusal('你已经砍过价了');
    if (bargain.cuts.length >= goods.limit) throw new Refusal('砍价的人已经满了');
    // The cut must be stored before the broadcast, which reads the guild's state.
    cut(bargain, player);
    tellBargain(player.world, requireGuild(player), player);
    return { startTime, info: bargain.cuts };
  },
  [CmdCode.GuildBargainActivityBuy]: (player, { startTime }) => {
    const { cuts } = requireBargain(player, startTime);
    // Looks at the player's own record and not at the guild's, so changing guilds doesn't allow a
    // second purchase.
    if (own(player).bought === Number(startTime)) throw new Refusal('你已经买过了');
    if (!canBuyBargain(goods, cuts, player.id)) throw new Refusal('先砍一刀再买吧');
    // Charges the price at this moment, which may differ from the one the client showed if cuts
    // have changed since.
    deduct(player, [{ id: DIAMONDS, count: bargainPrice(goods, cuts) }]);
    own(player).bought = Number(startTime);
    recordAction(player, 'buy');
    return { startTime, reward: grant(player, resolveGoods(goods.reward)) };
  },
  [CmdCode.GuildBargainActivityExit]: () => ({}),
};

/** Lets one more bot haggle at each interval. A bot announces each new bargain in the guild chat. */
defineRepeatingGuildEvent('bargain', { every: HAGGLE_INTERVAL }, (world, guild) => {
  const bargain = bargainOf(world, guild);
  if (!isOn(world, bargain)) return;
  const { startTime } = bargain;
  const caller = membersOf(world, guild).find(({ isNeighbour }) => isNeighbour);
  // True only in the run that falls exactly on the start, so later runs don't repeat the
  // announcement.
  if (caller && startTime === world.clock.now())
    sendChat(caller, ChatChannel.Guild, createTemplateMessage(eGameServerMsgRefId.guildBargain, { startTime }));
  tellBargain(world, guild);
});

/** Removes a member's discount from the guild bargain when the member leaves the guild. The price rises again. */
export function start(world: World): void {
  world.events.on('leftGuild', ({ id }, guild) => {
    const bargain = bargains(guild);
    // Nothing changes for the others if the member hadn't haggled, so no broadcast is needed.
    if (!hasHaggled(bargain.cuts, id)) return;
    // Also frees a place under the limit, and lets the member haggle again after coming back
    // during the same bargain.
    bargain.cuts = bargain.cuts.filter(({ playerId }) => playerId !== id);
    tellBargain(world, guild);
  });
}
