import { ItemUtils } from '#data/item/ItemUtils';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { KeyedList } from '#framework/util/KeyedList';
import type { CmdObservatoryFeastInfo, CmdObservatoryStageInfo } from '#protocol/net';
import { ObservatoryFeastVO } from './ObservatoryFeastVO';
import { type ObservatoryPassLevel, ObservatoryRefMgr, type ObservatoryStage } from './ObservatoryRefMgr';
import { isObservatoryStageOpen } from './ObservatoryRules';

/** An observatory and the player's progress in it. Server messages update the fields of the same name. */
export class ObservatoryVO {
  activity!: DynamicActivityVO;
  refMgr!: ObservatoryRefMgr;
  isKnown = false;
  /** Number of days on which the player has signed in. `sign`: whether the player can sign in today. */
  signDays = 0;
  sign = false;
  /** Astrology questions that the player can ask today. `astrologyBuyCount`: how many more can be bought. */
  astrologyCount = 0;
  astrologyBuyCount = 0;
  feastGiftCount = 0;
  /** Astrology bonus on today's contest scores, in hundredths of a per cent. Can be negative. */
  addition = 0;
  feastOpen = false;
  /**
   * Whether the player could hold a feast at the last check. The player is asked to hold a feast only when this changes
   * to true.
   */
  couldOpenFeast = false;
  easyPassActive = false;
  easyPassRewardLevels: readonly number[] = [];
  /** Number of free attempts at contest stages left today. Further attempts cost tickets. */
  stageCount = 0;
  readonly tasks = new ActivityTasks();
  readonly shopInfos = new CountsById('refId', 'count');
  readonly stageInfos = new KeyedList<CmdObservatoryStageInfo>(({ stageRefId }) => stageRefId);
  private readonly feasts = new Map<number, ObservatoryFeastVO>();

  /** Replaces the activity's data and design tables, which operators can change while the activity runs. */
  renew(activity: DynamicActivityVO): this {
    return Object.assign(this, { activity, refMgr: new ObservatoryRefMgr(activity) });
  }

  get activityId(): string {
    return this.activity.activityId;
  }

  getFnId = (): number => this.refMgr.getConfigRef().fnId;
  /** Badge path of this observatory. The badge paths of its pages begin with it. */
  get badge(): string {
    return RPPathMgr.p2(RPPathMgr.prePath(this.getFnId()), this.activityId);
  }

  /** Whether the observatory has a ranking and feasts, where players meet. */
  get isSociable(): boolean {
    return this.refMgr.getConfigRef().feedback === 0;
  }

  /** Whether the observatory can still be played. When it is over, players can only claim rewards. */
  isActivity = (): boolean => !this.activity.isOver;

  // Pass: `stars` is the number of star tokens that the player owns

  get stars(): number {
    return ItemUtils.getResItemNum(this.refMgr.getConfigRef().itemRefId);
  }

  isReceive = (level: number): boolean => this.easyPassRewardLevels.includes(level);
  canReceive = ({ active, level, needExp }: ObservatoryPassLevel): boolean =>
    !this.isReceive(level) && this.stars >= needExp && (!active || this.easyPassActive);

  // Star map: progress in its stages, and attempts that are left

  getStageInfo = (stageRefId: number): CmdObservatoryStageInfo | undefined => this.stageInfos.get(stageRefId);
  isStageOpen = (stage: ObservatoryStage): boolean =>
    isObservatoryStageOpen(stage, this.refMgr.getStageRef, this.getStageInfo);
  /**
   * Attempts that the player can make at a stage now: the free ones left today, and those that the tickets in the bag
   * pay for.
   */
  triesFor({ cost }: ObservatoryStage): number {
    const [ticket] = ItemUtils.design2itemList(cost);
    return Math.max(0, this.stageCount) + (ticket ? Math.floor(ticket.getBagCount() / ticket.count) : 0);
  }

  // Feasts that players hold in the observatory

  getFeastVO = (playerId: number): ObservatoryFeastVO | undefined => this.feasts.get(playerId);
  /** Feasts, open ones first. With `isOpening`, only open ones. */
  getFeastVOs(isOpening = false): ObservatoryFeastVO[] {
    const all = [...this.feasts.values()];
    const open = all.filter((feast) => feast.isOpening());
    return isOpening ? open : [...open, ...all.filter((feast) => !open.includes(feast))];
  }

  setFeast(info: CmdObservatoryFeastInfo): ObservatoryFeastVO {
    const feast = this.getFeastVO(info.playerId) ?? new ObservatoryFeastVO(this.activityId, this.refMgr.getConfigRef());
    feast.setData(info);
    this.feasts.set(info.playerId, feast);
    return feast;
  }
}
