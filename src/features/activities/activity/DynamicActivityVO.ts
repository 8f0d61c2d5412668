import { Day } from '#framework/constants';
import type { DynamicActivityState } from '#framework/enums/activities';
import { Language } from '#framework/Language';
import { NetLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import type { Schedule } from './ActivityRules';

type Rows = readonly Readonly<Record<string, unknown>>[];

/** An activity that the operators run, with its own design tables. Whenever they change it there is a new record. */
export class DynamicActivityVO implements Schedule {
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
  /** Each kind reads it in its own way. */
  readonly extend: string;
  readonly activityLogo: string;
  readonly giftIcon: string;
  readonly buttonIcon1: string;
  readonly buttonIcon2: string;
  readonly buttonIcon3: string;
  readonly mainIcon: string;
  readonly contentIcon = '';
  /** What it was in when it was last looked at; nothing before the first time. */
  phase: DynamicActivityState | undefined;
  /** It was told that its rewards can be claimed. */
  rewardingEvent = false;
  private tables: Readonly<Record<string, Rows>> | undefined;

  /** The list comes again each midnight and with every new line: the tables known before are read once. */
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

  /** Nothing more can be done or bought; what was reached can still be claimed. */
  get isOver(): boolean {
    return this.endTime <= TimerUtils.serverTime;
  }

  /** Tomorrow it is over. */
  get endsToday(): boolean {
    return this.endTime <= TimerUtils.getNowZeroPoint() + Day;
  }

  /** Why nothing can be won or bought in it now; empty while it can be played. */
  get closed(): string {
    if (this.startTime > TimerUtils.serverTime) return Language.t6;
    return this.isOver ? Language.p181 : '';
  }

  /** Its tables by name, read when they are first asked for. One that can't be read has none, and the others go on. */
  get refs(): Readonly<Record<string, Rows>> {
    this.tables ??= this.readTables();
    return this.tables;
  }

  private readTables(): Readonly<Record<string, Rows>> {
    try {
      const files: Record<string, string> = JSON.parse(this.extJsons);
      return Object.fromEntries(Object.entries(files).map(([file, rows]) => [file.split('.')[0]!, JSON.parse(rows)]));
    } catch (error) {
      NetLog.error(`the tables of activity ${this.activityId} can't be read`, error);
      return {};
    }
  }
}
