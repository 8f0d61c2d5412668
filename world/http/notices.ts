import { CmdCode } from '#protocol/codes';
import type { World } from '../world';

/** The kinds that this world publishes, under the numbers of the notice service. */
export enum NoticeKind {
  login = 1,
  game = 3,
  roll = 4,
}

interface Notice {
  readonly id: number;
  readonly type: NoticeKind;
  readonly startTime: string;
  readonly endTime: string;
  readonly intervalSecond: number;
  /** JSON text of the pages. */
  readonly content: string;
}

interface Page {
  readonly title: string;
  readonly content: string;
}

const WEEK = 7 * 24 * 3600;

const STANDING: readonly (readonly [NoticeKind, readonly Page[]])[] = [
  [
    NoticeKind.login,
    [
      {
        title: '花街开张',
        content: '各位掌柜好！<br/>花街已经开门迎客，挑一间喜欢的铺子，招几位伙计，把生意做起来吧。',
      },
      { title: '本周新事', content: '裁缝铺上了新衣裳，茶楼请来了说书先生。<br/>完成每日任务，就能领到钻石。' },
    ],
  ],
  [NoticeKind.roll, [{ title: '', content: '欢迎来到花街，祝掌柜生意兴隆！' }]],
];

const published = new WeakMap<World, Notice[]>();

/** The notices of one kind; the rolling ones when none is named. */
export function noticesOf(world: World, kind: string): Notice[] {
  let all = published.get(world);
  if (!all) {
    published.set(world, (all = []));
    for (const [type, pages] of STANDING) all.push(notice(world, all.length + 1, type, pages));
  }
  return all.filter(({ type }) => type === (Number(kind) || NoticeKind.roll));
}

/** Rolls a text over everybody's screen. */
export function publish(world: World, text: string): void {
  noticesOf(world, '');
  const all = published.get(world)!;
  all.push(notice(world, all.length + 1, NoticeKind.roll, [{ title: '', content: text }]));
  for (const player of world.online()) player.tell(CmdCode.NoticeNewBc, {});
}

function notice(world: World, id: number, type: NoticeKind, pages: readonly Page[]): Notice {
  const now = Math.floor(world.clock.now() / 1000);
  const list = pages.map((page) => ({ ...page, lineHeight: 34, letterSpacing: 0, subtitleFontSize: 26 }));
  return {
    id,
    type,
    startTime: String(now),
    endTime: String(now + WEEK),
    intervalSecond: 60,
    content: JSON.stringify({ list }),
  };
}
