import { eShopId } from '#framework/enums/shops';
import { SocketMgr } from '#framework/net/SocketMgr';
import type { Feature } from '#platform/Feature';
import type { LoginRequest } from '#platform/hooks';
import { CmdCode } from '#protocol/codes';
import type { Req, ReqCode } from '#protocol/pairs';

interface ExtraRequest {
  readonly code: ReqCode;
  readonly bodies: readonly (() => object | null)[];
}

/** Creates a default login request: sent only if no feature declares a login request with the same code. */
const extraRequest = <C extends ReqCode>(code: C, ...bodies: readonly (() => Req<C>)[]): ExtraRequest => ({
  code,
  bodies: bodies.length > 0 ? bodies : [() => null],
});

/** Order of the requests that load the player's data after a login. */
const REQUEST_ORDER: readonly (ReqCode | ExtraRequest)[] = [
  CmdCode.ItemList,
  CmdCode.PlayerAppendInfo,
  CmdCode.FuncOpenList,
  CmdCode.TalentList,
  CmdCode.TalentResetInfo,
  CmdCode.ClothingInfo,
  CmdCode.ClothingCustomizeInfoList,
  CmdCode.VehicleInfoList,
  CmdCode.BuildingInfoList,
  CmdCode.GetChat,
  CmdCode.GetPrivateChatTab,
  CmdCode.FriendList,
  CmdCode.FriendApplyList,
  CmdCode.VipModuleChallengeCountList,
  CmdCode.BargainInfo,
  CmdCode.TaskInfoList,
  CmdCode.SoulmateList,
  extraRequest(CmdCode.SoulmateCardList),
  CmdCode.MonthlyCardInfo,
  CmdCode.GlobalTalentCityList,
  CmdCode.GlobalTalentList,
  CmdCode.DollarRewardInfo,
  CmdCode.SevenDaySignInfo,
  CmdCode.NewClothing,
  CmdCode.InvestmentList,
  CmdCode.InvestmentHistory,
  CmdCode.PlayerMansionInfo,
  CmdCode.ZeroBuyInfo,
  CmdCode.ClothingSuitInfoList,
  CmdCode.DesignationList,
  CmdCode.NewPlayerPersonality,
  CmdCode.PlayerGetTempData,
  CmdCode.GetDynamicActivityInfo,
  CmdCode.GlobalTalentSignForInfo,
  extraRequest(CmdCode.SoulmateInfo),
  CmdCode.MainGetCurrentStage,
  CmdCode.WeekendRewardInfo,
  CmdCode.TravelMerchantGiftInfo,
  extraRequest(CmdCode.HomeFurnitureSuit),
  CmdCode.HomeInfo,
  extraRequest(CmdCode.HomeFurnitureNew),
  CmdCode.PetInfo,
  CmdCode.AdRewardInfo,
  CmdCode.ZodiacInfo,
  CmdCode.FashionCompetitionInfo,
  CmdCode.SystemPrivilegeInfo,
  CmdCode.ClothingLevelInfo,
  CmdCode.RedPacketPlayerInfo,
  CmdCode.RedPacketList,
  CmdCode.GuildInfo,
  CmdCode.GuildSkillList,
  CmdCode.GuildNoctivagantInfo,
  CmdCode.GuildBargainActivityInfo,
  CmdCode.BargainStageList,
  CmdCode.ClothingSuitShowInfo,
  CmdCode.MonthSignInInfo,
  CmdCode.VipInfo,
  CmdCode.EmailList,
  CmdCode.RemoteSystemRankDailyRewardInfo,
  CmdCode.RankDailyRewardInfo,
  CmdCode.WishTreeInfo,
  CmdCode.WishListInfo,
  CmdCode.FarmInfo,
  CmdCode.ChangeLog,
  CmdCode.ShareInfo,
  CmdCode.BuildingStarInfo,
  CmdCode.BuildingStarNewInfo,
  CmdCode.BuildingStarRankTopHistory,
  CmdCode.BuildingStarTaskInfo,
  CmdCode.BuildingStarCastInfo,
  CmdCode.BuildingStarRestInfo,
  CmdCode.BlessLotteryInfo,
  CmdCode.NewHandGiftInfo,
  CmdCode.SuitLevelInfo,
  extraRequest(CmdCode.ShopInfo, () => ({ shopId: eShopId.ColouredGlaze })),
  CmdCode.DyGuildNameInfo,
  CmdCode.SpokesmanInfo,
  CmdCode.SpokesmanHistory,
  CmdCode.KfStallRankInfo,
  CmdCode.DesignWorkShopInfo,
  CmdCode.InvestLastWeekRank,
  CmdCode.WxRewardInfo,
];

const toLoginRequest = ({ code, bodies }: ExtraRequest): LoginRequest => ({
  name: String(code),
  send: () => Promise.all(bodies.map((body) => SocketMgr.it.send(code, body() as never))),
});

/** Returns the login requests of all features, sorted by `REQUEST_ORDER`. Unlisted requests come last. */
export function loginRequests(features: readonly Feature[]): LoginRequest[] {
  const wishes = new Map<string, Omit<LoginRequest, 'name'>[]>();
  for (const [code, wish] of features.flatMap(({ login = {} }) => Object.entries(login))) {
    wishes.set(code, [...(wishes.get(code) ?? []), wish]);
  }
  const named = (name: string, all: readonly Omit<LoginRequest, 'name'>[]): LoginRequest[] =>
    all.map((wish) => ({ name, ...wish }));
  const inOrder = REQUEST_ORDER.flatMap((entry) => {
    const code = String(typeof entry === 'object' ? entry.code : entry);
    const wish = wishes.get(code);
    wishes.delete(code);
    if (wish) return named(code, wish);
    return typeof entry === 'object' ? [toLoginRequest(entry)] : [];
  });
  return [...inOrder, ...[...wishes].flatMap(([code, wish]) => named(code, wish))];
}
