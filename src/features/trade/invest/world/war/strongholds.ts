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

/** A guild's strongholds of the current week. `given` is the score of its members' donations. */
interface Strongholds {
  week: number;
  given: number;
  scoredAt: number;
  points: Record<number, Stronghold>;
}

const kept = defineGuildState<Strongholds>('strongholds', () => ({ week: 0, given: 0, scoredAt: 0, points: {} }));

export function strongholdsOf({ clock }: World, guild: Guild): Strongholds {
  const own = kept(guild);
  const week = clock.weekOf();
  return own.week === week ? own : Object.assign(own, { week, given: 0, scoredAt: 0, points: {} });
}

const levelRow = (pointId: number, level: number) => InvestRefMgr.it.getGuildPointLevelRef(pointId, level);

/** The members' donation score, plus the prosperity of the strongholds. */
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

/** Whether a stronghold accepts an item. All its levels need the same items, so the first one decides. */
const takes = (pointId: number, itemId: number): boolean =>
  parseRewards(levelRow(pointId, 0)?.cost).some(({ id }) => id === itemId);

export function checkGift(pointId: number, itemId: number): void {
  if (!takes(pointId, itemId)) throw new Refusal('这里用不上这样的货');
}

/** Donates goods to a stronghold, which may raise its level. Adds to the scores of the player and the guild. */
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

/** Donates a bot's goods to the strongholds of its guild. */
export function donateAll(player: Player, goods: readonly Goods[]): void {
  const guild = guildOf(player);
  for (const one of guild ? goods : []) {
    const point = InvestRefMgr.it.getGuildPointRefs().find(({ pointId }) => takes(pointId, one.id));
    if (point) give(player, guild!, point.pointId, one);
  }
}
