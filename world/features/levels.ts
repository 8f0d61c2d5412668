import type { RowOf } from '#data/ref/table';
import { functionOpenRef, playerLevelRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { owned } from '../kit/goods';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const RENOWN = 100004;

const levels = tableOf(playerLevelRef);
const functions = tableOf(functionOpenRef);

/** Who is a VIP has some functions sooner. What isn't built yet opens for nobody. */
function opensAt({ openCondition, vipOpen }: RowOf<typeof functionOpenRef>, level: number, vip: number): boolean {
  if (!openCondition) return true;
  return openCondition.type === 'targetLevel' && (level >= openCondition.target || (vipOpen > 0 && vip >= vipOpen));
}

/** What no row names is open, as it is for the client. */
export function isFunctionOpen({ record }: Player, fnId: number): boolean {
  const row = functions.get(fnId);
  return !row || opensAt(row, record.level, record.vipLevel);
}

/** It opens at some level; what isn't built yet doesn't. */
export const isFunctionPlanned = (fnId: number): boolean => functions.get(fnId)?.openCondition?.type === 'targetLevel';

/** When functions opened that were closed at first, by id. */
const opened = remember<Record<number, number>>('functions', () => ({}));

/** Enough renown raises the player, and levels open functions. */
function rise(player: Player): void {
  const { record, world } = player;
  const before = record.level;
  while (levels.get(record.level + 1) && owned(player, RENOWN) >= levels.get(record.level)!.targetRenown)
    record.level++;
  if (record.level === before) return;
  player.tell(CmdCode.PlayerBc, { attr: [{ key: 'level', type: 'int64', int64Value: record.level }] });
  const after = record.level;
  const news = functions.filter(
    (row) => !opensAt(row, before, record.vipLevel) && opensAt(row, after, record.vipLevel),
  );
  const openTime = world.clock.now();
  for (const { refId } of news) opened(player)[refId] = openTime;
  // First the answer to what she did, then the celebrations that it leads to.
  setImmediate(() => {
    player.tell(CmdCode.LevelUpBc, { oldLevel: before, newLevel: after });
    if (news.length > 0) player.tell(CmdCode.FuncOpenBc, { openTime: news.map(({ refId }) => ({ refId, openTime })) });
  });
}

export const handlers: Handlers = {
  [CmdCode.FuncOpenList]: (player) => ({
    openTime: functions
      .filter(({ refId }) => isFunctionOpen(player, refId))
      .map(({ refId }) => ({ refId, openTime: opened(player)[refId] ?? player.record.registerTime })),
  }),
};

export function start(world: World): void {
  world.events.on('gained', (player, id) => {
    if (id === RENOWN) rise(player);
  });
}
