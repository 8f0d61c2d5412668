import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { handleBroadcast } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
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

const byRefId = <R extends { readonly refId: number }>() => new KeyedList<R>(({ refId }) => refId);
const byPlayer = <R extends { readonly playerId: number }>() => new KeyedList<R>(({ playerId }) => playerId);

/**
 * Progress in the spring festival: red packets (gifts), red packet rains (a mini-game) and scrolls. Scrolls are
 * completed with words: items with one Chinese character each, which friends can trade.
 */
export class SpringProxy extends RecordsProxy {
  static override readonly NAME: string = 'SpringProxy';
  declare static readonly re: SpringProxy;

  /** Whether the client has already checked since the login if there is a red packet to offer today. */
  isPopup = false;
  /** Latest winner of the great prize in a red packet rain; null after the player has seen the announcement. */
  msg: CmdSpringFestivalRedPackRainBigRewardBC | null = null;

  readonly records = createActivityRecords({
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
      exchangeInfos: new CountsById('refId', 'count'),
      redPackIds: [] as readonly number[],
      redPackRainInfos: byRefId<CmdSpringFestivalRedPackRainInfo>(),
      /** Times at which the player asked friends for words, by the friend's id. */
      asked: byPlayer<CmdSpringFestivalScrollsItemAskFriendInfo>(),
      friendInfos: byPlayer<CmdSpringFestivalScrollsItemFriendInfo>(),
      askList: [] as readonly CmdSpringFestivalItemAskRecord[],
      friendGiveList: [] as readonly CmdSpringFestivalItemSendRecord[],
      myGiveList: [] as readonly CmdSpringFestivalItemSendRecord[],
      redPackReward: [] as readonly CmdItemVO[],
      redPackRainReward: [] as readonly CmdItemVO[],
      myRankInfo: null as CmdSpringFestivalMyRankDataInfo | null,
      rankInfos: [] as readonly CmdSpringFestivalRankDataInfo[],
      /** Whether the player has got or lost word items since last opening the word trading dialog. */
      isNewWord: false,
      /** Whether a friend has asked for a word or given one since the player last viewed the list of trades. */
      isNewRecord: false,
    }),
    ask: (activityId): Promise<unknown> =>
      // Use `allSettled`: a failed request must not affect the others.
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

  /** Claims the reward of a scroll or, without `refId`, the reward for completing all scrolls. */
  sendSpringFestivalScrollsReward = (activityId: string, refId = 0) =>
    this.records.send(CmdCode.SpringFestivalScrollsReward, { activityId, refId });

  sendSpringFestivalExchange = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SpringFestivalExchange, { activityId, refId }, ({ exchangeInfos }, { exchangeInfo }) =>
      exchangeInfos.patch(exchangeInfo),
    );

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

  /** Asks a friend for a word or, without `targetId`, all friends. */
  sendSpringFestivalScrollsItemAsk = (activityId: string, itemId: number, targetId = 0) =>
    this.records.send(CmdCode.SpringFestivalScrollsItemAsk, { activityId, itemId, targetId }, ({ asked }, { infos }) =>
      asked.patch(infos),
    );

  /** Gives a word to a friend. `uid` is the id of the friend's request for this word; empty if there was no request. */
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

/** The spring festival on the client: schedule, design tables and the player's progress. */
export type SpringRecord = RecordOf<SpringProxy['records']>;
