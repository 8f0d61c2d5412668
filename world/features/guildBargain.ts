import { hasCut, mayBuy, priceLeft } from '#features/guildBargain/BargainRules';
import { guildBargainGiftRef } from '#features/guildBargain/tables';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { ChatChannel, type CmdGuildBargainActivityVO } from '#protocol/net';
import { HOUR, MINUTE } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { dice } from '../kit/chance';
import { message, say } from '../kit/chat';
import { DIAMONDS, goodsOf, grant, take } from '../kit/goods';
import { type Guild, membersOf, ownGuild, playedGuilds, rememberGuild } from '../kit/guilds';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

interface Cut {
  readonly playerId: number;
  readonly playerName: string;
  readonly count: number;
}

interface Bargain {
  startTime: number;
  cuts: Cut[];
  buyers: number[];
}

const goods = tableOf(guildBargainGiftRef)[0]!;
const LASTS = goods.duration * 1000;
const NOON = 12 * HOUR;
/** So many members haggle by themselves, one after the other. */
const HAGGLERS = 8;
const PAUSE = 40 * MINUTE;
const [LEAST, MOST] = [10, 20];

const bargains = rememberGuild('bargain', (): Bargain => ({ startTime: 0, cuts: [], buyers: [] }));

/** Every other day at noon a new one begins. */
function lastStart({ clock }: World): number {
  const isOver = clock.now() < clock.startOf(clock.dayOf()) + NOON;
  const day = clock.dayOf() - (isOver ? 1 : 0);
  return clock.startOf(day - (day % 2)) + NOON;
}

const isOn = ({ clock }: World, { startTime }: Bargain): boolean => clock.now() < startTime + LASTS;

/** The guild's last bargain, with all that members did by now. */
function bargainOf(world: World, guild: Guild): Bargain {
  const own = bargains(guild);
  const startTime = lastStart(world);
  if (own.startTime !== startTime) Object.assign(own, { startTime, cuts: [], buyers: [] });
  const turns = Math.floor((Math.min(world.clock.now(), startTime + LASTS) - startTime) / PAUSE);
  const hagglers = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);
  for (const member of hagglers.slice(0, Math.min(HAGGLERS, turns))) {
    if (own.cuts.length < goods.limit && !hasCut(own.cuts, member.id)) cut(own, member);
  }
  return own;
}

function cut({ cuts, startTime }: Bargain, member: Player): void {
  const luck = dice('haggle', startTime, member.id)();
  const count = LEAST + Math.floor(luck * (MOST - LEAST + 1));
  cuts.push({ playerId: member.id, playerName: member.record.nickname, count });
}

const seenBy = (player: Player, { startTime, cuts, buyers }: Bargain): Body<CmdGuildBargainActivityVO> => ({
  startTime,
  info: cuts,
  buy: buyers.includes(player.id),
});

function tellBargain(world: World, guild: Guild, own: Bargain, except?: Player): void {
  for (const member of membersOf(world, guild)) {
    if (member !== except) member.tell(CmdCode.GuildBargainActivityBc, { info: seenBy(member, own) });
  }
}

/** The one that she means, if it is still on. */
function chosen(player: Player, startTime: number | bigint): readonly [guild: Guild, own: Bargain] {
  const guild = ownGuild(player);
  const own = bargainOf(player.world, guild);
  if (own.startTime !== Number(startTime) || !isOn(player.world, own)) throw new Refusal('这次砍价已经结束了');
  return [guild, own];
}

export const handlers: Handlers = {
  [CmdCode.GuildBargainActivityInfo]: (player) => {
    const own = bargainOf(player.world, ownGuild(player));
    return { infos: isOn(player.world, own) ? [seenBy(player, own)] : [] };
  },
  [CmdCode.GuildBargainActivity]: (player, { startTime }) => {
    const [guild, own] = chosen(player, startTime);
    if (hasCut(own.cuts, player.id)) throw new Refusal('你已经砍过价了');
    if (own.cuts.length >= goods.limit) throw new Refusal('砍价的人已经满了');
    cut(own, player);
    tellBargain(player.world, guild, own, player);
    return { startTime: own.startTime, info: own.cuts };
  },
  [CmdCode.GuildBargainActivityBuy]: (player, { startTime }) => {
    const [, own] = chosen(player, startTime);
    if (own.buyers.includes(player.id)) throw new Refusal('你已经买过了');
    if (!mayBuy(goods, own.cuts, player.id)) throw new Refusal('先砍一刀再买吧');
    take(player, [{ id: DIAMONDS, count: priceLeft(goods, own.cuts) }]);
    own.buyers.push(player.id);
    return { startTime: own.startTime, reward: grant(player, goodsOf(goods.reward)) };
  },
  [CmdCode.GuildBargainActivityExit]: () => ({}),
};

/** Somebody of the house calls the others to it. */
function announce(world: World, guild: Guild, { startTime }: Bargain): void {
  const caller = membersOf(world, guild).find(({ isNeighbour }) => isNeighbour);
  if (caller) say(caller, ChatChannel.Guild, message(eGameServerMsgRefId.guildBargain, { startTime }), startTime);
}

export function start(world: World): void {
  world.clock.each('slow', () => {
    for (const guild of playedGuilds(world)) {
      const { startTime, cuts } = bargains(guild);
      const before = cuts.length;
      const own = bargainOf(world, guild);
      const isNew = own.startTime !== startTime;
      if (!isOn(world, own) || !(isNew || own.cuts.length > before)) continue;
      if (isNew) announce(world, guild, own);
      tellBargain(world, guild, own);
    }
  });
}
