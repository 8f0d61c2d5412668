import { ItemProxy } from '#data/item/ItemProxy';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { BuildingProxy } from '#features/building/BuildingProxy';
import { EmailProxy } from '#features/email/EmailProxy';
import { FuncOpenProxy } from '#features/funcOpen/FuncOpenProxy';
import { MainlineProxy } from '#features/mainline/MainlineProxy';
import { TalentProxy } from '#features/talent/TalentProxy';
import { TaskProxy } from '#features/task/TaskProxy';
import { host } from '#framework/config/host';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { SocketMgr } from '#framework/net/SocketMgr';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import type { LoginRequest } from '#platform/hooks';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdItemType, CmdKfRankType, CmdRemoteSystemRankType } from '#protocol/net';
import type { Req, ReqCode } from '#protocol/pairs';

const ITEM_TYPES = [
  CmdItemType.item,
  CmdItemType.paint,
  CmdItemType.playerAttr,
  CmdItemType.talentFragment,
  CmdItemType.clothing,
  CmdItemType.clothingBmg,
  CmdItemType.soulmateClothing,
  CmdItemType.soulmateHappyValue,
  CmdItemType.talentTrainingMedicine,
  CmdItemType.soulmateIntimacyType,
  CmdItemType.limitRankScore,
  CmdItemType.limitRankPoints,
  CmdItemType.avatarItem,
  CmdItemType.avatarFrameItem,
  CmdItemType.chatBubbleItem,
  CmdItemType.furniture,
  CmdItemType.soulmateCard,
  CmdItemType.vehicleFragment,
  CmdItemType.vehicleEquipment,
  CmdItemType.silkRoadItem,
  CmdItemType.petFragment,
  CmdItemType.friendFlower,
  CmdItemType.dyActivityItem,
  CmdItemType.bell,
  CmdItemType.observatoryStar,
  CmdItemType.cdkeyGift,
  CmdItemType.workshopDrawing,
];

const RANKS = [
  CmdRemoteSystemRankType.remote_makeMoney,
  CmdRemoteSystemRankType.remote_power,
  CmdRemoteSystemRankType.remote_vehicleScore,
  CmdRemoteSystemRankType.remote_clothingCount,
  CmdRemoteSystemRankType.remote_soulmateIntimacy,
  CmdRemoteSystemRankType.remote_petPower,
];

const TEMP_DATA = [
  TEMP_DATA_KEY.COLOURED_GLAZE_NEW,
  TEMP_DATA_KEY.SDK_LOG_RECORD,
  TEMP_DATA_KEY.ACTIVITY_PUMP_SELECT,
  TEMP_DATA_KEY.VIP_CUSTOMER_SHOW,
  TEMP_DATA_KEY.BUILDING_STAR_DAY_RED,
  TEMP_DATA_KEY.BLESSLOTTERY,
  TEMP_DATA_KEY.INVEST_GIFT,
  TEMP_DATA_KEY.KFSTALL_LOGIN_PUSH,
  TEMP_DATA_KEY.KFSTALL_WEEK_PUSH,
  TEMP_DATA_KEY.TALENT_RECRUIT_10RP,
  TEMP_DATA_KEY.PET_LOTTERY_10RP,
  TEMP_DATA_KEY.SPOKESMAN_PUMP_DAY,
];

/** A feature that is built asks through its proxy, which keeps the answer. */
const ask = (code: ReqCode, send: () => Promise<unknown>): LoginRequest => ({ name: CmdCode[code], send });
/** The request of a feature that is not built yet. */
const plain = <C extends ReqCode>(code: C, body?: () => Req<C>): LoginRequest =>
  ask(code, () => SocketMgr.it.send(code, body?.()));
const essential = (request: LoginRequest): LoginRequest => ({ ...request, essential: true });
const when = (test: () => boolean, request: LoginRequest): LoginRequest => ({ ...request, when: test });

const hasGuild = (): boolean => longToNumber(GlobalData.player.guildId) !== 0;
const canInvite = (): boolean => host.isMiniGame || host.isNative || Global.isLocal;

/** Everything that the features want to know of a player who has just come in, sent in this order. */
export const loginRequests: readonly LoginRequest[] = [
  essential(ask(CmdCode.ItemList, () => ItemProxy.re.sendItemList(ITEM_TYPES))),
  essential(ask(CmdCode.PlayerAppendInfo, () => CommonProxy.re.sendPlayerAppendInfo())),
  essential(ask(CmdCode.FuncOpenList, () => FuncOpenProxy.re.sendFuncOpenList())),
  ask(CmdCode.TalentList, () => TalentProxy.re.sendTalentList()),
  plain(CmdCode.TalentResetInfo),
  plain(CmdCode.ClothingInfo),
  plain(CmdCode.ClothingCustomizeInfoList),
  plain(CmdCode.VehicleInfoList),
  essential(ask(CmdCode.BuildingInfoList, () => BuildingProxy.re.sendBuildingInfoList())),
  ...[ChatChannel.World, ChatChannel.Guild, ChatChannel.System, ChatChannel.kuaFu].map((channel) =>
    plain(CmdCode.GetChat, () => ({ channel })),
  ),
  plain(CmdCode.GetPrivateChatTab),
  plain(CmdCode.FriendList, () => ({ type: 1 })),
  plain(CmdCode.FriendApplyList),
  plain(CmdCode.VipModuleChallengeCountList),
  plain(CmdCode.BargainInfo),
  ask(CmdCode.TaskInfoList, () => TaskProxy.re.requestLoginTaskInfo()),
  plain(CmdCode.SoulmateList),
  plain(CmdCode.SoulmateCardList),
  plain(CmdCode.MonthlyCardInfo),
  plain(CmdCode.GlobalTalentCityList),
  plain(CmdCode.GlobalTalentList),
  ask(CmdCode.DollarRewardInfo, () => TaskProxy.re.sendDollarRewardInfo()),
  plain(CmdCode.SevenDaySignInfo),
  plain(CmdCode.NewClothing),
  plain(CmdCode.InvestmentList, () => ({ state: [1, 2, 3, 4, 5] })),
  plain(CmdCode.InvestmentHistory),
  ask(CmdCode.PlayerMansionInfo, () => PlayerProxy.re.requestPlayerMansionInfo()),
  plain(CmdCode.ZeroBuyInfo),
  plain(CmdCode.ClothingSuitInfoList),
  ask(CmdCode.DesignationList, () => PlayerProxy.re.requestDesignationList()),
  ask(CmdCode.NewPlayerPersonality, () => PlayerProxy.re.requestNewPlayerPersonality()),
  ...TEMP_DATA.map((key) => ask(CmdCode.PlayerGetTempData, () => PlayerProxy.re.sendPlayerGetTempData(key))),
  plain(CmdCode.GetDynamicActivityInfo),
  plain(CmdCode.GlobalTalentSignForInfo),
  plain(CmdCode.SoulmateInfo),
  essential(ask(CmdCode.MainGetCurrentStage, () => MainlineProxy.re.requestSceneInfo())),
  plain(CmdCode.WeekendRewardInfo),
  plain(CmdCode.TravelMerchantGiftInfo),
  plain(CmdCode.HomeFurnitureSuit),
  plain(CmdCode.HomeInfo),
  plain(CmdCode.HomeFurnitureNew),
  plain(CmdCode.PetInfo),
  plain(CmdCode.AdRewardInfo),
  plain(CmdCode.ZodiacInfo),
  plain(CmdCode.FashionCompetitionInfo),
  plain(CmdCode.SystemPrivilegeInfo),
  plain(CmdCode.ClothingLevelInfo),
  plain(CmdCode.RedPacketPlayerInfo),
  plain(CmdCode.RedPacketList),
  when(hasGuild, plain(CmdCode.GuildInfo)),
  when(hasGuild, plain(CmdCode.GuildSkillList)),
  when(hasGuild, plain(CmdCode.GuildNoctivagantInfo)),
  when(hasGuild, plain(CmdCode.GuildBargainActivityInfo)),
  plain(CmdCode.BargainStageList),
  plain(CmdCode.ClothingSuitShowInfo),
  plain(CmdCode.MonthSignInInfo),
  plain(CmdCode.VipInfo),
  ask(CmdCode.EmailList, () => EmailProxy.re.cmdEmailListReqMsg()),
  plain(CmdCode.RemoteSystemRankDailyRewardInfo, () => ({ type: RANKS })),
  plain(CmdCode.RankDailyRewardInfo),
  ...[0, 1].map((refId) => plain(CmdCode.WishTreeInfo, () => ({ refId }))),
  plain(CmdCode.WishListInfo),
  plain(CmdCode.FarmInfo, () => ({ playerId: GlobalData.player.playerId })),
  ...[1, 2].map((type) => plain(CmdCode.ChangeLog, () => ({ type }))),
  when(canInvite, plain(CmdCode.ShareInfo)),
  plain(CmdCode.BuildingStarInfo),
  plain(CmdCode.BuildingStarNewInfo),
  plain(CmdCode.BuildingStarRankTopHistory),
  plain(CmdCode.BuildingStarTaskInfo),
  plain(CmdCode.BuildingStarCastInfo),
  plain(CmdCode.BuildingStarRestInfo),
  plain(CmdCode.BlessLotteryInfo),
  plain(CmdCode.NewHandGiftInfo),
  plain(CmdCode.SuitLevelInfo),
  plain(CmdCode.ShopInfo, () => ({ shopId: eShopId.ColouredGlaze })),
  plain(CmdCode.SpokesmanInfo),
  plain(CmdCode.SpokesmanHistory),
  plain(CmdCode.KfStallRankInfo, () => ({ type: CmdKfRankType.kfStallLastRank, index: 1, pageSize: 200 })),
  plain(CmdCode.DesignWorkShopInfo),
  plain(CmdCode.InvestLastWeekRank),
  when(() => host.isMiniGame, plain(CmdCode.WxRewardInfo)),
];
