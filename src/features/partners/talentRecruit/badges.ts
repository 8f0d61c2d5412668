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

/** Whether the player has opened the recruiting view today with enough tickets or points for ten draws. */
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
    // The recruiting view has a button that opens the partner shop.
    TalentShop: () => RPMgr.isShow(shopCtrl.path(eShopId.TalentFixShop)),
  },
});

/** Badge for claimable rewards of recruiting tasks, and for boxes that their points open. */
export const talentRecruitTaskCtrl = badges({
  fnId: eOpenRefId.talentRecruitTask,
  on: [CmdCode.TaskInfoList, CmdCode.TaskInfoVobc, CmdCode.TaskReward, CmdCode.TaskActiveReward],
  items: [taskPointId],
  lights: {
    Task: () => TalentRecruitProxy.re.getTalentRecruitTaskHasReward(),
    Box: () => TalentRecruitProxy.re.getTalentRecruitTaskHasBoxReward(),
  },
});
