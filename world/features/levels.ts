import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { owned } from '../kit/goods';
import { rowsOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const RENOWN = 100004;

const levels = new Map(
  rowsOf({ name: 'PlayerLevelRef', columns: { level: 0, targetRenown: 0 } }).map((row) => [row.level, row]),
);
/** The level that opens each function; 1 for those that are always open. */
const functions = rowsOf({ name: 'FunctionOpenRef', columns: { refId: 0, openCondition: null } }).map((row) => ({
  refId: row.refId as number,
  level: (row.openCondition?.type === 'targetLevel' && row.openCondition.target) || 1,
}));

/** Enough renown raises the player, and levels open functions. */
function rise(player: Player): void {
  const { record, world } = player;
  const before = record.level;
  while (levels.has(record.level + 1) && owned(player, RENOWN) >= levels.get(record.level)!.targetRenown)
    record.level++;
  if (record.level === before) return;
  player.tell(CmdCode.PlayerBc, { attr: [{ key: 'level', type: 'int64', int64Value: record.level }] });
  const after = record.level;
  const opened = functions.filter(({ level }) => level > before && level <= after);
  const openTime = world.clock.now();
  // First the answer to what she did, then the celebrations that it leads to.
  setImmediate(() => {
    player.tell(CmdCode.LevelUpBc, { oldLevel: before, newLevel: after });
    if (opened.length > 0)
      player.tell(CmdCode.FuncOpenBc, { openTime: opened.map(({ refId }) => ({ refId, openTime })) });
  });
}

export const handlers: Handlers = {
  [CmdCode.FuncOpenList]: ({ record }) => ({
    openTime: functions
      .filter(({ level }) => level <= record.level)
      .map(({ refId }) => ({ refId, openTime: record.registerTime })),
  }),
};

export function start(world: World): void {
  world.events.on('gained', (player, id) => {
    if (id === RENOWN) rise(player);
  });
}
