import type { ActionName } from '#data/ref/countedActions';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { activityFiles, loadActivityFiles } from '#world/kit/activity/files';
import { activityHooks, closeRounds } from '#world/kit/activity/memory';
import { activityInfo, runningRounds, type ScheduledRound } from '#world/kit/activity/rounds';
import { calendar } from '#world/kit/calendar';
import { representativeBots } from '#world/kit/people';
import { serverBadgesOf } from '#world/kit/redPoints';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

/** Activities as they were last sent to each player, as JSON by activity id. Used to send only changes. */
const sentActivities = new WeakMap<Player, ReadonlyMap<string, string>>();

/**
 * Running activities of a player as JSON, to detect changes. Leaves out their texts and tables, which are long and
 * don't change during a day.
 */
const serializeActivities = (player: Player): Map<string, string> =>
  new Map(runningRounds(player).map(({ file: _, ...running }) => [running.activityId, JSON.stringify(running)]));

/** Sends the player the activities that have started, changed or been withdrawn since the last call. */
function sendChanges(player: Player): void {
  const before = sentActivities.get(player);
  if (!before) return;
  const now = serializeActivities(player);
  sentActivities.set(player, now);
  for (const activityId of before.keys())
    if (!now.has(activityId)) player.tell(CmdCode.DynamicActivityDelete, { activityId });
  const changed = runningRounds(player).filter(({ activityId }) => before.get(activityId) !== now.get(activityId));
  for (const running of changed)
    player.tell(CmdCode.DynamicActivityAddOrUpdate, { dynamicActivityInfo: activityInfo(running) });
  // Update the badges, too: a new activity may light its badge at once.
  if (changed.length > 0) player.tell(CmdCode.RedPointChangeBc, { infos: serverBadgesOf(player) });
}

export const requestHandlers: Handlers = {
  [CmdCode.GetDynamicActivityInfo]: (player) => {
    closeRounds(player);
    sentActivities.set(player, serializeActivities(player));
    return { dynamicActivityInfo: runningRounds(player).map(activityInfo) };
  },
};

export function start(world: World): void {
  const updateAll = (): void => {
    for (const player of world.online()) sendChanges(player);
  };
  const closeAll = (): void => {
    for (const player of world.players.values()) closeRounds(player);
  };
  // At midnight, finish activities whose play phase has ended, and close activities whose reward phase has ended.
  world.clock.each('day', () => {
    const isOver = ({ endTime }: ScheduledRound): boolean => endTime <= world.clock.now();
    for (const anybody of representativeBots(world))
      for (const round of runningRounds(anybody).filter(isOver)) activityHooks.get(round.type)?.over(anybody, round);
    closeAll();
  });
  world.clock.each('slow', updateAll);
  const follow = (): void => {
    loadActivityFiles();
    for (const { activity } of calendar.lines)
      if (!activityFiles.has(activity))
        console.error(
          `world: the calendar contains "${activity}", but there is no file world/activities/${activity}.json`,
        );
    updateAll();
  };
  follow();
  world.ends.push(
    calendar.follow(() => {
      follow();
      // Save the new end times and close the rounds that have ended, also for players who are offline.
      closeAll();
    }),
  );
  const deed = (player: Player, what: ActionName, count: number, subject: number): void => {
    if (player.isNeighbour) return;
    for (const round of runningRounds(player)) activityHooks.get(round.type)?.deed(player, round, what, count, subject);
  };
  world.events.on('happened', deed);
  world.events.on('spent', (player, item, count) => deed(player, 'spent', count, item));
}
