import { PlayerProxy } from '#data/player/PlayerProxy';
import { badges } from '#data/redpoint/badges';
import { RPMgr } from '#data/redpoint/RPMgr';
import { shopCtrl } from '#features/goods/shop/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const { TicketId, PointId, taskPointId } = TalentRecruitProxy;
const { WishTreeInfo, WishTree, WishListInfo, WishListChange, WishListBc, FuncOpenBc } = CmdCode;

/** Whether the player has already seen the badges for ten draws today. If so, they stay hidden until tomorrow. */
const hasSeenTenDraws = (): boolean =>
  TimerUtils.isToday(Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.TALENT_RECRUIT_10RP) ?? 0));

export const talentRecruitCtrl = badges({
  fnId: eOpenRefId.talentRecruit,
  on: [
    WishTreeInfo,
    WishTree,
    WishListInfo,
    WishListChange,
    WishListBc,
    FuncOpenBc,
    CmdCode.PlayerSaveTempData,
    CmdCode.PlayerGetTempData,
  ],
  items: [TicketId, PointId],
  everySecond: true,
  lights: {
    Free: () => TalentRecruitProxy.re.hasFreeLottery(),
    Wish: () => !TalentRecruitProxy.re.isSetAllWishList(),
    TenTicket: () => TalentRecruitProxy.re.hasTenTicket() && !hasSeenTenDraws(),
    TenPoint: () => TalentRecruitProxy.re.hasTenPoint() && !hasSeenTenDraws(),
    // Repeats the badge of the partner shop, because the shop's button is in the recruiting view.
    TalentShop: () => RPMgr.isShow(shopCtrl.path(eShopId.TalentFixShop)),
  },
});

/** Badges of the recruiting tasks: lit while the reward of a task, or a reward box for task points, can be claimed. */
export const talentRecruitTaskBadges = badges({
  fnId: eOpenRefId.talentRecruitTask,
  on: [CmdCode.TaskInfoList, CmdCode.TaskInfoVobc, CmdCode.TaskReward, CmdCode.TaskActiveReward],
  items: [taskPointId],
  lights: {
    Task: () => TalentRecruitProxy.re.getTalentRecruitTaskHasReward(),
    Box: () => TalentRecruitProxy.re.getTalentRecruitTaskHasBoxReward(),
  },
});
