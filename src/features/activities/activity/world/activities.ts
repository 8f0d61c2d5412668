import { createHash } from 'node:crypto';
import type { DeedName } from '#data/ref/deeds';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { perFile, readFiles } from '#world/kit/activity/files';
import { closeRounds, lives } from '#world/kit/activity/memory';
import { activityInfo, type Running, runningFor } from '#world/kit/activity/rounds';
import { calendar } from '#world/kit/calendar';
import { eldersOf } from '#world/kit/people';
import { badgesOf } from '#world/kit/redPoints';
import { remember } from '#world/kit/remember';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

/** What each player was told last, by id. Who keeps her place over a restart hears what operators changed meanwhile. */
const told = remember('toldActivities', () => ({ prints: null as Readonly<Record<string, string>> | null }));

const print = (value: object): string => createHash('md5').update(JSON.stringify(value)).digest('base64');
/** While the world runs only the calendar changes. The files with the tables are long. */
const printOf = perFile((_, file) => ({ file: print(file) }));

const prints = (player: Player): Record<string, string> =>
  Object.fromEntries(
    runningFor(player).map((running) => [running.activityId, print({ ...running, ...printOf(running.file) })]),
  );

/** Tells of what began, changed or was withdrawn since. */
function update(player: Player): void {
  const own = told(player);
  const before = own.prints;
  if (!before) return;
  const now = prints(player);
  own.prints = now;
  for (const activityId of Object.keys(before))
    if (!now[activityId]) player.tell(CmdCode.DynamicActivityDelete, { activityId });
  const changed = runningFor(player).filter(({ activityId }) => before[activityId] !== now[activityId]);
  for (const running of changed)
    player.tell(CmdCode.DynamicActivityAddOrUpdate, { dynamicActivityInfo: activityInfo(running) });
  // What comes in the middle of a day may call at once.
  if (changed.length > 0) player.tell(CmdCode.RedPointChangeBc, { infos: badgesOf(player) });
}

export const handlers: Handlers = {
  [CmdCode.GetDynamicActivityInfo]: (player) => {
    closeRounds(player);
    told(player).prints = prints(player);
    return { dynamicActivityInfo: runningFor(player).map(activityInfo) };
  },
};

export function start(world: World): void {
  const updateAll = (): void => {
    for (const player of world.online()) update(player);
  };
  // Play and rewards end at midnight.
  world.clock.each('day', () => {
    const isOver = ({ endTime }: Running): boolean => endTime <= world.clock.now();
    for (const anybody of eldersOf(world))
      for (const round of runningFor(anybody).filter(isOver)) lives.get(round.type)?.over(anybody, round);
    for (const player of world.players.values()) closeRounds(player);
  });
  world.clock.each('slow', updateAll);
  const follow = (): void => {
    readFiles();
    updateAll();
  };
  world.ends.push(calendar.follow(follow));
  const deed = (player: Player, what: DeedName, count: number, subject: number): void => {
    if (player.isNeighbour) return;
    for (const round of runningFor(player)) lives.get(round.type)?.deed(player, round, what, count, subject);
  };
  world.events.on('happened', deed);
  world.events.on('spent', (player, item, count) => deed(player, 'spent', count, item));
}
