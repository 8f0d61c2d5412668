import { Day } from '#framework/constants';
import type { DynamicActivityState } from '#framework/enums/activities';
import { Language } from '#framework/Language';
import { NetLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import type { ActivitySchedule } from './ActivityRules';

type Rows = readonly Readonly<Record<string, unknown>>[];

/** Limited-time activity with its own design tables. Each update from the server creates a new object. */
export class DynamicActivityVO implements ActivitySchedule {
  readonly activityId: string;
  readonly activityName: string;
  readonly activityType: CmdEnumActivityType;
  readonly order: number;
  readonly isOpen: boolean;
  readonly openTime: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly awardStartTime: number;
  readonly awardEndTime: number;
  readonly closeTime: number;
  readonly title: string;
  readonly description: string;
  readonly extJsons: string;
  readonly icon: string;
  readonly headDescription: string;
  readonly headTitle: string;
  readonly headTitleDesc: string;
  /** Additional settings, whose format depends on the activity type. */
  readonly extend: string;
  readonly activityLogo: string;
  readonly giftIcon: string;
  readonly buttonIcon1: string;
  readonly buttonIcon2: string;
  readonly buttonIcon3: string;
  readonly mainIcon: string;
  readonly contentIcon = '';
  /** State of the activity at the last check, to detect changes. Undefined before the first check. */
  phase: DynamicActivityState | undefined;
  /** Whether listeners were notified that rewards can be claimed. */
  rewardingEvent = false;
  private tables: Readonly<Record<string, Rows>> | undefined;

  /**
   * `before` is the previous version of the activity. If the tables haven't changed, its parsed tables are reused,
   * because the server sends all activities again every midnight and after each reconnect.
   */
  constructor(info: CmdDynamicActivityInfo, before?: DynamicActivityVO) {
    if (before?.extJsons === info.extJsons) this.tables = before.tables;
    this.phase = before?.phase;
    this.activityId = info.activityId;
    this.activityName = info.activityName;
    this.activityType = info.activityType;
    this.order = info.order;
    this.isOpen = info.isOpen;
    this.openTime = longToNumber(info.openTime);
    this.startTime = longToNumber(info.startTime);
    this.endTime = longToNumber(info.endTime);
    this.awardStartTime = longToNumber(info.awardStartTime);
    this.awardEndTime = longToNumber(info.awardEndTime);
    this.closeTime = longToNumber(info.closeTime);
    this.title = info.title;
    this.description = info.description;
    this.extJsons = info.extJsons;
    this.icon = info.icon;
    this.headDescription = info.headDescription;
    this.headTitle = info.headTitle;
    this.headTitleDesc = info.headTitleDesc;
    this.extend = info.extend;
    this.activityLogo = info.activityLogo;
    this.giftIcon = info.giftIcon;
    this.buttonIcon1 = info.buttonIcon1;
    this.buttonIcon2 = info.buttonIcon2;
    this.buttonIcon3 = info.buttonIcon3;
    this.mainIcon = info.mainIcon;
  }

  /** Whether the play phase has ended. Earned rewards can still be claimed until the activity closes. */
  get isOver(): boolean {
    return this.endTime <= TimerUtils.serverTime;
  }

  /** Whether the play phase ends by midnight, or has already ended. */
  get endsToday(): boolean {
    return this.endTime <= TimerUtils.getNowZeroPoint() + Day;
  }

  /** Text that tells the player why the activity can't be played now. Empty while it can be played. */
  get closed(): string {
    if (this.startTime > TimerUtils.serverTime) return Language.t6;
    return this.isOver ? Language.p181 : '';
  }

  /** Rows of the activity's tables by table name, parsed at the first access. Empty if they can't be parsed. */
  get refs(): Readonly<Record<string, Rows>> {
    this.tables ??= this.readTables();
    return this.tables;
  }

  private readTables(): Readonly<Record<string, Rows>> {
    try {
      const files: Record<string, string> = JSON.parse(this.extJsons);
      return Object.fromEntries(Object.entries(files).map(([file, rows]) => [file.split('.')[0]!, JSON.parse(rows)]));
    } catch (error) {
      NetLog.error(`reading the tables of activity ${this.activityId} failed`, error);
      return {};
    }
  }
}
