import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { activityInfo, forgetEnded, runningFor } from '../kit/activities';
import { calendar } from '../kit/calendar';
import type { Player } from '../Player';
import type { World } from '../world';

/** What each player was told last, by id. */
const told = new WeakMap<Player, ReadonlyMap<string, string>>();

/** Only the calendar changes while the world runs; the files with the tables, which are long, don't. */
const texts = (player: Player): Map<string, string> =>
  new Map(runningFor(player).map(({ file: _, ...running }) => [running.activityId, JSON.stringify(running)]));

/** Tells of what began, changed or was withdrawn since. */
function update(player: Player): void {
  const before = told.get(player);
  if (!before) return;
  const now = texts(player);
  told.set(player, now);
  forgetEnded(player);
  for (const activityId of before.keys())
    if (!now.has(activityId)) player.tell(CmdCode.DynamicActivityDelete, { activityId });
  for (const running of runningFor(player)) {
    const { activityId } = running;
    if (before.get(activityId) !== now.get(activityId))
      player.tell(CmdCode.DynamicActivityAddOrUpdate, { dynamicActivityInfo: activityInfo(running) });
  }
}

export const handlers: Handlers = {
  [CmdCode.GetDynamicActivityInfo]: (player) => {
    forgetEnded(player);
    told.set(player, texts(player));
    return { dynamicActivityInfo: runningFor(player).map(activityInfo) };
  },
};

export function start(world: World): void {
  const updateAll = (): void => {
    for (const player of world.online()) update(player);
  };
  world.clock.each('slow', updateAll);
  world.ends.push(calendar.follow(updateAll));
}
