import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { CountsById } from '#features/activities/activity/CountsById';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { FightProxy } from '#features/story/battle/FightProxy';
import { Second } from '#framework/constants';
import { DynamicActivityState } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { newestFirst } from '#framework/util/newestFirst';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdReceptionBossScoreLog,
  type CmdReceptionBossVO,
  type CmdReceptionFeastGuildRankRspMsg,
  type CmdReceptionFeastLogVO,
  type CmdReceptionFeastRankRspMsg,
  type CmdReceptionNegotiaveVO,
} from '#protocol/net';
import * as rules from './FeastRules';
import * as tables from './tables';

type Negotiations = readonly CmdReceptionNegotiaveVO[];

const MAX_DONATION_LOGS = 30;

/** Feast activity: the player receives guests, negotiates, donates dishes, and fights guests who disrupt the feast. */
export class FeastProxy extends RecordsProxy {
  static override readonly NAME: string = 'FeastProxy';
  declare static readonly re: FeastProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.reception,
    tables: {
      configs: tables.receptionConfigRef,
      events: tables.receptionEventRef,
      searchCosts: tables.receptionSearchCountRef,
      negotiations: tables.receptionNegotiaveRef,
      joinCosts: tables.receptionNegotiaveCostRef,
      aidCosts: tables.receptionNegotiaveAidCountRef,
      negotiationGoals: tables.receptionNegotiaveCountRef,
      feastGoals: tables.receptionFeastRef,
      bosses: tables.receptionBossRef,
      bossBands: tables.receptionBossRankRef,
      restCosts: tables.receptionBossCDCountRef,
      lootCosts: tables.receptionBossLootCountRef,
      cheerCosts: tables.receptionStrengtheningCountRef,
      dishes: tables.receptionItemRef,
      shop: tables.receptionShopRef,
      bands: tables.receptionFeastRankRef,
      guildBands: tables.receptionFeastGuildRankRef,
    },
    known: () => ({
      searchCount: 0,
      searchRecTime: 0 as number | bigint,
      searchBuyCount: 0,
      eventRefId: 0,
      feastCount: 0,
      feastProcess: 0,
      strengthCount: 0,
      AidCount: 0,
      AidBuyCount: 0,
      totalNegotiaveCount: 0,
      negotiaveCountRewards: [] as readonly number[],
      feastCountRewards: [] as readonly number[],
      shopInfos: new CountsById('refId', 'count'),
      serverIds: [] as readonly number[],
      logs: [] as readonly CmdReceptionFeastLogVO[],
      /** Negotiation with the guest found by the latest search; null if that guest needs no negotiation. */
      found: null as CmdReceptionNegotiaveVO | null,
      negotiaves: [] as Negotiations,
      boss: null as CmdReceptionBossVO | null,
      /** Start time of the boss visit whose data was requested last. Prevents a second request for the same visit. */
      bossSince: 0,
      /** `uuid` of the plunder that the player has just avenged; empty after a plunder that was no revenge. */
      avenged: '',
      selfRank: null as CmdReceptionFeastRankRspMsg | null,
      guildRank: null as CmdReceptionFeastGuildRankRspMsg | null,
    }),
    ask: () => this.load(),
  });

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.ReceptionNegotiaveShareBc, (record, { negotiave }) => {
      if (negotiave) record.negotiaves = [...record.negotiaves.filter(({ id }) => id !== negotiave.id), negotiave];
    });
    records.hear(CmdCode.ReceptionFeastBc, (record, { feastCount, feastProcess, log }) => {
      Object.assign(record, {
        feastCount,
        feastProcess,
        logs: [...(log ? [log] : []), ...record.logs].slice(0, MAX_DONATION_LOGS),
      });
    });
    records.hear(CmdCode.ReceptionBossInfoBc, (record, { vo }) => keepBoss(record, vo));
    records.hear(CmdCode.ReceptionShopChargeBc, (record, sold) => record.shopInfos.patch(sold));
    // Reload when the player changes guilds: shared negotiations and the guild's rank depend on the guild.
    AppFacade.it.listen(this, { [NotifyName.GuildChange]: () => void this.load() });
    clock.loop(Second, this, this._countdown);
  }

  /** Requests a boss's data as soon as the boss's visit begins. */
  private _countdown(): void {
    const record = this.getTime() > 0 ? this.record : undefined;
    const row = record?.isKnown && this.getCurBossRefByTime();
    if (!row || !rules.isBossPresent(row, TimerUtils.serverTime, TimerUtils.getNowZeroPoint())) return;
    const { start } = rules.bossVisitTimes(row, TimerUtils.getNowZeroPoint());
    if (record.bossSince === start) return;
    record.bossSince = start;
    SocketMgr.it.quietly(() => void this.sendReceptionBossInfo(row.refId).catch(() => {}));
  }

  /**
   * Requests all data that the feast's views and badges need, one request after the other. Continues if a request is
   * refused.
   */
  private async load(): Promise<void> {
    const boss = async (): Promise<void> => {
      // The design tables may contain no boss.
      const row = this.getCurBossRefByTime();
      if (row) await this.sendReceptionBossInfo(row.refId);
    };
    const { sendReceptionFeastGuildRank, sendReceptionFeastRank, sendReceptionInfo, sendReceptionNegotiaveList } = this;
    const all = [sendReceptionInfo, boss, sendReceptionFeastGuildRank, sendReceptionFeastRank];
    for (const send of [...all, sendReceptionNegotiaveList]) {
      if (!this.info) return;
      await SocketMgr.it.quietly(send).catch(() => {});
    }
  }

  private get record(): Feast | undefined {
    return this.records.get();
  }
  get info(): DynamicActivityVO | null {
    return this.record?.activity ?? null;
  }
  private get body(): { readonly activityId: string } {
    return { activityId: this.info?.activityId ?? '' };
  }

  /** Remaining time in which the feast can be played, in milliseconds; -1 before and after that time. */
  getTime(): number {
    const { state, leftTime } = DynamicActivityProxy.re.getActivityState(this.info);
    return state === DynamicActivityState.ongoing ? leftTime : -1;
  }
  /** Remaining time to claim rank rewards, in milliseconds; 0 if they can't be claimed now. */
  getRewardTime(): number {
    const { state, leftTime } = DynamicActivityProxy.re.getActivityState(this.info);
    return state === DynamicActivityState.rewarding ? leftTime : 0;
  }

  getConfigRef = () => this.record?.configs.at(-1) ?? null;
  getEventRef = (id: number) => this.record?.events.find(({ refId }) => refId === id) ?? null;
  getNegotiaveRef = (id: number) => this.record?.negotiations.find(({ refId }) => refId === id) ?? null;
  getNegotiaveCountRefs = () => this.record?.negotiationGoals ?? [];
  getFeastRefs = () => this.record?.feastGoals ?? [];
  getItemRefs = () => this.record?.dishes ?? [];
  getFeastReward = () => this.record?.bands ?? [];
  getFeastGuildReward = () => this.record?.guildBands ?? [];
  getShopRefs = (kind: number) => (this.record?.shop ?? []).filter(({ type }) => type === kind);
  getBossRankRefs = (monster: number) =>
    (this.record?.bossBands ?? []).filter(({ monsterRefId }) => monsterRefId === monster);
  getBossRankRef = (monster: number, rank: number) => rules.findBossRankReward(this.getBossRankRefs(monster), rank);

  // Each method returns the table row with the price of the player's `n`-th purchase of that kind, from 1.
  getSearchCountRef = (n: number) => rules.nthPriceRow(this.record?.searchCosts ?? [], n);
  getNegotiaveCostRef = (n: number) => rules.nthPriceRow(this.record?.joinCosts ?? [], n);
  getAidCountRef = (n: number) => rules.nthPriceRow(this.record?.aidCosts ?? [], n);
  getCDCountRef = (n: number) => rules.nthPriceRow(this.record?.restCosts ?? [], n);
  getLootCountRef = (n: number) => rules.nthPriceRow(this.record?.lootCosts ?? [], n);
  getStrengthCountRef = (n: number) => rules.nthPriceRow(this.record?.cheerCosts ?? [], n);

  getCurBossRefByTime = () =>
    rules.currentOrLastBoss(this.record?.bosses ?? [], TimerUtils.serverTime, TimerUtils.getNowZeroPoint());
  getCurBossRefbyAll = () =>
    rules.currentOrNextBoss(
      this.record?.bosses ?? [],
      TimerUtils.serverTime,
      TimerUtils.getNowZeroPoint(),
      this.getBoss(),
    );

  getShopInfoCount = (refId: number): number => this.record?.shopInfos.of(refId) ?? 0;
  getCount = (): number => this.record?.searchCount ?? 0;
  getSearchTime = (): number => longToNumber(this.record?.searchRecTime);
  getBuyCount = (): number => this.record?.searchBuyCount ?? 0;
  getEventId = (): number => this.record?.eventRefId ?? 0;
  clearEventId = (): void => this.records.keep(undefined, { eventRefId: 0 });
  getNegotiave = (): CmdReceptionNegotiaveVO | null => this.record?.found ?? null;
  getLv = (): number => this.record?.feastCount ?? 0;
  getProcess = (): number => this.record?.feastProcess ?? 0;
  getStrengthCount = (): number => this.record?.strengthCount ?? 0;
  getAidCount = (): number => this.record?.AidCount ?? 0;
  getAidBuyCount = (): number => this.record?.AidBuyCount ?? 0;
  getNegotiaveRewards = (): readonly number[] => this.record?.negotiaveCountRewards ?? [];
  getFeastRewards = (): readonly number[] => this.record?.feastCountRewards ?? [];
  getServerIds = (): readonly number[] => this.record?.serverIds ?? [];
  getLogs = (): readonly CmdReceptionFeastLogVO[] => this.record?.logs ?? [];
  getTotalNegotiaveCount = (): number => this.record?.totalNegotiaveCount ?? 0;
  getSelf = (): Negotiations => (this.record?.negotiaves ?? []).filter(isOwn);
  /** Negotiations that are shared with the guild, including the player's own. */
  getGuilds = (): Negotiations => (this.record?.negotiaves ?? []).filter(({ share }) => share);
  /** Whether players can still join a negotiation. */
  isTalkOpen = (one: CmdReceptionNegotiaveVO): boolean =>
    rules.negotiationOutcome(one, this.getNegotiaveRef(one.refId), TimerUtils.serverTime) === 'open';
  getBoss = (): CmdReceptionBossVO | null => this.record?.boss ?? null;
  getBossLogs = (): CmdReceptionBossScoreLog[] => newestFirst(this.getBoss()?.logs ?? [], ({ logTime }) => logTime);
  getSelfRanks = () => this.record?.selfRank ?? null;
  getGuildRanks = () => this.record?.guildRank ?? null;

  sendReceptionInfo = () => this.records.fetch(CmdCode.ReceptionInfo, this.body);

  sendReceptionEventSearch = () =>
    this.records.send(CmdCode.ReceptionEventSearch, this.body, (record, answer) => {
      const { eventRefId, negotiave, searchCount, searchRecTime } = answer;
      Object.assign(record, { eventRefId, searchCount, searchRecTime, found: negotiave });
      if (negotiave) this.refreshList();
    });

  /**
   * Answers the guest at the door. `choose` is true for the guest's first offer, false for the second; `cancel`
   * declines all offers.
   */
  sendReceptionEventChoose = (choose: boolean, cancel = false) =>
    this.records.send(CmdCode.ReceptionEventChoose, { ...this.body, choose, cancel }, (record) => {
      record.eventRefId = 0;
    });

  sendReceptionBuySearchCount = () => this.records.send(CmdCode.ReceptionBuySearchCount, this.body);

  sendReceptionNegotiaveList = () => this.records.send(CmdCode.ReceptionNegotiaveList, this.body);

  sendReceptionNegotiaveBattle = (id: number | bigint) =>
    FightProxy.re.asking(() =>
      this.records.send(CmdCode.ReceptionNegotiaveBattle, { ...this.body, id }, (record, answer) => {
        const { lessAidCount: AidCount, negotiave } = answer;
        if (negotiave && negotiave.id === record.found?.id) record.found = negotiave;
        Object.assign(record, { AidCount, totalNegotiaveCount: record.totalNegotiaveCount + 1 });
        this.refreshList();
      }),
    );

  sendReceptionNegotiaveGetReward = (id: number | bigint) =>
    this.records.send(CmdCode.ReceptionNegotiaveGetReward, { ...this.body, id }, this.refreshList);
  sendReceptionNegotiaveShare = (id: number | bigint) =>
    this.records.send(CmdCode.ReceptionNegotiaveShare, { ...this.body, id }, this.refreshList);
  sendReceptionNegotiaveClose = (id: number | bigint) =>
    this.records.send(CmdCode.ReceptionNegotiaveClose, { ...this.body, id }, this.refreshList);
  /** Reloads the negotiations after a request that changed one of them. */
  private refreshList = (): void => void retryRequest(this.sendReceptionNegotiaveList, 2);

  sendReceptionNegotiaveCountReward = (refId: number) =>
    this.records.send(CmdCode.ReceptionNegotiaveCountReward, { ...this.body, refId }, (record) => {
      record.negotiaveCountRewards = [...record.negotiaveCountRewards, refId];
    });

  sendReceptionBuyAidCount = () => this.records.send(CmdCode.ReceptionBuyAidCount, this.body);

  sendReceptionBossInfo = (refId: number) =>
    this.records.send(CmdCode.ReceptionBossInfo, { ...this.body, refId }, (record, { vo }) => keepBoss(record, vo));

  sendReceptionBossBattle = (refId: number) =>
    FightProxy.re.asking(() =>
      this.records.send(CmdCode.ReceptionBossBattle, { ...this.body, refId }, (record, { vo }) => keepBoss(record, vo)),
    );

  sendReceptionBossRefreshAtkCd = (refId: number) =>
    this.records.send(
      CmdCode.ReceptionBossRefreshAtkCd,
      { ...this.body, refId },
      ({ boss }, { atkCDCount, lastAtkTime }) => {
        if (boss) Object.assign(boss, { atkCDCount, lastAtkTime });
      },
    );

  sendReceptionBossLootBuyCount = (refId: number) =>
    this.records.send(CmdCode.ReceptionBossLootBuyCount, { ...this.body, refId }, ({ boss }, { lootCount }) => {
      if (boss) boss.lootCount = lootCount;
    });

  /** Plunders another player's boss score. `uuid` is the id of the plunder to avenge; empty if this is no revenge. */
  sendReceptionBossLootOthers = (refId: number, targetId: number, uuid = '') =>
    FightProxy.re.asking(() =>
      this.records.send(
        CmdCode.ReceptionBossLootOthers,
        { ...this.body, refId, targetId, uuid },
        (record, { log, lootCount, result }) => {
          const { boss } = record;
          record.avenged = uuid;
          if (boss) {
            const known = boss.logs.filter((one) => !log.some((news) => news.uuid === one.uuid));
            Object.assign(boss, { lootCount, logs: [...known, ...log] });
          }
          if (result?.isVictory) record.strengthCount = 0;
        },
      ),
    );

  /** Returns the boss score that the player's latest plunder has brought, from the response's log entries. */
  lootedBy(log: readonly CmdReceptionBossScoreLog[]): number {
    const { avenged } = this.record ?? {};
    const revenge = avenged ? log.find(({ srcUuid }) => srcUuid === avenged) : undefined;
    return longToNumber((revenge ?? log[0])?.score);
  }

  sendReceptionStrengtheningBuyCount = () => this.records.send(CmdCode.ReceptionStrengtheningBuyCount, this.body);

  sendReceptionFeastDonate = (itemRefId: number, count: number) =>
    this.records.send(CmdCode.ReceptionFeastDonate, { ...this.body, itemRefId, count });

  sendReceptionFeastCountReward = (refId: number) =>
    this.records.send(CmdCode.ReceptionFeastCountReward, { ...this.body, refId }, (record) => {
      record.feastCountRewards = [...record.feastCountRewards, refId];
    });

  sendReceptionShopBuy = (refId: number, count: number) =>
    this.records.send(CmdCode.ReceptionShopBuy, { ...this.body, refId, count }, (record, bought) =>
      record.shopInfos.patch(bought),
    );

  sendReceptionFeastRank = () =>
    this.records.send(CmdCode.ReceptionFeastRank, this.body, (record, selfRank) => {
      record.selfRank = selfRank;
    });
  sendReceptionFeastGuildRank = () =>
    this.records.send(CmdCode.ReceptionFeastGuildRank, this.body, (record, guildRank) => {
      record.guildRank = guildRank;
    });
  sendReceptionFeastGuildPersonRank = () => request(CmdCode.ReceptionFeastGuildPersonRank, this.body);

  sendReceptionRankReward = () =>
    this.records.send(CmdCode.ReceptionRankReward, this.body, ({ selfRank }) => {
      if (selfRank) selfRank.reward = true;
    });
  sendReceptionGuildRankReward = () =>
    this.records.send(CmdCode.ReceptionGuildRankReward, this.body, ({ guildRank }) => {
      if (guildRank) guildRank.reward = true;
    });
}

export type Feast = RecordOf<FeastProxy['records']>;

const isOwn = ({ player }: CmdReceptionNegotiaveVO): boolean => player?.playerId === GlobalData.player.playerId;

function keepBoss(record: Feast, boss: CmdReceptionBossVO | null): void {
  record.boss = boss;
}
