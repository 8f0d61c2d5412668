import { parseRewards } from '#data/item/rewardText';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdInvestGuildPointVO } from '#protocol/net';
import { Refusal } from '#world/handlers';
import type { Goods } from '#world/kit/goods';
import { defineGuildState, type Guild, guildOf } from '#world/kit/guilds';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { InvestRefMgr } from '../../InvestRefMgr';
import { broadcastToOthers } from './messages';
import { fighterOf } from './war';

interface Stronghold {
  level: number;
  readonly items: Record<number, number>;
}

/**
 * State of a guild's strongholds in the current week. Members donate goods to raise their levels. `given` is the score
 * for all these donations.
 */
interface Strongholds {
  week: number;
  given: number;
  scoredAt: number;
  points: Record<number, Stronghold>;
}

const kept = defineGuildState<Strongholds>('strongholds', () => ({ week: 0, given: 0, scoredAt: 0, points: {} }));

/** This week's state of a guild's strongholds. In a new week, resets them first. */
export function strongholdsOf({ clock }: World, guild: Guild): Strongholds {
  const own = kept(guild);
  const week = clock.weekOf();
  return own.week === week ? own : Object.assign(own, { week, given: 0, scoredAt: 0, points: {} });
}

const levelRow = (pointId: number, level: number) => InvestRefMgr.it.getGuildPointLevelRef(pointId, level);

/** Weekly score of a guild: the score for its members' donations, plus a bonus for its strongholds' levels. */
export function guildScore(world: World, guild: Guild): number {
  const { given, points } = strongholdsOf(world, guild);
  const prosperity = Object.entries(points).map(([id, { level }]) => levelRow(Number(id), level)?.prosperity ?? 0);
  return prosperity.reduce((sum, one) => sum + one, given);
}

export const strongholdVO = (world: World, guild: Guild, pointRefId: number): MessageBody<CmdInvestGuildPointVO> => {
  const { level, items } = strongholdsOf(world, guild).points[pointRefId] ?? { level: 0, items: {} };
  return {
    pointRefId,
    level,
    items: Object.entries(items).map(([itemRefId, count]) => ({ itemRefId: Number(itemRefId), count })),
  };
};

/**
 * Whether an item can be donated to a stronghold. Only checks the first level, because all levels need the same items.
 */
const takes = (pointId: number, itemId: number): boolean =>
  parseRewards(levelRow(pointId, 0)?.cost).some(({ id }) => id === itemId);

/** Refuses an item that the stronghold doesn't need. */
export function checkGift(pointId: number, itemId: number): void {
  if (!takes(pointId, itemId)) throw new Refusal('这里用不上这样的货');
}

/**
 * Adds donated goods to a guild's stronghold, which may raise its level, and increases the scores of the player and the
 * guild. Doesn't take the goods from the player.
 */
export function give(player: Player, guild: Guild, pointId: number, { id, count }: Goods): void {
  const { world } = player;
  const own = strongholdsOf(world, guild);
  const point = (own.points[pointId] ??= { level: 0, items: {} });
  point.items[id] = (point.items[id] ?? 0) + count;
  const isBuilt = (): boolean => {
    const cost = parseRewards(levelRow(pointId, point.level)?.cost);
    return cost.length > 0 && cost.every((one) => (point.items[one.id] ?? 0) >= one.count);
  };
  while (isBuilt()) point.level++;
  const score = (InvestRefMgr.it.getItemDonateRef(id)?.personalScore ?? 0) * count;
  const fighter = fighterOf(player);
  fighter.score += score;
  own.given += score;
  fighter.scoredAt = own.scoredAt = world.clock.now();
  const members = world.played.filter((one) => one.id in guild.members);
  broadcastToOthers(player, members, CmdCode.InvestGuildPointBc, () => ({
    vos: [strongholdVO(world, guild, pointId)],
  }));
}

/** Donates the goods that a bot has produced to the strongholds of the bot's guild. */
export function donateBotGoods(player: Player, goods: readonly Goods[]): void {
  const guild = guildOf(player);
  for (const one of guild ? goods : []) {
    const point = InvestRefMgr.it.getGuildPointRefs().find(({ pointId }) => takes(pointId, one.id));
    if (point) give(player, guild!, point.pointId, one);
  }
}
