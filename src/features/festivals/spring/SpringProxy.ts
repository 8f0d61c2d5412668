import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { Counts } from '#features/activities/activity/Counts';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { handleBroadcast } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdItemVO,
  type CmdSpringFestivalItemAskRecord,
  type CmdSpringFestivalItemSendRecord,
  type CmdSpringFestivalMyRankDataInfo,
  type CmdSpringFestivalRankDataInfo,
  type CmdSpringFestivalRedPackRainBigRewardBC,
  type CmdSpringFestivalRedPackRainCountInfo,
  type CmdSpringFestivalRedPackRainInfo,
  type CmdSpringFestivalScrollsItemAskFriendInfo,
  type CmdSpringFestivalScrollsItemFriendInfo,
} from '#protocol/net';
import * as tables from './tables';

const byRefId = <R extends { readonly refId: number }>() => new Keyed<R>(({ refId }) => refId);
const byPlayer = <R extends { readonly playerId: number }>() => new Keyed<R>(({ playerId }) => playerId);

/** The spring festival: packets of partners, their rain, and words that friends trade for scrolls. */
export class SpringProxy extends RecordsProxy {
  static override readonly NAME: string = 'SpringProxy';
  declare static readonly re: SpringProxy;

  /** The day's packet was offered since she came in, or there was none. */
  isPopup = false;
  /** Who won the great prize of a rain last, until that was shown. */
  msg: CmdSpringFestivalRedPackRainBigRewardBC | null = null;

  readonly records = activityRecords({
    type: CmdEnumActivityType.SpringFestival,
    tables: {
      parts: tables.springFestivalFnOpenRef,
      config: tables.springFestivalConfigRef,
      scrolls: tables.springFestivalScrollsRef,
      exchanges: tables.springFestivalExchangeRef,
      redPacks: tables.springFestivalRedPackRef,
      rains: tables.springFestivalRedPackRainRef,
    },
    known: () => ({
      scrollsRewardIds: [] as readonly number[],
      scrollsBigReward: false,
      exchangeInfos: new Counts('refId', 'count'),
      redPackIds: [] as readonly number[],
      redPackRainInfos: byRefId<CmdSpringFestivalRedPackRainInfo>(),
      /** When she asked whom for what. */
      asked: byPlayer<CmdSpringFestivalScrollsItemAskFriendInfo>(),
      friendInfos: byPlayer<CmdSpringFestivalScrollsItemFriendInfo>(),
      askList: [] as readonly CmdSpringFestivalItemAskRecord[],
      friendGiveList: [] as readonly CmdSpringFestivalItemSendRecord[],
      myGiveList: [] as readonly CmdSpringFestivalItemSendRecord[],
      redPackReward: [] as readonly CmdItemVO[],
      redPackRainReward: [] as readonly CmdItemVO[],
      myRankInfo: null as CmdSpringFestivalMyRankDataInfo | null,
      rankInfos: [] as readonly CmdSpringFestivalRankDataInfo[],
      /** A word came or went since she last looked at them. */
      isNewWord: false,
      /** A friend asked or gave since she last looked at that. */
      isNewRecord: false,
    }),
    ask: (activityId): Promise<unknown> =>
      // What one of them can't tell, the others still do.
      Promise.allSettled([
        this.sendSpringFestivalInfo(activityId),
        this.sendSpringFestivalScrollsItemInfo(activityId),
        this.sendSpringFestivalScrollsItemFriendInfo(activityId),
        this.sendSpringFestivalScrollsItemRecord(activityId),
      ]),
  });

  override onRegister(): void {
    handleBroadcast(CmdCode.SpringFestivalRedPackRainBigRewardBc, this, (news) => {
      this.msg = news;
    });
    this.records.hear(CmdCode.SpringFestivalAskInfoBc, (record, { record: asked }) => {
      if (!asked) return;
      record.askList = [...record.askList, asked];
      record.isNewRecord = true;
    });
    this.records.hear(CmdCode.SpringFestivalSendInfoBc, (record, { record: given }) => {
      if (!given) return;
      if (given.fromId === GlobalData.player.playerId) {
        record.myGiveList = [...record.myGiveList, given];
        return;
      }
      record.friendGiveList = [...record.friendGiveList, given];
      record.isNewRecord = true;
    });
    AppFacade.it.listen(this, { [CmdCode.ItemBc]: this.onItems });
  }

  override clear(): void {
    super.clear();
    this.isPopup = false;
    this.msg = null;
  }

  private onItems(items: readonly number[]): void {
    const record = this.records.get();
    const words = record?.scrolls.flatMap(({ needItem }) => ItemUtils.design2itemList(needItem)) ?? [];
    if (record && words.some(({ itemRefId }) => items.includes(itemRefId))) record.isNewWord = true;
  }

  sendSpringFestivalInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.SpringFestivalInfo, { activityId });

  /** Without a scroll: what all of them together bring. */
  sendSpringFestivalScrollsReward = (activityId: string, refId = 0) =>
    this.records.send(CmdCode.SpringFestivalScrollsReward, { activityId, refId });

  sendSpringFestivalExchange = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SpringFestivalExchange, { activityId, refId }, ({ exchangeInfos }, { exchangeInfo }) =>
      exchangeInfos.patch(exchangeInfo),
    );

  // Packets

  sendSpringFestivalRedPackReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SpringFestivalRedPackReward, { activityId, refId });

  sendSpringFestivalRedPackRainEnd = (
    activityId: string,
    refId: number,
    countInfo: Pick<CmdSpringFestivalRedPackRainCountInfo, 'type' | 'count'>[],
  ) =>
    this.records.send(
      CmdCode.SpringFestivalRedPackRainEnd,
      { activityId, refId, countInfo },
      ({ redPackRainInfos }, { redPackRainInfo }) => redPackRainInfos.patch(redPackRainInfo ? [redPackRainInfo] : []),
    );

  sendSpringFestivalRedPackRainOpenReward = (activityId: string, refId: number) =>
    this.records.send(
      CmdCode.SpringFestivalRedPackRainOpenReward,
      { activityId, refId },
      ({ redPackRainInfos }, { redPackRainInfo }) => {
        if (redPackRainInfo && redPackRainInfos.has(redPackRainInfo.refId)) redPackRainInfos.patch([redPackRainInfo]);
      },
    );

  sendSpringFestivalRedPackHistory = (activityId: string) =>
    this.records.send(CmdCode.SpringFestivalRedPackHistory, { activityId });

  sendSpringFestivalRedPackRainRankInfo = (activityId: string) =>
    this.records.send(CmdCode.SpringFestivalRedPackRainRankInfo, { activityId });

  // Words

  sendSpringFestivalScrollsItemInfo = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.SpringFestivalScrollsItemInfo, { activityId }, ({ asked }, { infos }) =>
      asked.patch(infos),
    );

  sendSpringFestivalScrollsItemFriendInfo = (activityId: string): Promise<void> =>
    this.records.send(
      CmdCode.SpringFestivalScrollsItemFriendInfo,
      { activityId },
      ({ friendInfos }, { friendInfos: friends }) => friendInfos.fill(friends),
    );

  /** Without a friend: asks all. */
  sendSpringFestivalScrollsItemAsk = (activityId: string, itemId: number, targetId = 0) =>
    this.records.send(CmdCode.SpringFestivalScrollsItemAsk, { activityId, itemId, targetId }, ({ asked }, { infos }) =>
      asked.patch(infos),
    );

  /** With the number of the wish that it fulfils, if it does. */
  sendSpringFestivalScrollsItemGive = (activityId: string, targetId: number, itemId: number, uid = '') =>
    this.records.send(
      CmdCode.SpringFestivalScrollsItemGive,
      { activityId, targetId, itemId, ...(uid && { uid }) },
      ({ askList, friendInfos }, { friendInfo }) => {
        if (friendInfo && friendInfos.has(friendInfo.playerId)) friendInfos.patch([friendInfo]);
        for (const wish of askList) if (uid && wish.uid === uid) wish.isGive = true;
      },
    );

  sendSpringFestivalScrollsItemRecord = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.SpringFestivalScrollsItemRecord, { activityId });
}

export type Spring = RecordOf<SpringProxy['records']>;
