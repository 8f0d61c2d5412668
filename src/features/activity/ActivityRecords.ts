import { RPMgr } from '#data/redpoint/RPMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { SysLog } from '#framework/log/loggers';
import type { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';

interface Kind<T> {
  readonly type: CmdEnumActivityType;
  make(activity: DynamicActivityVO): T;
  /** Fetches what the player did in it. */
  ask(activityId: string): unknown;
  /** Where the badges of one activity hang. */
  badges?(activityId: string): string;
  /** Runs when records came, were renewed or went. */
  changed?(): void;
}

/**
 * What a feature's proxy knows of each running activity of its kind. The operators' list makes and renews the records,
 * with every new day too; one that ends is forgotten, and its badges go out.
 */
export class ActivityRecords<T> {
  private readonly records = new Map<string, T>();

  constructor(private readonly kind: Kind<T>) {
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: this.refresh,
      [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: ({ activityType }) => {
        if (activityType === kind.type) this.refresh();
      },
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => {
        if (this.drop(activityId)) kind.changed?.();
      },
    });
  }

  /** The first one, unless another is named. */
  get(activityId?: string): T | undefined {
    return activityId === undefined ? this.all[0] : this.records.get(activityId);
  }

  /** The first one that can be played now. */
  get ongoing(): T | undefined {
    return [...this.records].find(([id]) => DynamicActivityProxy.re.activityIsOpenAndGoing(id))?.[1];
  }

  /** For badges by activity: whether one calls for her, and can be played now. */
  lights(calls: (record: T) => boolean): Record<string, boolean> {
    const { activityIsOpenAndGoing } = DynamicActivityProxy.re;
    return Object.fromEntries(
      [...this.records].map(([id, record]) => [id, activityIsOpenAndGoing(id) && calls(record)]),
    );
  }

  get all(): T[] {
    return [...this.records.values()];
  }

  get ids(): string[] {
    return [...this.records.keys()];
  }

  clear(): void {
    for (const id of this.ids) this.drop(id);
  }

  private refresh(): void {
    const activities = DynamicActivityProxy.re.getActivityVOs(this.kind.type);
    const running = activities.map(({ activityId }) => activityId);
    for (const id of this.ids) if (!running.includes(id)) this.drop(id);
    for (const activity of activities) this.renew(activity);
    this.kind.changed?.();
  }

  /** Tables that can't be used cost only the activity that brought them. */
  private renew(activity: DynamicActivityVO): void {
    const { activityId } = activity;
    try {
      this.records.set(activityId, this.kind.make(activity));
      this.kind.ask(activityId);
    } catch (error) {
      this.drop(activityId);
      SysLog.error(`activity ${activityId} can't be played`, error);
    }
  }

  private drop(activityId: string): boolean {
    const path = this.kind.badges?.(activityId);
    if (path) RPMgr.hideBelow(path);
    return this.records.delete(activityId);
  }
}
