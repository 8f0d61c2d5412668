import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { request } from '#framework/net/request';
import type { Answer } from '#framework/net/SocketMgr';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdItemVO,
  type CmdObservatoryFeastInfo,
  type CmdObservatoryStageQuickReward,
} from '#protocol/net';
import type { ObservatoryFeastVO } from './ObservatoryFeastVO';
import type { ObservatoryRefMgr } from './ObservatoryRefMgr';
import { ObservatoryVO } from './ObservatoryVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Opens the view of a feast. If the feast is undefined, shows a tip that it is over. */
    [NotifyName.ObservatoryFeastOpen]: ObservatoryFeastVO | undefined;
    /** Sent when the player can hold a feast from now on. The value is the activity id of the observatory. */
    [NotifyName.ObservatoryFeastOpenTips]: string;
    /** Rewards of quick attempts at a contest stage, one entry for each attempt. */
    [NotifyName.ObservatoryAutoReward]: readonly CmdObservatoryStageQuickReward[];
  }
}

/** Progress in observatories: activities with contests, astrology, a pass and feasts. Several can run at once. */
export class ObservatoryProxy extends RecordsProxy {
  static override readonly NAME: string = 'ObservatoryProxy';
  declare static readonly re: ObservatoryProxy;

  readonly records: ActivityRecords<ObservatoryVO> = new ActivityRecords({
    type: CmdEnumActivityType.observatory,
    make: (activity, before = new ObservatoryVO()) => before.renew(activity),
    ask: (activityId) => this.requestProgress(activityId),
    badges: (activityId) => this.getObservatoryVO(activityId)?.badge ?? '',
  });

  /** Activity id of the observatory whose main view is open. */
  curActivityId: string | null = null;
  /** Reward and contest score bonus of the last astrology question, kept only until the player has seen them. */
  reward: readonly CmdItemVO[] = [];
  addition = 0;

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.ObservatoryTaskBc);
    records.hear(CmdCode.ObservatoryShopChargeBc, (record, goods) => record.shopInfos.patch(goods));
    records.hear(CmdCode.ObservatoryEasyPassActiveBc, (record) => {
      record.easyPassActive = true;
    });
    records.hear(CmdCode.ObservatoryFeastGetBc, (record, { feastInfo }) => this.setFeastVODicts(record, [feastInfo]));
    records.hear(CmdCode.ObservatoryFeastStartBc, (record, { feastInfo }) => this.setFeastVODicts(record, [feastInfo]));
    AppFacade.it.listen(this, { [CmdCode.ItemBc]: this.onItemBC });
  }

  override clear(): void {
    super.clear();
    Object.assign(this, { curActivityId: null, reward: [], addition: 0 });
  }

  /** Ends the astrology bonus at midnight, without waiting for the server. */
  override dealOClock(): void {
    for (const { activityId } of this.records.all) this.records.keep(activityId, { addition: 0 });
  }

  /**
   * Requests the data that badges depend on. The list of feasts is requested only once: broadcasts announce later ones.
   */
  private requestProgress(activityId: string): Promise<unknown> {
    const isNew = !this.getObservatoryVO(activityId)?.isKnown;
    return Promise.all([this.sendObservatoryInfo(activityId), isNew && this.sendObservatoryFeastList(activityId)]);
  }

  getObservatoryVO = (activityId: string): ObservatoryVO | undefined => this.records.get(activityId);
  getRefMgr = (activityId: string): ObservatoryRefMgr | undefined => this.getObservatoryVO(activityId)?.refMgr;

  /** Running observatory activity that belongs to a game feature (`fnId`). Undefined if there is none. */
  getActivityVO = (fnId: number): DynamicActivityVO | undefined =>
    this.records.all.find((record) => record.getFnId() === fnId)?.activity;

  getFeastVO = (playerId: number, activityId: string): ObservatoryFeastVO | undefined =>
    this.getObservatoryVO(activityId)?.getFeastVO(playerId);

  /** Whether the player owns the whole suit for a feast and hasn't held one yet. `itemId` must belong to the suit. */
  isCanOpenFeast(record: ObservatoryVO, itemId?: number): boolean {
    if (record.feastOpen || record.getFeastVO(GlobalData.player.playerId)) return false;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(record.refMgr.getConfigRef().suitRefId);
    if (!suit || (itemId !== undefined && !suit.clothingRefIds.includes(itemId))) return false;
    return suit.clothingRefIds.every((piece) => ItemProxy.re.getCount(piece) > 0);
  }

  /** Asks the player to hold a feast when the required suit becomes complete, but not for duplicate pieces. */
  private onItemBC(changed: readonly number[]): void {
    for (const record of this.records.all) {
      const { activityId, couldOpenFeast, isKnown, isSociable } = record;
      if (!isKnown || !changed.some((id) => this.isCanOpenFeast(record, id))) continue;
      record.couldOpenFeast = true;
      if (!couldOpenFeast && isSociable && record.isActivity())
        AppFacade.it.tell(NotifyName.ObservatoryFeastOpenTips, activityId);
    }
  }

  private setFeastVODicts(record: ObservatoryVO, infos: readonly (CmdObservatoryFeastInfo | null)[]): void {
    for (const info of infos) {
      if (!info) continue;
      const end = record.setFeast(info).getEndTime();
      ExpireTimerProxy.re.add(end, { name: NotifyName.ObservatoryFeastEnd });
    }
  }

  sendObservatoryInfo = async (activityId: string): Promise<void> => {
    await this.records.fetch(CmdCode.ObservatoryInfo, { activityId });
    const record = this.getObservatoryVO(activityId);
    if (record) record.couldOpenFeast = this.isCanOpenFeast(record);
  };

  sendObservatoryFeastList = (activityId: string): Promise<unknown> =>
    this.records.send(CmdCode.ObservatoryFeastList, { activityId }, (record, { feastInfos }) =>
      this.setFeastVODicts(record, feastInfos),
    );

  sendObservatorySign = (activityId: string) =>
    this.records.send(CmdCode.ObservatorySign, { activityId }, (record, { signDays }) =>
      Object.assign(record, { signDays, sign: false }),
    );

  sendObservatoryTaskReward = (activityId: string, taskRefId: number) =>
    this.records.send(CmdCode.ObservatoryTaskReward, { activityId, taskRefId }, ({ tasks }, { task }) =>
      tasks.patch(task),
    );

  sendObservatoryEasyPassReward = (activityId: string, level: number) =>
    this.records.send(CmdCode.ObservatoryEasyPassReward, { activityId, level }, (record) => {
      record.easyPassRewardLevels = [...record.easyPassRewardLevels, level];
    });

  sendObservatoryShopBuy = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.ObservatoryShopBuy, { activityId, refId, count }, ({ shopInfos }, bought) =>
      shopInfos.patch(bought),
    );

  sendObservatoryStagePass = (activityId: string, refId: number) =>
    this.records.send(CmdCode.ObservatoryStagePass, { activityId, refId }, ({ stageInfos }, { stageInfo }) =>
      stageInfos.patch(stageInfo ? [stageInfo] : []),
    );

  /** Takes part in a contest stage. With `quickCount`, plays that many quick attempts at once, which need no outfit. */
  async sendObservatoryStageBattle(
    activityId: string,
    refId: number,
    clothingRefId: readonly number[],
    quickCount = 0,
  ): Promise<Answer<typeof CmdCode.ObservatoryStageBattle>> {
    const body = { activityId, refId, clothingRefId: [...clothingRefId], ...(quickCount > 0 && { quickCount }) };
    const answer = await request(CmdCode.ObservatoryStageBattle, body, (said) => {
      const { quickCount: stageCount, stageInfo } = said;
      this.getObservatoryVO(activityId)?.stageInfos.patch(stageInfo ? [stageInfo] : []);
      // `said.quickCount` is the number of free attempts left today. If it is missing, the number is 0 after quick
      // attempts, but unchanged after a contest.
      const isTold = quickCount > 0 || Object.hasOwn(said, 'quickCount');
      this.records.keep(activityId, isTold ? { stageCount } : {});
    });
    if (quickCount > 0) AppFacade.it.tell(NotifyName.ObservatoryAutoReward, answer.quickReward);
    return answer;
  }

  sendObservatoryStageRank = (activityId: string, stageRefId: number) =>
    request(CmdCode.ObservatoryStageRank, { activityId, stageRefId });

  sendObservatoryAstrology = (activityId: string, chooseParam: string) =>
    this.records.send(CmdCode.ObservatoryAstrology, { activityId, chooseParam }, (record, { addition, rewards }) => {
      Object.assign(record, { addition, astrologyCount: record.astrologyCount - 1 });
      Object.assign(this, { addition, reward: rewards });
    });

  sendObservatoryAstrologyBuyCount = (activityId: string, count: number) =>
    this.records.send(CmdCode.ObservatoryAstrologyBuyCount, { activityId, count });

  sendObservatoryFeastStart = async (activityId: string, clothingRefIds: readonly number[]): Promise<void> => {
    await this.records.send(
      CmdCode.ObservatoryFeastStart,
      { activityId, clothingRefIds: [...clothingRefIds] },
      (record, { feastInfo }) => {
        record.feastOpen = true;
        this.setFeastVODicts(record, [feastInfo]);
      },
    );
    const own = this.getFeastVO(GlobalData.player.playerId, activityId);
    AppFacade.it.tell(NotifyName.ObservatoryFeastOpen, own);
  };

  sendObservatoryFeastInvite = (activityId: string) =>
    this.records.send(CmdCode.ObservatoryFeastInvite, { activityId }, (record, { lastSendInvitedTime }) => {
      const own = record.getFeastVO(GlobalData.player.playerId);
      if (own) own.lastSendInvitedTime = Number(lastSendInvitedTime);
    });

  sendObservatoryFeastGetGift = (activityId: string, targetPlayerId: number) =>
    this.records.send(CmdCode.ObservatoryFeastGetGift, { activityId, targetPlayerId }, (record, { feastInfo }) => {
      record.feastGiftCount++;
      this.setFeastVODicts(record, [feastInfo]);
    });
}
