/*
 * Keeps what the server has sent about towns, map points, strongholds and the player in one `War`
 * object, and updates it from broadcasts and responses, which share the same setters. The records
 * refer back to this proxy: setting a map point looks up the player's partners in `info` and marks
 * who is busy there, so `info` and its partners must be in place before points are set. Rankings
 * are kept outside `War`, in `InvestRankMgr`, and have to be cleared separately.
 */
import { GlobalData } from '#data/player/GlobalData';
import type { EInvestLogType } from '#framework/enums/investment';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import {
  type CmdInvestCityVO,
  type CmdInvestGuildPointVO,
  type CmdInvestInfoRspMsg,
  type CmdInvestPointVO,
  type CmdInvestTeamTalentVO,
  InvestState,
} from '#protocol/net';
import { InvestCityInfoVO } from './InvestCityInfoVO';
import { InvestFightUtils } from './InvestFightUtils';
import { InvestGuildPointVO } from './InvestGuildPointVO';
import { InvestInfoVO } from './InvestInfoVO';
import { InvestPointInfoVO } from './InvestPointInfoVO';
import { EInvestRankType, InvestRankMgr } from './InvestRankMgr';

interface War {
  /** Null until the server has sent this week's state. */
  info: InvestInfoVO | null;
  readonly cities: Map<number, InvestCityInfoVO>;
  readonly points: Map<number, InvestPointInfoVO>;
  readonly strongholds: Map<number, InvestGuildPointVO>;
  /** Members of the team that the player attacked last. */
  defenders: readonly CmdInvestTeamTalentVO[];
}

/**
 * Ids can come in either form. Convert them with `longToNumber` before comparing them or using
 * them as map keys: 7001n === 7001 is false.
 */
type Int64 = number | bigint;

/** Stores the state of the guild war, a weekly fight for towns on a river, and sends requests about it. */
export class InvestProxy extends StateProxy<War> {
  static override readonly NAME: string = 'InvestProxy';
  declare static readonly re: InvestProxy;

  protected fresh(): War {
    return { info: null, cities: new Map(), points: new Map(), strongholds: new Map(), defenders: [] };
  }

  override clear(): void {
    super.clear();
    InvestRankMgr.it.clear();
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.InvestStateBc, this, ({ state }) => this.applyPhase(state));
    handleBroadcast(CmdCode.InvestCityStateBc, this, ({ vos }) => this.setCityInfoVOs(vos));
    handleBroadcast(CmdCode.InvestShopChargeBc, this, ({ shopInfo }) => {
      if (shopInfo) this.state.info?.setShopInfo(shopInfo.refId, shopInfo.count);
    });
    handleBroadcast(CmdCode.InvestGuildPointBc, this, ({ vos }) => this.setGuildPointVOs(vos));
    handleBroadcast(CmdCode.InvestPointBc, this, ({ vos, battleLogs, outputInfos }) => {
      const { info } = this.state;
      // Before the first load the whole broadcast is dropped, map points included, so nothing is
      // bound to partners that don't exist yet.
      if (!info) return;
      info.outputInfos = outputInfos;
      this.setPointInfoVOs(vos);
      info.addHostility(battleLogs);
      const { playerId } = GlobalData.player;
      if (battleLogs.some(({ defInfo }) => defInfo?.playerId === playerId)) {
        AppFacade.it.tell(NotifyName.InvestMyLogUpdate);
      }
    });
    AppFacade.it.listen(this, {
      [NotifyName.InvestAtkCountRecovery]: (talentId) => this.state.info?.atkCountRecovery(talentId),
      [NotifyName.GAME_REFRESHED]: () => void this.dealOClock(),
      // Remove the strongholds: they belong to the guild that the player has left.
      [CmdCode.GuildExit]: () => this.state.strongholds.clear(),
    });
  }

  /** Called at midnight. Reloads the state: purchases are reset every day, and the ranking every Monday. */
  override async dealOClock(): Promise<void> {
    // A war that was never loaded isn't requested here, so `info` stays null until something else
    // calls `sendInvestInfo`.
    if (this.state.info) await this.sendInvestInfo();
  }

  get getInvestInfoVO(): InvestInfoVO | null {
    return this.state.info;
  }
  get defenders(): readonly CmdInvestTeamTalentVO[] {
    return this.state.defenders;
  }
  getCityInfoVO = (cityId: number): InvestCityInfoVO | undefined => this.state.cities.get(cityId);
  getPointInfoVO = (pointId: number): InvestPointInfoVO | undefined => this.state.points.get(pointId);
  getPointInfoVOById = (teamId: Int64): InvestPointInfoVO | null =>
    this.held.find(({ teamInfo }) => teamInfo && longToNumber(teamInfo.id) === longToNumber(teamId)) ?? null;
  getPointInfoVOByPlayerId = (playerId: number): InvestPointInfoVO[] =>
    this.held.filter(({ playerInfo }) => playerInfo!.playerId === playerId);
  getGuildPointVO = (pointRefId: number): InvestGuildPointVO | undefined => this.state.strongholds.get(pointRefId);
  getShopItemCount = (refId: number): number => this.state.info?.getShopItemCount(refId) ?? 0;

  /**
   * Points that nobody holds stay in the map with `playerInfo` null, so they are filtered out
   * here. `getPointInfoVOByPlayerId` relies on this for its non-null assertion.
   */
  private get held(): InvestPointInfoVO[] {
    return [...this.state.points.values()].filter(({ playerInfo }) => playerInfo);
  }

  setCityInfoVOs(records: readonly CmdInvestCityVO[]): void {
    for (const record of records) getOrCreateRecord(this.state.cities, record.cityId, InvestCityInfoVO).setData(record);
  }
  /**
   * For a point of the player, `setData` also marks the team's partners as busy there; for other
   * holders, it only frees partners that were bound to the point. While `info` is null, the point
   * is stored but no partner is updated.
   */
  setPointInfoVOs(records: readonly CmdInvestPointVO[]): void {
    for (const record of records) getOrCreateRecord(this.state.points, record.refId, InvestPointInfoVO).setData(record);
  }
  setGuildPointVOs(records: readonly CmdInvestGuildPointVO[]): void {
    for (const record of records)
      getOrCreateRecord(this.state.strongholds, record.pointRefId, InvestGuildPointVO).setData(record);
  }

  sendInvestInfo = () => request(CmdCode.InvestInfo, null, (answer) => this.keep(answer));

  /**
   * Stores the current phase of the guild war. When the reward phase begins, clears the rankings, makes the rewards
   * claimable, and reloads the strongholds, whose levels the server has reset.
   */
  private applyPhase(state: InvestState): void {
    const { info } = this.state;
    // A repeated phase is ignored, so a second `show` can't make rewards claimable again after the
    // player has claimed them.
    if (!info || info.state === state) return;
    info.state = state;
    if (state !== InvestState.show) return;
    InvestRankMgr.it.clear();
    Object.assign(info, { rankReward: false, guildRankReward: false });
    // Reloaded only if strongholds were loaded before. The request isn't awaited, so the old
    // levels stay in place until its answer arrives.
    if (this.state.strongholds.size > 0) void this.sendInvestGuildInfo();
  }

  keep(answer: CmdInvestInfoRspMsg): void {
    // Must come before `setData`, which overwrites `info.state`. If the phase went from `fight` to
    // `show` without a broadcast, the old rankings are cleared here; after `setData` the two
    // states would be equal and `applyPhase` would return early.
    this.applyPhase(answer.state);
    // Stored before it's filled, because `setData` sets map points, and their setter finds the
    // partners through this proxy. On the first load it would otherwise find null and mark no
    // partner as busy. Later loads reuse the object.
    this.state.info ??= new InvestInfoVO();
    this.state.info.setData(answer);
  }

  sendInvestAllCity = () => request(CmdCode.InvestAllCity, null, ({ vos }) => this.setCityInfoVOs(vos));
  sendInvestCityPointInfo = () => request(CmdCode.InvestCityPointInfo, null, ({ vos }) => this.setPointInfoVOs(vos));
  sendInvestGuildInfo = () => request(CmdCode.InvestGuildInfo, null, ({ vos }) => this.setGuildPointVOs(vos));
  sendInvestLog = (type: EInvestLogType) => request(CmdCode.InvestLog, { type });
  sendInvestRead = () => request(CmdCode.InvestRead);

  /**
   * `Object.assign` runs the setters in the order of the properties. Partners come first because
   * the `teamInfos` setter writes the team id to partners that already exist and skips unknown
   * ones.
   */
  sendInvestSaveTeam = (id: Int64, talentId: readonly number[]) =>
    request(CmdCode.InvestSaveTeam, { id, talentId: [...talentId] }, ({ talentInfos, teamInfos }) =>
      Object.assign(this.state.info!, { talentInfos, teamInfos }),
    );

  /**
   * The team is removed only when the server has answered. The id is converted since teams are
   * keyed by number; a bigint key would find nothing.
   */
  sendInvestBreakupTeam = (id: Int64) =>
    request(CmdCode.InvestBreakupTeam, { id }, () => this.state.info?.removeTeamInfo(longToNumber(id)));

  sendInvestBuyAtkCount = () =>
    request(CmdCode.InvestBuyAtkCount, null, ({ atkBuyCount, talentInfos }) =>
      Object.assign(this.state.info!, { atkBuyCount, talentInfos }),
    );

  sendInvestOccupy = (pointId: number, teamId: Int64, coin: number) =>
    request(CmdCode.InvestOccupy, { pointId, teamId, coin: Math.floor(coin) }, ({ talentInfos, vo, outputInfo }) => {
      // Without an output the list is empty, which leaves the stored outputs unchanged: the setter
      // only adds or replaces entries.
      const outputInfos = outputInfo ? [outputInfo] : [];
      Object.assign(this.state.info!, { talentInfos, outputInfos, pointInfo: vo ? [vo] : [] });
    });

  /** Attacks a map point. Stores the defending team on response, since the holder can change during the request. */
  sendInvestRepel = (pointId: number, teamId: Int64, coin: number) =>
    request(CmdCode.InvestRepel, { pointId, teamId, coin: Math.floor(coin) }, ({ talentInfos, vo }) => {
      // Has to be read before `pointInfo` is set: if the point then holds the player's own team,
      // `repelFight` would show that team as the defender too.
      this.state.defenders = InvestFightUtils.getTeamByInvestPoint(pointId);
      Object.assign(this.state.info!, { talentInfos, pointInfo: vo ? [vo] : [] });
    });

  /**
   * If the point comes back without a holder, its partners get `pointId` 0 but keep their
   * `teamId`, so the team itself remains.
   */
  sendInvestEvacuation = (pointId: number) =>
    request(CmdCode.InvestEvacuation, { pointId }, ({ vo }) => vo && this.setPointInfoVOs([vo]));

  sendInvestDonate = (pointRefId: number, itemRefId: number, count: number) =>
    request(CmdCode.InvestDonate, { pointRefId, itemRefId, count }, ({ vo }) => vo && this.setGuildPointVOs([vo]));

  sendInvestShopBuy = (refId: number, count: number) =>
    request(CmdCode.InvestShopBuy, { refId, count }, ({ shopInfo }) => {
      // The server's count replaces the stored one and isn't added to it.
      if (shopInfo) this.state.info?.setShopInfo(shopInfo.refId, shopInfo.count);
    });

  sendInvestRankInfo = (index = 1, pageSize = -1) =>
    request(CmdCode.InvestRankInfo, { index, pageSize }, (answer) => InvestRankMgr.it.parseInvestPersonalRank(answer));
  sendInvestGuildRankInfo = (index = 1, pageSize = -1) =>
    request(CmdCode.InvestGuildRankInfo, { index, pageSize }, (answer) =>
      InvestRankMgr.it.parseInvestGuildRank(answer),
    );
  /**
   * Shares the parser with this week's ranking; the extra `true` is what tells the two apart.
   */
  sendInvestLastWeekRank = (index = 1, pageSize = -1) =>
    request(CmdCode.InvestLastWeekRank, { index, pageSize }, (answer) =>
      InvestRankMgr.it.parseInvestPersonalRank(answer, true),
    );
  sendInvestLastWeekGuildRank = (index = 1, pageSize = -1) =>
    request(CmdCode.InvestLastWeekGuildRank, { index, pageSize }, (answer) =>
      InvestRankMgr.it.parseInvestGuildRank(answer, true),
    );
  sendBoard(type: EInvestRankType, index?: number, pageSize?: number): Promise<unknown> {
    // The senders are arrow functions, so they can be taken out of this table and called without
    // the proxy as receiver.
    const send = {
      [EInvestRankType.InvestGuild]: this.sendInvestGuildRankInfo,
      [EInvestRankType.InvestPersonal]: this.sendInvestRankInfo,
      [EInvestRankType.InvestLastGuild]: this.sendInvestLastWeekGuildRank,
      [EInvestRankType.InvestLastPersonal]: this.sendInvestLastWeekRank,
    }[type];
    // An omitted `index` or `pageSize` is passed on as undefined, so the sender's own defaults 1
    // and -1 apply.
    return send(index, pageSize);
  }

  sendInvestRankReward = () =>
    request(CmdCode.InvestRankReward, null, () => {
      this.state.info!.rankReward = true;
    });
  sendInvestGuildRankReward = () =>
    request(CmdCode.InvestGuildRankReward, null, () => {
      this.state.info!.guildRankReward = true;
    });
}

/**
 * Returns the record with this id, and creates it if it's missing. Records are updated in place, because views keep
 * references to them.
 */
function getOrCreateRecord<T>(records: Map<number, T>, id: number, type: new () => T): T {
  const record = records.get(id) ?? new type();
  records.set(id, record);
  return record;
}
