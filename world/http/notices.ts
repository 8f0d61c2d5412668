import { eNOTICE_TYPE } from '#framework/enums/notices';
import { CmdCode } from '#protocol/codes';
import { DAY, SECOND } from '../Clock';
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

/** Notices contain their times in seconds, not in milliseconds. */
const DAY_SECONDS = DAY / SECOND;

const published = new WeakMap<World, Notice[]>();

/** All published notices, oldest first. The first call publishes the notices of `standingNotices`. */
function publishedNotices(world: World): Notice[] {
  let all = published.get(world);
  if (!all) {
    published.set(world, (all = []));
    for (const one of world.options.notices ? standingNotices : []) all.push(createNotice(world, all.length + 1, one));
  }
  return all;
}

/** Published notices of a type. If `kind` is empty, returns the notices that scroll across the screen. */
export function noticesOf(world: World, kind: string): Notice[] {
  return publishedNotices(world).filter(({ type }) => type === (Number(kind) || eNOTICE_TYPE.ROLL_SYSTEM));
}

/** Publishes a text that scrolls across the screens of all players. */
export function publishNotice(world: World, text: string): void {
  const all = publishedNotices(world);
  // Use the current time as id, so that ids keep growing after a restart of the server: clients skip notices with an id
  // that they have already shown.
  const id = Math.max(world.clock.now(), (all.at(-1)?.id ?? 0) + 1);
  all.push(createNotice(world, id, { type: eNOTICE_TYPE.ROLL_SYSTEM, pages: [{ title: '', content: text }] }));
  for (const player of world.online()) player.tell(CmdCode.NoticeNewBc, {});
}

function createNotice(world: World, id: number, { type, since = 0, pages }: StandingNotice): Notice {
  const start = Math.floor(world.clock.now() / SECOND) - since * DAY_SECONDS;
  return {
    id,
    type,
    startTime: String(start),
    endTime: String(start + 7 * DAY_SECONDS),
    intervalSecond: 15 * 60,
    content: JSON.stringify({ list: pages }),
  };
}
