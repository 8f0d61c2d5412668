import { ItemUtils } from '#data/item/ItemUtils';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { Keyed } from '#framework/util/Keyed';
import type { CmdObservatoryFeastInfo, CmdObservatoryStageInfo } from '#protocol/net';
import { ObservatoryFeastVO } from './ObservatoryFeastVO';
import { type ObservatoryLevel, ObservatoryRefMgr, type ObservatoryStage } from './ObservatoryRefMgr';
import { isOpen } from './ObservatoryRules';

/** An observatory, and what she did there. What has the name of a message's field is kept from it. */
export class ObservatoryVO {
  activity!: DynamicActivityVO;
  refMgr!: ObservatoryRefMgr;
  isKnown = false;
  /** Days on which she signed in, and whether today still waits. */
  signDays = 0;
  sign = false;
  /** Questions that she may still put to the stars, and buy. */
  astrologyCount = 0;
  astrologyBuyCount = 0;
  feastGiftCount = 0;
  /** What the stars add to today's contests, in hundredths of a per cent. */
  addition = 0;
  feastOpen = false;
  /** She had the whole suit already when her bag changed last. */
  couldOpenFeast = false;
  easyPassActive = false;
  easyPassRewardLevels: readonly number[] = [];
  /** Tries of today that need no ticket. */
  stageCount = 0;
  readonly tasks = new ActivityTasks();
  readonly shopInfos = new Counts('refId', 'count');
  readonly stageInfos = new Keyed<CmdObservatoryStageInfo>(({ stageRefId }) => stageRefId);
  private readonly feasts = new Map<number, ObservatoryFeastVO>();

  /** Operators may change its tables while it runs. */
  renew(activity: DynamicActivityVO): this {
    return Object.assign(this, { activity, refMgr: new ObservatoryRefMgr(activity) });
  }

  get activityId(): string {
    return this.activity.activityId;
  }

  getFnId = (): number => this.refMgr.getConfigRef().fnId;
  /** Where its badges hang, apart from those of others. */
  get badge(): string {
    return RPPathMgr.p2(RPPathMgr.prePath(this.getFnId()), this.activityId);
  }

  /** It has a board and feasts: there are others beside her. */
  get isSociable(): boolean {
    return this.refMgr.getConfigRef().feedback === 0;
  }

  /** She can play, not only claim. */
  isActivity = (): boolean => !this.activity.isOver;

  // The pass

  get stars(): number {
    return ItemUtils.getResItemNum(this.refMgr.getConfigRef().itemRefId);
  }

  isReceive = (level: number): boolean => this.easyPassRewardLevels.includes(level);
  canReceive = ({ active, level, needExp }: ObservatoryLevel): boolean =>
    !this.isReceive(level) && this.stars >= needExp && (!active || this.easyPassActive);

  // The star map

  getStageInfo = (stageRefId: number): CmdObservatoryStageInfo | undefined => this.stageInfos.get(stageRefId);
  isStageOpen = (stage: ObservatoryStage): boolean => isOpen(stage, this.refMgr.getStageRef, this.getStageInfo);
  /** Today's tries, and what tickets pay for. */
  triesFor({ cost }: ObservatoryStage): number {
    const [ticket] = ItemUtils.design2itemList(cost);
    return Math.max(0, this.stageCount) + (ticket ? Math.floor(ticket.getBagCount() / ticket.count) : 0);
  }

  // Feasts

  getFeastVO = (playerId: number): ObservatoryFeastVO | undefined => this.feasts.get(playerId);
  /** Those that somebody can still come to first; with `isOpening`, only those. */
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
