import type { RowOf } from '#data/ref/table';
import { functionOpenRef, playerLevelRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { ownedCount, RENOWN } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const levels = loadRows(playerLevelRef);
const functions = loadRows(functionOpenRef);

/** Who is a VIP has some functions sooner. Others are opened by deeds, and a few by nothing. */
function opensAt({ openCondition, vipOpen }: RowOf<typeof functionOpenRef>, level: number, vip: number): boolean {
  if (!openCondition) return true;
  return openCondition.type === 'targetLevel' && (level >= openCondition.target || (vipOpen > 0 && vip >= vipOpen));
}

/** What no row names is open, as it is for the client. */
export function isFunctionOpen(player: Player, fnId: number): boolean {
  const row = functions.get(fnId);
  if (!row) return true;
  const { level, vipLevel } = player.record;
  return (fnId in opened(player) || opensAt(row, level, vipLevel)) && player.world.clock.now() < endOf(player, row);
}

/** Before she does anything in it. */
export function requireFunctionOpen(player: Player, fnId: number): void {
  if (!isFunctionOpen(player, fnId)) throw new Refusal(`${functions.get(fnId)!.name}还没有开放`);
}

/** It was open for the few days that it has. */
export function isFunctionOver(player: Player, fnId: number): boolean {
  const row = functions.get(fnId);
  const { level, vipLevel } = player.record;
  return !!row && opensAt(row, level, vipLevel) && player.world.clock.now() >= endOf(player, row);
}

/** Some stay for a few days only. */
const endOf = (player: Player, { refId, timeDays }: RowOf<typeof functionOpenRef>): number =>
  timeDays > 0 ? openTimeOf(player, refId) + timeDays * DAY : Number.POSITIVE_INFINITY;

const openTimeOf = (player: Player, fnId: number): number => opened(player)[fnId] ?? player.record.registerTime;

/** Opens what a deed earns, not a level. */
export function openFunction(player: Player, refId: number): void {
  if (refId in opened(player)) return;
  const openTime = player.world.clock.now();
  opened(player)[refId] = openTime;
  player.tell(CmdCode.FuncOpenBc, { openTime: [{ refId, openTime }] });
  // What she does counts first.
  setImmediate(() => player.world.events.emit('opened', player));
}

/** Gives it its few days once more, counted from some time on. */
export function openAgain(player: Player, refId: number, openTime: number): void {
  opened(player)[refId] = openTime;
  player.tell(CmdCode.FuncOpenBc, { openTime: [{ refId, openTime }] });
}

/** When functions opened that were closed at first, by id. */
const opened = definePlayerState<Record<number, number>>('functions', () => ({}));

/** A higher level, or VIP level, opens functions. */
export function raise(player: Player, key: 'level' | 'vipLevel', value: number): void {
  const { record, world } = player;
  const { level, vipLevel } = record;
  record[key] = value;
  player.tell(CmdCode.PlayerBc, { attr: [{ key, type: 'int64', int64Value: value }] });
  const news = functions.filter((row) => !opensAt(row, level, vipLevel) && opensAt(row, record.level, record.vipLevel));
  const openTime = world.clock.now();
  for (const { refId } of news) opened(player)[refId] = openTime;
  // First the answer to what she did, then the celebrations that it leads to.
  setImmediate(() => {
    if (key === 'level') player.tell(CmdCode.LevelUpBc, { oldLevel: level, newLevel: value });
    if (news.length > 0) player.tell(CmdCode.FuncOpenBc, { openTime: news.map(({ refId }) => ({ refId, openTime })) });
    world.events.emit('rose', player);
  });
}

/** Enough renown raises the player. */
function rise(player: Player): void {
  const before = player.record.level;
  let level = before;
  while (levels.get(level + 1) && ownedCount(player, RENOWN) >= levels.get(level)!.targetRenown) level++;
  if (level > before) raise(player, 'level', level);
}

export const handlers: Handlers = {
  [CmdCode.FuncOpenList]: (player) => ({
    openTime: functions
      .filter(({ refId }) => isFunctionOpen(player, refId))
      .map(({ refId }) => ({ refId, openTime: openTimeOf(player, refId) })),
  }),
};

export function start(world: World): void {
  world.events.on('gained', (player, id) => {
    if (id === RENOWN) rise(player);
  });
  let before = world.clock.now();
  world.clock.each('slow', (now) => {
    for (const player of world.online()) {
      const ended = functions.filter((row) => {
        const end = endOf(player, row);
        return row.refId in opened(player) && end > before && end <= now;
      });
      if (ended.length > 0) player.tell(CmdCode.FuncCloseBc, { refId: ended.map(({ refId }) => refId) });
    }
    before = now;
  });
}
