import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { EInvestRankType, InvestRankMgr } from './InvestRankMgr';
import { InvestRefMgr } from './InvestRefMgr';

/** So many pieces of a thing are worth a way to the stronghold. */
const MANY = 1000;
export const hasMany = (itemRefId: number): boolean => ItemProxy.re.getCount(itemRefId) >= MANY;
const BATTLES = '1';

const info = () => InvestProxy.re.getInvestInfoVO;
const isMember = (): boolean => GlobalData.player.guildId > 0;
/** Whoever has no guild can't do anything there, nor look. */
const isFight = (): boolean => isMember() && info()?.state === InvestState.fight;

/** On Monday: what her place and that of her guild brought, until she has it. */
function rewards(): Record<number, boolean> {
  const { re } = InvestProxy;
  const { myLastInfo, guildLastInfo, getRankDic } = InvestRankMgr.it;
  const { InvestLastGuild, InvestLastPersonal } = EInvestRankType;
  const isShow = isMember() && info()?.state === InvestState.show;
  // An answer may name no place of hers; once is enough.
  if (isShow && !getRankDic(InvestLastPersonal)) void re.sendInvestLastWeekRank();
  if (isShow && !getRankDic(InvestLastGuild)) void re.sendInvestLastWeekGuildRank();
  return {
    [EInvestRankType.InvestGuild]: isShow && !!guildLastInfo?.getRankIsReward() && !info()!.guildRankReward,
    [EInvestRankType.InvestPersonal]: isShow && !!myLastInfo?.getRankIsReward() && !info()!.rankReward,
  };
}

/** The ship comes each day of the contest. */
export const isShipNew = (): boolean =>
  !TimerUtils.isToday(Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.INVEST_GIFT)) || 0);

/** She has much of what a stronghold takes on its level; on the highest, of what it took before. */
function canStrengthen(pointId: number): boolean {
  const { getGuildPointLevelRef } = InvestRefMgr.it;
  const level = InvestProxy.re.getGuildPointVO(pointId)?.level ?? 0;
  const cost = getGuildPointLevelRef(pointId, level)?.cost || getGuildPointLevelRef(pointId, level - 1)?.cost;
  return ItemUtils.design2itemList(cost).some(({ itemRefId }) => hasMany(itemRefId));
}

const strongholds = (): Record<string, boolean> =>
  Object.fromEntries(
    InvestRefMgr.it
      .getGuildPointRefs()
      .map(({ pointId }) => [`buildingItem_${pointId}`, isFight() && canStrengthen(pointId)]),
  );

/** What asks for one look a day, and when she had it. */
const seenAt = { visit: 0, reports: 0 };
const isUnseen = (what: keyof typeof seenAt): boolean => isFight() && !TimerUtils.isToday(seenAt[what]);

/** What she should act on in the war. */
class InvestBadges extends Badges {
  /** They light before she comes to the river. */
  override init(): void {
    super.init();
    Object.assign(seenAt, { visit: 0, reports: 0 });
    if (OpenMgr.checkOpenId(eOpenRefId.Invest)) this.ask();
  }

  override collect(): RPCtrlCollectVO {
    const about = super.collect();
    return { ...about, uiFnOpen: { ...about.uiFnOpen, [eOpenRefId.Invest]: () => this.ask() } };
  }

  private ask(): void {
    void InvestProxy.re.sendInvestInfo();
    if (isMember()) void InvestProxy.re.sendInvestGuildInfo();
  }

  /** She has been there. */
  see(what: keyof typeof seenAt): void {
    seenAt[what] = TimerUtils.serverTime;
    this.check();
  }

  /** Somebody attacked her: there is something new to read. */
  tellReport(): void {
    seenAt.reports = 0;
    this.check();
  }
}

export const investCtrlFn = new InvestBadges({
  fnId: eOpenRefId.Invest,
  on: [
    CmdCode.InvestInfo,
    CmdCode.InvestStateBc,
    CmdCode.InvestRankReward,
    CmdCode.InvestGuildRankReward,
    CmdCode.InvestLastWeekRank,
    CmdCode.InvestLastWeekGuildRank,
    CmdCode.InvestGuildInfo,
    CmdCode.InvestGuildPointBc,
    CmdCode.InvestDonate,
    CmdCode.InvestSaveTeam,
    CmdCode.InvestBreakupTeam,
    CmdCode.PlayerGetTempData,
    CmdCode.PlayerSaveTempData,
    CmdCode.GuildInfo,
    CmdCode.GuildExit,
  ],
  bag: true,
  lights: {
    btnRankReward: rewards,
    btnGift: () => {
      const state = info()?.state;
      const isOpen = isMember() && (state === InvestState.fight || state === InvestState.truce);
      return isOpen && !gameHooks.hideRecharge() && isShipNew();
    },
    'btnAction.btnStronghold': strongholds,
    'btnAction.MyTeam': () => isFight() && info()!.getTeamInfos().length === 0,
    [`btnAction.btnReport.${BATTLES}`]: () => isUnseen('reports'),
    [RPPathMgr.Other]: () => isUnseen('visit'),
  },
});

/** Where the badges hang that several screens wear. */
export const RPInvestPath = {
  rankRewardPath: (): string => investCtrlFn.path('btnRankReward'),
  rankRewardTypePath: (type: EInvestRankType): string => investCtrlFn.path('btnRankReward', type),
  giftPath: (): string => investCtrlFn.path('btnGift'),
  buildingPath: (): string => investCtrlFn.path('btnAction', 'btnStronghold'),
  buildingItemPath: (id: number): string => investCtrlFn.path('btnAction', 'btnStronghold', `buildingItem_${id}`),
};
