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

/** She opened the recruiting today while she could draw ten at once. */
const sawTen = (): boolean =>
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
    TenTicket: () => TalentRecruitProxy.re.hasTenTicket() && !sawTen(),
    TenPoint: () => TalentRecruitProxy.re.hasTenPoint() && !sawTen(),
    // The way to the partner shop leads through here.
    TalentShop: () => RPMgr.isShow(shopCtrl.path(eShopId.TalentFixShop)),
  },
});

/** A task, or a box of their points, waits to be claimed. */
export const talentRecruitTaskCtrl = badges({
  fnId: eOpenRefId.talentRecruitTask,
  on: [CmdCode.TaskInfoList, CmdCode.TaskInfoVobc, CmdCode.TaskReward, CmdCode.TaskActiveReward],
  items: [taskPointId],
  lights: {
    Task: () => TalentRecruitProxy.re.getTalentRecruitTaskHasReward(),
    Box: () => TalentRecruitProxy.re.getTalentRecruitTaskHasBoxReward(),
  },
});
