import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import type { RowOf, Table } from '#data/ref/table';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { SysLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { SocketMgr } from '#framework/net/SocketMgr';
import { FrameExecutor } from '#framework/util/FrameExecutor';
import type { CmdEnumActivityType, CmdItemVO } from '#protocol/net';
import type { Bc, BcCode, Req, ReqCode, Rsp } from '#protocol/pairs';
import { KIND_OF_FUNCTION } from './activityOfFunction';
import { activityTable } from './activityTable';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { keepNews, type Misfits } from './keepNews';

interface Kind<T> {
  readonly type: CmdEnumActivityType;
  /** Runs when the record is first read, and whenever operators changed the activity since: with what was known. */
  make(activity: DynamicActivityVO, before?: T): T;
  /** Fetches what the player did in it. Without it, her login does. */
  ask?(activityId: string): unknown;
  /** Where the badges of one activity hang; without it, below the function that shows all of its kind. */
  badges?(activityId: string): string;
  /** Runs when records came, were renewed or went. */
  changed?(): void;
}

interface Entry<T> {
  readonly activity: DynamicActivityVO;
  record: T | undefined;
  /** The record is older than what the operators say. */
  isOld: boolean;
}

type Named<C extends ReqCode> = Req<C> & { readonly activityId: string };
type Keeper<T, M> = (record: T, message: M) => void;
/** Only what a record can't keep by the names of the message has to be said. */
type Keep<T, M> = [Misfits<T, M>] extends [never] ? [keep?: Keeper<T, M>] : [keep: Keeper<T, M>];
/** Many may run at once: with the list, a frame asks about one of them. */
const asks = new FrameExecutor();

const keepAll = (record: unknown, message: unknown): void => keepNews(record, message, true);

/**
 * What a feature's proxy knows of each running activity of its kind. The operators' list makes and renews the records,
 * with every new day too; one that ends is forgotten, and its badges go out. The tables of an activity are long: they
 * are read when somebody asks for its record.
 */
export class ActivityRecords<T> {
  private readonly entries = new Map<string, Entry<T>>();

  constructor(private readonly kind: Kind<T>) {
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: this.refresh,
      [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: ({ activityType }) => {
        if (activityType === kind.type) this.refresh();
      },
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => {
        if (this.drop(activityId)) kind.changed?.();
      },
      // Only now the server says whether her place has won something.
      [DynamicActivityNames.ACTIVITY_REWARDING]: (types) => {
        if (types.includes(kind.type)) this.askSoon();
      },
    });
  }

  get type(): CmdEnumActivityType {
    return this.kind.type;
  }

  /** What she did may have changed without a word: asks for it anew, and once more when a busy server refuses. */
  ask(activityId = this.ids[0]): void {
    if (activityId !== undefined)
      void retryRequest(async () => this.entries.has(activityId) && this.kind.ask?.(activityId), 2);
  }

  /** The first one, unless another is named. */
  get(activityId?: string): T | undefined {
    return activityId === undefined ? this.all[0] : this.read(activityId);
  }

  /** The first one that can be played now. */
  get ongoing(): T | undefined {
    return this.read(this.ids.find(DynamicActivityProxy.re.activityIsOpenAndGoing));
  }

  /** For badges by activity: whether one calls for her, and can be played now. */
  lights(calls: (record: T) => boolean): Record<string, boolean> {
    const isLit = (activityId: string): boolean => {
      const record = DynamicActivityProxy.re.activityIsOpenAndGoing(activityId) && this.read(activityId);
      return !!record && calls(record);
    };
    return Object.fromEntries(this.ids.map((activityId) => [activityId, isLit(activityId)]));
  }

  get all(): T[] {
    return this.ids.flatMap((activityId) => this.read(activityId) ?? []);
  }

  /** What the server told of her in one of them; without an id, in the first. */
  keep(activityId: string | undefined, news: Partial<T>): void {
    this.change(activityId, (record) => Object.assign(record as object, news));
  }

  /** Asks for something in one of them, and keeps what the answer says. What she wins is shown by itself. */
  async send<C extends ReqCode>(code: C, body: Named<C>, ...[keep = keepNews]: Keep<T, Rsp<C>>): Promise<void> {
    const answer = await request(code, body, (said) => this.change(body.activityId, (record) => keep(record, said)));
    // Ranks only say whether she took hers.
    const { reward } = answer as typeof answer & { readonly reward?: readonly CmdItemVO[] };
    if (Array.isArray(reward)) AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARD, reward);
  }

  /** Asks for all that she did in one of them. */
  fetch<C extends ReqCode>(code: C, body: Named<C>, ...[keep = keepAll]: Keep<T, Rsp<C>>): Promise<unknown> {
    return request(code, body, (said) =>
      this.change(body.activityId, (record) => {
        keep(record, said);
        Object.assign(record as object, { isKnown: true });
      }),
    );
  }

  /** Keeps what the server says unasked. */
  hear<C extends BcCode>(code: C, ...[keep = keepNews]: Keep<T, Bc<C>>): void {
    handleBroadcast(code, this, (message) => {
      const { activityId } = message as typeof message & { readonly activityId?: string };
      this.change(activityId || undefined, (record) => keep(record, message));
    });
  }

  private change(activityId: string | undefined, keep: (record: T) => void): void {
    const record = this.get(activityId);
    if (!record) return;
    keep(record);
    AppFacade.it.tell(DynamicActivityNames.ACTIVITY_KNOWN);
  }

  get ids(): string[] {
    return [...this.entries.keys()];
  }

  clear(): void {
    for (const id of this.ids) this.drop(id);
  }

  private refresh(): void {
    const activities = DynamicActivityProxy.re.getActivityVOs(this.kind.type);
    const running = activities.map(({ activityId }) => activityId);
    for (const id of this.ids) if (!running.includes(id)) this.drop(id);
    for (const activity of activities) {
      const { activityId } = activity;
      this.entries.set(activityId, { activity, record: this.entries.get(activityId)?.record, isOld: true });
    }
    this.askSoon();
    this.kind.changed?.();
  }

  private askSoon(): void {
    for (const activityId of this.ids) {
      asks.regist(() => {
        // Nobody tapped for it: the screen stays free meanwhile.
        SocketMgr.it.quietly(() => this.ask(activityId));
      });
    }
    asks.execute();
  }

  /** Tables that can't be used cost only the activity that brought them. */
  private read(activityId = ''): T | undefined {
    const entry = this.entries.get(activityId);
    if (!entry?.isOld) return entry?.record;
    entry.isOld = false;
    try {
      entry.record = this.kind.make(entry.activity, entry.record);
      return entry.record;
    } catch (error) {
      this.drop(activityId);
      SysLog.error(`activity ${activityId} can't be played`, error);
      return undefined;
    }
  }

  private drop(activityId: string): boolean {
    if (!this.entries.has(activityId)) return false;
    const { badges, type } = this.kind;
    const isLast = this.entries.size === 1;
    const path = badges ? badges(activityId) : isLast && badgeOf(type);
    if (path) RPMgr.hideBelow(path);
    return this.entries.delete(activityId);
  }
}

function badgeOf(kind: CmdEnumActivityType): string {
  const [fnId] = Object.entries(KIND_OF_FUNCTION).find(([, type]) => type === kind) ?? [];
  return fnId ? RPPathMgr.prePath(Number(fnId)) : '';
}

type Tables = Readonly<Record<string, Table>>;

/** An activity with the rows of its tables, and what is known of her in it. */
export type ActivityRecord<T extends Tables, K> = K & {
  readonly activity: DynamicActivityVO;
  /** The server has told what she did. */
  readonly isKnown: boolean;
} & { readonly [N in keyof T]: readonly RowOf<T[N]>[] };

interface Tabled<T extends Tables, K> extends Omit<Kind<unknown>, 'make'> {
  readonly tables: T;
  /** Before the server said anything. What has the name of a field in its messages is kept from them by itself. */
  known(): K;
}

/**
 * Records of activities: their tables are renewed when operators change them, what is known stays.
 *
 *     activityRecords({ type, tables: { tasks: flopTaskRef }, known: () => ({ taken: [] }), ask: (id) => this.sendInfo(id) })
 */
export const activityRecords = <T extends Tables, K extends object>({ tables, known, ...kind }: Tabled<T, K>) =>
  new ActivityRecords<ActivityRecord<T, K>>({
    ...kind,
    make(activity, before) {
      const rows = Object.entries(tables).map(([name, table]) => [name, activityTable(activity, table)]);
      return Object.assign(before ?? Object.assign(known(), { isKnown: false }), {
        activity,
        ...Object.fromEntries(rows),
      });
    },
  });

export type RecordOf<R> = R extends ActivityRecords<infer T> ? T : never;
