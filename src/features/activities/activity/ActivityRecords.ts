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
import { ACTIVITY_OF_FEATURE } from './activityOfFunction';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { type MismatchedFields, mergeMessage } from './mergeMessage';
import { readActivityRows } from './readActivityRows';

interface RecordsOptions<T> {
  readonly type: CmdEnumActivityType;
  /**
   * Creates the record of an activity, or updates the old record (`before`) after the activity has changed. Called only
   * when the record is read.
   */
  make(activity: DynamicActivityVO, before?: T): T;
  /** Requests the player's progress in an activity. Not needed if the login already requests this progress. */
  ask?(activityId: string): unknown;
  /**
   * Returns the path of an activity's badges, which are hidden when the activity closes. Default: the badge path of the
   * whole game feature, hidden when the last activity of this type closes.
   */
  badges?(activityId: string): string;
  /** Called after records were added, refreshed or removed. */
  changed?(): void;
}

interface RecordEntry<T> {
  readonly activity: DynamicActivityVO;
  record: T | undefined;
  /** Whether the record has to be created or updated when it is next read. */
  isOld: boolean;
}

type ActivityRequest<C extends ReqCode> = Req<C> & { readonly activityId: string };
type RecordUpdater<T, M> = (record: T, message: M) => void;
/** Requires the `keep` function if a message field and the record's field of the same name differ in type. */
type UpdaterArgs<T, M> = [MismatchedFields<T, M>] extends [never]
  ? [keep?: RecordUpdater<T, M>]
  : [keep: RecordUpdater<T, M>];
/** Sends one request per frame, because the activity list triggers many requests at the same time. */
const requestQueue = new FrameExecutor();

const replaceProgress = (record: unknown, message: unknown): void => mergeMessage(record, message, true);

/** Caches a record for each running activity of one type, with the activity's data and the player's progress. */
export class ActivityRecords<T> {
  private readonly entries = new Map<string, RecordEntry<T>>();

  constructor(private readonly kind: RecordsOptions<T>) {
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: this.refresh,
      [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: ({ activityType }) => {
        if (activityType === kind.type) this.refresh();
      },
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => {
        if (this.drop(activityId)) kind.changed?.();
      },
      // Request the progress again: only now the server returns whether the player's rank has won a reward.
      [DynamicActivityNames.ACTIVITY_REWARDING]: (types) => {
        if (types.includes(kind.type)) this.queueRequests();
      },
    });
  }

  get type(): CmdEnumActivityType {
    return this.kind.type;
  }

  /** Refreshes the player's progress in an activity from the server. Without an id, refreshes the first activity. */
  ask(activityId = this.ids[0]): void {
    if (activityId !== undefined)
      void retryRequest(async () => this.entries.has(activityId) && this.kind.ask?.(activityId), 2);
  }

  /** Returns the record of an activity. Without an id, returns the record of the first activity. */
  get(activityId?: string): T | undefined {
    return activityId === undefined ? this.all[0] : this.read(activityId);
  }

  /** Record of the first activity that can be played now. */
  get ongoing(): T | undefined {
    return this.read(this.ids.find(DynamicActivityProxy.re.activityIsOpenAndGoing));
  }

  /** Returns for each activity id whether its badge is lit: the activity is in progress and `calls` returns true. */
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

  /** Updates fields of a record. Without an id, updates the first record. */
  keep(activityId: string | undefined, news: Partial<T>): void {
    this.updateRecord(activityId, (record) => Object.assign(record as object, news));
  }

  /**
   * Sends a request for an activity and updates its record with the response. Rewards in the response are shown
   * automatically.
   */
  async send<C extends ReqCode>(
    code: C,
    body: ActivityRequest<C>,
    ...[keep = mergeMessage]: UpdaterArgs<T, Rsp<C>>
  ): Promise<void> {
    const answer = await request(code, body, (said) =>
      this.updateRecord(body.activityId, (record) => keep(record, said)),
    );
    // In most responses, `reward` is a list of items. In ranking responses, it is a boolean: whether the player has
    // claimed the reward.
    const { reward } = answer as typeof answer & { readonly reward?: readonly CmdItemVO[] };
    if (Array.isArray(reward)) AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARD, reward);
  }

  /** Requests the player's whole progress in an activity, replaces the progress in the record, and sets `isKnown`. */
  fetch<C extends ReqCode>(
    code: C,
    body: ActivityRequest<C>,
    ...[keep = replaceProgress]: UpdaterArgs<T, Rsp<C>>
  ): Promise<unknown> {
    return request(code, body, (said) =>
      this.updateRecord(body.activityId, (record) => {
        keep(record, said);
        Object.assign(record as object, { isKnown: true });
      }),
    );
  }

  /**
   * Updates a record whenever the server sends a certain broadcast. If the broadcast has no `activityId`, updates the
   * first record.
   */
  hear<C extends BcCode>(code: C, ...[keep = mergeMessage]: UpdaterArgs<T, Bc<C>>): void {
    handleBroadcast(code, this, (message) => {
      const { activityId } = message as typeof message & { readonly activityId?: string };
      this.updateRecord(activityId || undefined, (record) => keep(record, message));
    });
  }

  private updateRecord(activityId: string | undefined, keep: (record: T) => void): void {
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
    this.queueRequests();
    this.kind.changed?.();
  }

  private queueRequests(): void {
    for (const activityId of this.ids) {
      requestQueue.regist(() => {
        // No busy overlay: the player didn't start this request.
        SocketMgr.it.quietly(() => this.ask(activityId));
      });
    }
    requestQueue.execute();
  }

  /**
   * Returns the record of an activity, and creates or updates it first if necessary. If that fails, for example because
   * of invalid tables, removes this record and keeps the others.
   */
  private read(activityId = ''): T | undefined {
    const entry = this.entries.get(activityId);
    if (!entry?.isOld) return entry?.record;
    entry.isOld = false;
    try {
      entry.record = this.kind.make(entry.activity, entry.record);
      return entry.record;
    } catch (error) {
      this.drop(activityId);
      SysLog.error(`activity ${activityId} is hidden, because reading its data failed`, error);
      return undefined;
    }
  }

  private drop(activityId: string): boolean {
    if (!this.entries.has(activityId)) return false;
    const { badges, type } = this.kind;
    const isLast = this.entries.size === 1;
    const path = badges ? badges(activityId) : isLast && badgePathOf(type);
    if (path) RPMgr.hideBelow(path);
    return this.entries.delete(activityId);
  }
}

function badgePathOf(kind: CmdEnumActivityType): string {
  const [fnId] = Object.entries(ACTIVITY_OF_FEATURE).find(([, type]) => type === kind) ?? [];
  return fnId ? RPPathMgr.prePath(Number(fnId)) : '';
}

type Tables = Readonly<Record<string, Table>>;

/** Record of an activity: the rows of its tables, and the player's progress `K`. */
export type ActivityRecord<T extends Tables, K> = K & {
  readonly activity: DynamicActivityVO;
  /** Whether the server has sent the player's progress. */
  readonly isKnown: boolean;
} & { readonly [N in keyof T]: readonly RowOf<T[N]>[] };

interface TableRecordsOptions<T extends Tables, K> extends Omit<RecordsOptions<unknown>, 'make'> {
  readonly tables: T;
  /** Returns the initial progress, used until the server responds. Messages then update fields of the same name. */
  known(): K;
}

/** Creates a cache with the design tables and the player's progress for each activity of one type. */
export const createActivityRecords = <T extends Tables, K extends object>({
  tables,
  known,
  ...kind
}: TableRecordsOptions<T, K>) =>
  new ActivityRecords<ActivityRecord<T, K>>({
    ...kind,
    make(activity, before) {
      const rows = Object.entries(tables).map(([name, table]) => [name, readActivityRows(activity, table)]);
      return Object.assign(before ?? Object.assign(known(), { isKnown: false }), {
        activity,
        ...Object.fromEntries(rows),
      });
    },
  });

/** Type of the records in an `ActivityRecords` cache: an activity's data and the player's progress. */
export type RecordOf<R> = R extends ActivityRecords<infer T> ? T : never;
