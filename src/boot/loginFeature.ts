import { ItemProxy } from '#data/item/ItemProxy';
import { CommonProxy } from '#data/player/CommonProxy';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPProxy } from '#data/redpoint/RPProxy';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { NotifyName } from '#framework/facade/NotifyName';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { ShowCommonRewardCmd } from '#kit/reward/ShowCommonRewardCmd';
import { BeCmd } from '#platform/behaviour/BeCmd';
import type { Feature } from '#platform/Feature';
import { GameCmd } from '#platform/GameCmd';
import { registerLoginCommands } from '#platform/login/commands';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { ErrorCodeProxy } from '#platform/net/ErrorCodeProxy';
import { SocketReconnectCmd } from '#platform/net/SocketReconnectCmd';
import { NoticeProxy } from '#platform/notice/NoticeProxy';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';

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
  TEMP_DATA_KEY.MAINLINE_COST_TIP,
  TEMP_DATA_KEY.WELFARE_RECHARGE_EGG_LOGIN,
];

/** Proxies, commands and login requests that all features depend on. Registered before the login window opens. */
export const loginFeature: Feature = {
  proxies: [
    LoginGameProxy,
    ItemProxy,
    CommonProxy,
    PlayerProxy,
    RPProxy,
    ExpireTimerProxy,
    ErrorCodeProxy,
    NoticeProxy,
  ],
  commands: [
    [GameCmd, ...GameCmd.names],
    [BeCmd, ...BeCmd.NOTIFICATIONS],
    [ShowCommonRewardCmd, NotifyName.SHOW_COMMON_REWARD],
    [SocketReconnectCmd, ...SocketReconnectCmd.names],
  ],
  login: {
    [CmdCode.ItemList]: { essential: true, send: () => ItemProxy.re.sendItemList(ITEM_TYPES) },
    [CmdCode.PlayerAppendInfo]: { essential: true, send: () => CommonProxy.re.sendPlayerAppendInfo() },
    [CmdCode.PlayerMansionInfo]: { send: () => PlayerProxy.re.requestPlayerMansionInfo() },
    [CmdCode.DesignationList]: { send: () => PlayerProxy.re.requestDesignationList() },
    [CmdCode.NewPlayerPersonality]: { send: () => PlayerProxy.re.requestNewPlayerPersonality() },
    [CmdCode.PlayerGetTempData]: {
      send: () => Promise.all(TEMP_DATA.map((key) => PlayerProxy.re.sendPlayerGetTempData(key))),
    },
  },
  plug: registerLoginCommands,
};
