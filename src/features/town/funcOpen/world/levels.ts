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
const gameFeatures = loadRows(functionOpenRef);

/**
 * Whether a game feature is unlocked at this level and VIP level. Features with other conditions are only unlocked by
 * `unlockFeature`.
 */
function isOpenAtLevel({ openCondition, vipOpen }: RowOf<typeof functionOpenRef>, level: number, vip: number): boolean {
  if (!openCondition) return true;
  return openCondition.type === 'targetLevel' && (level >= openCondition.target || (vipOpen > 0 && vip >= vipOpen));
}

/** Whether a game feature is unlocked for the player and hasn't ended. True if the feature has no table row. */
export function isFeatureOpen(player: Player, fnId: number): boolean {
  const row = gameFeatures.get(fnId);
  if (!row) return true;
  const { level, vipLevel } = player.record;
  return (
    (fnId in openingTimes(player) || isOpenAtLevel(row, level, vipLevel)) &&
    player.world.clock.now() < closingTimeOf(player, row)
  );
}

/** Throws a refusal if the game feature is locked or has ended. */
export function requireFeatureOpen(player: Player, fnId: number): void {
  if (!isFeatureOpen(player, fnId)) throw new Refusal(`${gameFeatures.get(fnId)!.name}还没有开放`);
}

/** Whether a temporary game feature that unlocks by level has ended for the player. */
export function isFeatureOver(player: Player, fnId: number): boolean {
  const row = gameFeatures.get(fnId);
  const { level, vipLevel } = player.record;
  return !!row && isOpenAtLevel(row, level, vipLevel) && player.world.clock.now() >= closingTimeOf(player, row);
}

/** Time at which a temporary game feature ends; infinite for features without a time limit. */
const closingTimeOf = (player: Player, { refId, timeDays }: RowOf<typeof functionOpenRef>): number =>
  timeDays > 0 ? openTimeOf(player, refId) + timeDays * DAY : Number.POSITIVE_INFINITY;

const openTimeOf = (player: Player, fnId: number): number => openingTimes(player)[fnId] ?? player.record.registerTime;

/** Unlocks a game feature that requires an action or a purchase instead of a level. */
export function unlockFeature(player: Player, refId: number): void {
  if (refId in openingTimes(player)) return;
  const openTime = player.world.clock.now();
  openingTimes(player)[refId] = openTime;
  player.tell(CmdCode.FuncOpenBc, { openTime: [{ refId, openTime }] });
  // Emit the event after the current request, so that listeners see the result of the whole request.
  setImmediate(() => player.world.events.emit('opened', player));
}

/** Restarts a temporary game feature, whose duration is counted from `openTime`. */
export function restartFeature(player: Player, refId: number, openTime: number): void {
  openingTimes(player)[refId] = openTime;
  player.tell(CmdCode.FuncOpenBc, { openTime: [{ refId, openTime }] });
}

/** Times at which game features unlocked, by feature id. Features that were unlocked from the start are missing. */
const openingTimes = definePlayerState<Record<number, number>>('functions', () => ({}));

/** Sets the player's level or VIP level, and unlocks the game features that require this level. */
export function raiseLevel(player: Player, key: 'level' | 'vipLevel', value: number): void {
  const { record, world } = player;
  const { level, vipLevel } = record;
  record[key] = value;
  player.tell(CmdCode.PlayerBc, { attr: [{ key, type: 'int64', int64Value: value }] });
  const news = gameFeatures.filter(
    (row) => !isOpenAtLevel(row, level, vipLevel) && isOpenAtLevel(row, record.level, record.vipLevel),
  );
  const openTime = world.clock.now();
  for (const { refId } of news) openingTimes(player)[refId] = openTime;
  // Respond to the current request first, then announce the new level and the unlocked game features.
  setImmediate(() => {
    if (key === 'level') player.tell(CmdCode.LevelUpBc, { oldLevel: level, newLevel: value });
    if (news.length > 0) player.tell(CmdCode.FuncOpenBc, { openTime: news.map(({ refId }) => ({ refId, openTime })) });
    world.events.emit('rose', player);
  });
}

/** Raises the player's level if the player has collected enough renown, which serves as experience. */
function levelUpByRenown(player: Player): void {
  const before = player.record.level;
  let level = before;
  while (levels.get(level + 1) && ownedCount(player, RENOWN) >= levels.get(level)!.targetRenown) level++;
  if (level > before) raiseLevel(player, 'level', level);
}

export const requestHandlers: Handlers = {
  [CmdCode.FuncOpenList]: (player) => ({
    openTime: gameFeatures
      .filter(({ refId }) => isFeatureOpen(player, refId))
      .map(({ refId }) => ({ refId, openTime: openTimeOf(player, refId) })),
  }),
};

export function start(world: World): void {
  world.events.on('gained', (player, id) => {
    if (id === RENOWN) levelUpByRenown(player);
  });
  let before = world.clock.now();
  world.clock.each('slow', (now) => {
    for (const player of world.online()) {
      const ended = gameFeatures.filter((row) => {
        const end = closingTimeOf(player, row);
        return row.refId in openingTimes(player) && end > before && end <= now;
      });
      if (ended.length > 0) player.tell(CmdCode.FuncCloseBc, { refId: ended.map(({ refId }) => refId) });
    }
    before = now;
  });
}
