import { eNOTICE_TYPE } from '#framework/enums/notices';
import { CmdCode } from '#protocol/codes';
import { DAY, MINUTE, SECOND } from '../Clock';
import type { World } from '../world';
import { type StandingNotice, standingNotices } from './standingNotices';

interface Notice {
  readonly id: number;
  readonly type: eNOTICE_TYPE;
  readonly startTime: string;
  readonly endTime: string;
  readonly intervalSecond: number;
  /** Pages of the notice as JSON: `{ "list": [{ "title": …, "content": … }] }`. */
  readonly content: string;
}

/** Notices begin this much earlier, because a client's clock may be behind: it shows only notices that have begun. */
const CLOCK_TOLERANCE = MINUTE;
/** Pause before a rolling notice is shown again. */
const INTERVAL = 15 * MINUTE;
/** Standing notices last until an operator changes them, except those that open after the login (`GAME`). */
const STANDING_LIFE = 3650 * DAY;
/** Notices after the login end a week after the server's start, because they take the place of other popups. */
const GAME_LIFE = 7 * DAY;
/** Notices from the console are about the next minutes. They end before `INTERVAL`, so no player sees them twice. */
const CONSOLE_LIFE = 5 * MINUTE;

const published = new WeakMap<World, Notice[]>();

/** All published notices, oldest first. The first call publishes the notices of `standingNotices`. */
function publishedNotices(world: World): Notice[] {
  let all = published.get(world);
  if (!all) {
    published.set(world, (all = []));
    for (const one of world.options.notices ? standingNotices : []) {
      const life = one.type === eNOTICE_TYPE.GAME ? GAME_LIFE : STANDING_LIFE;
      all.push(createNotice(world, all.length + 1, life, one));
    }
  }
  return all;
}

/** Valid notices of a type. If `kind` is empty, returns the notices that scroll across the screen. */
export function noticesOf(world: World, kind: string): Notice[] {
  const now = world.clock.now() / SECOND;
  const wanted = Number(kind) || eNOTICE_TYPE.ROLL_SYSTEM;
  return publishedNotices(world).filter(({ type, endTime }) => type === wanted && Number(endTime) > now);
}

/** Publishes a text that scrolls once across the screens of all players, also of those who log in soon after. */
export function publishNotice(world: World, text: string): void {
  const all = publishedNotices(world);
  // Use the current time as id, so that ids keep growing after a restart of the server: clients skip notices with an id
  // that they have already shown.
  const id = Math.max(world.clock.now(), (all.at(-1)?.id ?? 0) + 1);
  const notice = { type: eNOTICE_TYPE.ROLL_SYSTEM, pages: [{ title: '', content: text }] };
  all.push(createNotice(world, id, CONSOLE_LIFE, notice));
  // Include offline players: the message follows if they reconnect.
  for (const player of world.played) player.tell(CmdCode.NoticeNewBc, {});
}

function createNotice(world: World, id: number, life: number, { type, since = 0, pages }: StandingNotice): Notice {
  const now = world.clock.now();
  const seconds = (time: number): string => String(Math.floor(time / SECOND));
  return {
    id,
    type,
    startTime: seconds(now - CLOCK_TOLERANCE - since * DAY),
    endTime: seconds(now + life),
    intervalSecond: INTERVAL / SECOND,
    content: JSON.stringify({ list: pages }),
  };
}
