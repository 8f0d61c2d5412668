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

/** Minimum number of pieces of an item that a player must own before a badge suggests donating them. */
const MIN_TO_DONATE = 1000;
/** Whether the player has enough of an item for a badge that suggests a donation. */
export const isDonationSuggested = (itemRefId: number): boolean => ItemProxy.re.getCount(itemRefId) >= MIN_TO_DONATE;
const BATTLES = '1';

const info = () => InvestProxy.re.getInvestInfoVO;
const isMember = (): boolean => GlobalData.player.guildId > 0;
/**
 * Whether the player can fight in the guild war now. Players without a guild can't take part, so they get no badges.
 */
const canFight = (): boolean => isMember() && info()?.state === InvestState.fight;

/** Badges for the rewards of the rankings, which players can claim on Monday. The keys are the types of rankings. */
function rewardBadges(): Record<number, boolean> {
  const { re } = InvestProxy;
  const { myLastInfo, guildLastInfo, getRankDic } = InvestRankMgr.it;
  const { InvestLastGuild, InvestLastPersonal } = EInvestRankType;
  const isShow = isMember() && info()?.state === InvestState.show;
  // Test whether the whole ranking is missing, not the player's own entry: the response may contain no such entry.
  if (isShow && !getRankDic(InvestLastPersonal)) void re.sendInvestLastWeekRank();
  if (isShow && !getRankDic(InvestLastGuild)) void re.sendInvestLastWeekGuildRank();
  return {
    [EInvestRankType.InvestGuild]: isShow && !!guildLastInfo?.getRankIsReward() && !info()!.guildRankReward,
    [EInvestRankType.InvestPersonal]: isShow && !!myLastInfo?.getRankIsReward() && !info()!.rankReward,
  };
}

/** Whether the player hasn't opened the supply ship (a shop with daily offers) today. */
export const isShipUnseen = (): boolean =>
  !TimerUtils.isToday(Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.INVEST_GIFT)) || 0);

/**
 * Whether the player has many goods that the stronghold accepts. The highest level lists no goods, so use those of the
 * level before: donations still increase the score.
 */
function canStrengthen(pointId: number): boolean {
  const { getGuildPointLevelRef } = InvestRefMgr.it;
  const level = InvestProxy.re.getGuildPointVO(pointId)?.level ?? 0;
  const cost = getGuildPointLevelRef(pointId, level)?.cost || getGuildPointLevelRef(pointId, level - 1)?.cost;
  return ItemUtils.design2itemList(cost).some(({ itemRefId }) => isDonationSuggested(itemRefId));
}

const strongholdBadges = (): Record<string, boolean> =>
  Object.fromEntries(
    InvestRefMgr.it
      .getGuildPointRefs()
      .map(({ pointId }) => [`buildingItem_${pointId}`, canFight() && canStrengthen(pointId)]),
  );

/** Server times at which the player last opened the guild war and its battle reports, for daily reminder badges. */
const seenAt = { visit: 0, reports: 0 };
const isUnseen = (what: keyof typeof seenAt): boolean => canFight() && !TimerUtils.isToday(seenAt[what]);

/** Badges (red dots) of the guild war, such as those for claimable rewards and new battle reports. */
class InvestBadges extends Badges {
  /** Loads the state at login, so that badges show before the player opens the war. */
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

  /** Hides the reminder to open the guild war (`visit`) or read the battle reports (`reports`) until the next day. */
  see(what: keyof typeof seenAt): void {
    seenAt[what] = TimerUtils.serverTime;
    this.check();
  }

  /** Called when the player was attacked. Shows the badge of the battle reports again. */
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
    btnRankReward: rewardBadges,
    btnGift: () => {
      const state = info()?.state;
      const isOpen = isMember() && (state === InvestState.fight || state === InvestState.truce);
      return isOpen && !gameHooks.hideRecharge() && isShipUnseen();
    },
    'btnAction.btnStronghold': strongholdBadges,
    'btnAction.MyTeam': () => canFight() && info()!.getTeamInfos().length === 0,
    [`btnAction.btnReport.${BATTLES}`]: () => isUnseen('reports'),
    [RPPathMgr.Other]: () => isUnseen('visit'),
  },
});

/** Paths that identify the guild war's badges (red dots). Views bind a control to a path to show its badge. */
export const RPInvestPath = {
  rankRewardPath: (): string => investCtrlFn.path('btnRankReward'),
  rankRewardTypePath: (type: EInvestRankType): string => investCtrlFn.path('btnRankReward', type),
  giftPath: (): string => investCtrlFn.path('btnGift'),
  buildingPath: (): string => investCtrlFn.path('btnAction', 'btnStronghold'),
  buildingItemPath: (id: number): string => investCtrlFn.path('btnAction', 'btnStronghold', `buildingItem_${id}`),
};
