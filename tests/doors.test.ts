import { afterAll, expect, it, vi } from 'vitest';
import { functionForeshowRef, functionOpenRef, getAwayRef, playerLevelRef } from '#data/ref/tables/tables';
import type { Panel } from '#engine/ui/Panel';
import { chatLinkHandlers } from '#features/people/chat/links';
import { gameServerMsgRef } from '#features/people/chat/tables';
import { unlockFeature } from '#features/town/funcOpen/world/levels';
import type { MainCityPage } from '#features/town/mainCity/view/MainCityPage';
import { host } from '#framework/config/host';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { Clock, DAY, MINUTE } from '#world/Clock';
import { noticesOf } from '#world/http/notices';
import { activityFiles, roundId } from '#world/kit/activity/files';
import { calendar } from '#world/kit/calendar';
import { loadRows } from '#world/kit/tables';
import { runAllActivities, setRichStart } from '#world/testing/past';
import { logInAgain } from './driver/enter';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';
import { returnToCity } from './driver/returnToCity';

/**
 * Path from the street to each game feature, by feature ID: the controls to tap, then the view that opens or the
 * control that appears. If the feature has an icon of its own, the path starts after the tap on the icon.
 */
const ENTRY_POINTS = new Map<number, string>([
  // Player profile, street and home features
  [101, 'uiBuilding1 IndustryMain'],
  [102, 'viewHead IdentityInfoView'],
  [103, 'viewMarketing ActivityDialog'],
  [104, 'TaskView'],
  [107, 'boxIdentity boxDailyReward'],
  [108, 'boxIdentity IdentityPreView'],
  [201, 'btnHome boxName'],
  [216, 'btnMainShop uiBuilding1'],
  [1306, 'boxVIP VipDetailView'],
  [5020, 'btnHome boxDesignWorkshop DesignWorkshopView'],
  [5026, 'btnHome boxDress btnShare'],
  [5027, 'btnMainCity boxClothesShop DressShopView2'],
  [5030, 'EmailView'],
  [5037, 'boxFuncForeshow FuncForeshowDialog'],
  [5049, 'boxIdentity boxDailyReward ItemRewardDialog'],
  [5069, 'boxMakeMoney btnOK MakeMoneyTargetDialog'],
  [11601, 'UserCDKeyDialog'],

  // Partner features
  [301, 'btnRencai TalentInfoView'],
  [302, 'btnRencai listBattle'],
  [303, 'btnRencai listFree/0 btnStudy TalentTrainingDialog'],
  [305, 'btnRencai listFree/0 boxTen'],
  [306, 'btnRencai listFree/0 boxHundred'],
  [1001, 'btnMainCity boxTalentShop btnShop ShopExchangeView'],
  [1320, 'rightArrow MainCityRightIconItem5008 btn2 BigFourView'],
  [1321, 'rightArrow MainCityRightIconItem5008 btn1 BigFourView'],
  [1704, 'btnMainCity boxGlobalTalent GlobalTalentView'],
  [5008, 'BigFourPage'],
  [5041, 'btnMainCity boxGlobalTalent btnFollow btnGet'],
  [5042, 'btnMainCity boxGlobalTalent boxCity1 GlobalTalentCityView'],
  [5102, 'btnRencai listBattle/2 btnAureole'],
  [5103, 'btnRencai btnBook TalentBookDialog'],
  [5104, 'TalentRecruitView'],
  [5105, 'DyTalentRecruitTaskView'],
  [5106, 'btnMainCity boxTalentShop btnWish TalentRecruitWishView'],
  [5121, 'btnRencai btnGuard ZodiacMainMediator'],

  // Story, business and battle features
  [401, 'btnZhuxian MainlineChapterView'],
  [402, 'btnZhuxian listLevel/2 btnBack boxAuto'],
  [501, 'btnMainCity boxInvestment InvestmentMainView'],
  [601, 'btnMainCity boxVehicle VehicleGarageView'],
  [1101, 'BargainMainView'],
  [1102, 'btnMainCity boxAcquisition btnQuick'],
  [1201, 'btnMainCity boxArena ArenaMainDialog'],
  [1601, 'btnMainCity boxTalkHall imgAdd'],
  [1703, 'btnMainCity boxBuy SuperFactoryNewView'],
  [1901, 'btnMainCity boxArena listEnemy/0/imgBattle skipBtn'],
  [5002, 'viewMarketing btnActivity imgSkip ItemRewardDialog'],
  [5004, 'btnLeftListArrow MainCityIconItem5073 btnSeek level2 btnChallenge btnAuto'],
  [5089, 'btnMainCity boxInvestment imgAuto'],
  [5005, 'btnMainCity boxInvestment view1/btn boxAuto'],
  [5006, 'btnMainCity boxAcquisition tickAuto'],
  [5007, 'btnMainCity boxAcquisition btnStart tickSkip'],
  [5011, 'btnMainCity boxTalkHall LeafEventView'],
  [5059, 'btnMainCity boxTalkHall imgAuto'],
  [5066, 'btnZhuxian listLevel/2 boxAutoFight'],
  [5067, 'btnZhuxian listLevel/2 btnSpeed'],
  [5068, 'btnZhuxian listLevel/2 btnSpeed'],
  [5107, 'btnMainCity boxTemple TempleBuilding'],
  [5108, 'btnMainCity boxVehicle list/0 btnEpigraph VehicleEpigraphView'],

  // Other features in the city and the home
  [209, 'btnMainCity boxWishTree WishTreeView'],
  [2301, 'btnMainCity boxClothesShow ClothingSuitShowView'],
  [2401, 'btnMainCity boxStall StallArenaView'],
  [5010, 'btnMainCity boxBlessLottery BlessLotteryMainView'],
  [5031, 'btnHome boxFarm FarmView'],
  [5033, 'btnHome boxFarm imgOnceReward'],
  [5058, 'btnMainCity boxStall kfStallItem KFStallStreetView'],
  [5003, 'ADGodBlessMain'],
  [5086, 'btnMainCity boxPetHome PetBag'],
  [5087, 'btnMainCity boxPetCall PetLotteryView'],
  [5094, 'btnMainCity boxSilkWay SilkRoadMainView'],
  [5095, 'btnMainCity boxSilkWay btnAuto'],
  [5098, 'btnMainCity dyrImg SpokesmanCountView'],

  // Chat, friend and guild features
  [701, 'boxChatPreview ChatDialogView'],
  [702, 'boxChatPreview ChatViewItem4'],
  [1302, 'RankMain'],
  [1702, 'btnMainCity boxGuild GuildMainView'],
  [1706, 'GuildMassView'],
  [3626, 'btnMainCity boxGuild imgGuildPublicity GuildPublicityMainView'],
  [5012, 'ChangeDialog'],
  [5039, 'FriendView'],
  [5043, 'btnMainCity boxGuild boxGuildBargain1 LocalGuildBargainView'],
  [5044, 'btnMainCity boxGuild imgFeast GuildFeastMain'],
  [5045, 'GuildNameView'],
  [5046, 'btnMainCity boxGuild imgGuildPublicity item2/btnOK btnConfirm tickOneKey'],
  [5048, 'btnMainCity boxGuild imgInvest InvestMain'],
  [5051, 'boxChatPreview ChatViewItem0'],
  [5091, 'boxChatPreview btnRedpacket RedpacketInfoDialog'],
  [5111, 'VipCustomerView'],

  // Shop and gift features
  [801, 'viewRes RechargeDiamondView'],
  [1304, 'ShopExchangeView'],
  [1308, 'GrowFundView'],
  [1309, 'MonthCardView'],
  [1310, 'btnLeftListArrow MainCityIconItem5116 WelfareType4 listType'],
  [1315, 'ZeroMoneyShoppingDialog'],
  [1329, 'ColouredGlazeView'],
  [1705, 'btnLeftListArrow MainCityIconItem5116 WelfareType6 boxSign'],
  [3616, 'DyFirstChargeDialog'],
  [3617, 'RechargeDiamondView'],
  [3618, 'btnLeftListArrow MainCityIconItem3623 tabDyRechargeActivityDailyView listRecharge'],
  [3619, 'btnLeftListArrow MainCityIconItem3623 tabDyRechargeActivitySignInView listRecharge'],
  [3620, 'btnLeftListArrow MainCityIconItem3623 tabDyRechargeActivityAccRechargeView listRecharge'],
  [3623, 'RechargeDiamondView'],
  [3624, 'RechargeDiamondView'],
  [3625, 'rightArrow MainCityRightIconItem5113 tab/0 RechargeCardView'],
  [5014, 'ClothesTargetView'],
  [5029, 'btnLeftListArrow MainCityIconItem5116 WelfareType2 listBottom'],
  [5060, 'rightArrow MainCityRightIconItem5113 tab/1 RechargeCardView'],
  [5063, 'viewLimitGift LimitGiftDialog'],
  [5071, 'NativeFriendInviteView'],
  [5090, 'changeTip'],
  [5092, 'RewardRecoveryDialog'],
  [5109, 'VipChargeGift'],
  [5112, 'btnLeftListArrow MainCityIconItem5116 WelfareType5 list'],
  [5113, 'RechargeCardView'],
  [5116, 'WelfareDialog'],
  [5117, 'WxBindPhoneView'],
  [5118, 'WxShareView'],
  [5119, 'WxFriendInviteView'],
  [5120, 'WxSubView'],
  [5141, 'GodBuyMain'],
  [5142, 'GodBuyMain'],

  // Limited-time activities
  [1313, 'SevenDayActivityView'],
  [1314, 'WelfareDialog'],
  [1316, 'LimitTimeConsumeView'],
  [1317, 'LimitTimeConsumeView'],
  [1318, 'LimitTimeConsumeView'],
  [1319, 'LimitTimeConsumeView'],
  [1324, 'EasyPassView'],
  [1330, 'SevenHappyDialog'],
  [1331, 'WelfareRechargeEggView'],
  [1336, 'btnLeftListArrow MainCityIconItem5054 KfLimitTimeConsumeView'],
  [1401, 'QuestionnaireMainView'],
  [3615, 'uiRolling/listData/0 DyRankActivityNewView'],
  [3631, 'BuildingNewStarMainView'],
  [3643, 'ClimbingMainView'],
  [5013, 'ClothesShowMain'],
  [5015, 'ClothingActivityView'],
  [5016, 'ClothingActivityMoonCloudView'],
  [5017, 'CommonClothingActivityView'],
  [5018, 'ComucopiaView'],
  [5019, 'CyclicityMainView'],
  [5021, 'DiamondConsumeMain'],
  [5022, 'DirectBuyView'],
  [5023, 'DirectBuyView'],
  [5024, 'DoubleSeventhFestivalMainView'],
  [5025, 'DressSale'],
  [5028, 'DyCumulativeChargeView'],
  [5032, 'FarmActivityView'],
  [5034, 'FashionCompetitionView'],
  [5035, 'FeastMain'],
  [5036, 'FlopMainView'],
  [5038, 'imgWin ActivityRankMain'],
  [5040, 'GlazedPagodaView'],
  [5047, 'InteractTargetView'],
  [5050, 'uiRolling/listData/0 DyRankActivityNewView'],
  [5052, 'KfLimitTimeConsumeView'],
  [5053, 'KfLimitTimeConsumeView'],
  [5054, 'KfLimitTimeConsumeView'],
  [5055, 'KfLimitTimeConsumeView'],
  [5056, 'KfLimitTimeConsumeView'],
  [5057, 'KfLimitTimeConsumeView'],
  [5061, 'LimitBeneView'],
  [5062, 'LimitCaravanView'],
  [5064, 'LimitLotteryView'],
  [5065, 'btnLeftListArrow MainCityIconItem1316 LimitTimeConsumeView'],
  [5072, 'NormalClothingMainView'],
  [5073, 'ObservatoryMain'],
  [5074, 'ObservatoryMain'],
  [5075, 'ObservatoryMain'],
  [5076, 'ObservatoryMain'],
  [5077, 'ObservatoryMain'],
  [5078, 'ObservatoryMain'],
  [5079, 'ObservatoryMain'],
  [5080, 'ObservatoryMain'],
  [5081, 'ObservatoryMain'],
  [5082, 'ObservatoryMain'],
  [5083, 'ObservatoryMain'],
  [5084, 'ObservatoryMain'],
  [5085, 'PayPuzzleMain'],
  [5088, 'PuckyView'],
  [5093, 'SelectShopView'],
  [5099, 'SpringMain'],
  [5100, 'StochasticRechargeMain'],
  [5101, 'TalaashView'],
  [5110, 'VipClothingActivityMainView'],
  [12531, 'btnLeftListArrow MainCityIconItem5099 box1 RedPackMain'],
  [12532, 'btnLeftListArrow MainCityIconItem5099 box3 ScrollsView'],
]);

/**
 * Activities that otherwise run only if operators schedule them. Each is a copy of the activity `like`. The values
 * `cells`, set in all rows of its design table `table`, link the copy to the game feature `fnId`.
 */
const EXTRA_ROUNDS: readonly (readonly [fnId: number, like: string, table: string, cells: object])[] = [
  ...[5074, 5075, 5076, 5078, 5079, 5080, 5081, 5082, 5083, 5084].map(
    (fnId) => [fnId, 'observatory', 'observatoryConfigRef', { fnId }] as const,
  ),
  ...[1317, 1318, 1319].map(
    (fnId, i) => [fnId, 'spendersRanking', 'limitRankActivityTypeRef', { refId: i + 2 }] as const,
  ),
  ...[5053, 5056, 5052, 5057].map(
    (functionOpenId, i) =>
      [functionOpenId, 'riverLamps', 'kfLimitRankTypeRef', { refId: i + 2, functionOpenId }] as const,
  ),
];
const { lines } = calendar;
for (const [id, like, table, cells] of EXTRA_ROUNDS) {
  const file = activityFiles.get(like)!;
  const rows = file.tables[table]!.map((row) => ({ ...row, ...cells }));
  activityFiles.set(`${like}${id}`, { ...file, id, tables: { ...file.tables, [table]: rows } });
  calendar.lines = [...calendar.lines, { activity: `${like}${id}`, from: 1, runs: 30 }];
}

/** Views that open automatically after a login, by feature ID. */
const GREETINGS: Readonly<Record<number, string>> = { 1501: 'OffLineMainDialog', 5001: 'ActivityPumpDialog' };

runAllActivities();
const inPage = { ...host };
afterAll(() => {
  calendar.lines = lines;
  for (const [id, like] of EXTRA_ROUNDS) activityFiles.delete(`${like}${id}`);
  Object.assign(host, inPage);
});

const { player, world } = await startTestGame(
  setRichStart,
  // Start in the morning, outside the hours of the event "red packet rain".
  { clock: new Clock(() => Date.UTC(2026, 5, 1, 3)) },
);

const BRICK = 200002;
const inHost = (kind: 'isNative' | 'isMiniGame') => () => Object.assign(host, { [kind]: true });

/** Steps that make game features available in the test, for example by simulating a native shell. By feature ID. */
const PREPARATIONS: Readonly<Record<number, () => unknown>> = {
  1314() {
    driver.answer(CmdCode.SevenDaySignInfo, { cumulativeLoginDays: 1, receivedRefId: [] });
    return driver.askAgain(CmdCode.SevenDaySignInfo);
  },
  // Complete the first level, a story without a battle, to reach the second one.
  5004: () => followPath('btnLeftListArrow MainCityIconItem5073 btnSeek level1 btnBack ItemRewardDialog'),
  5003: () => vi.spyOn(kitHooks, 'hasFilms').mockReturnValue(true),
  5063: () => AppFacade.it.tell(NotifyName.ITEM_NOT_ENOUGH, BRICK),
  5071: inHost('isNative'),
  5090() {
    const activityId = roundId('powerContest', 0)!;
    player.tell(CmdCode.ActivityRankScoreChangeBc, { reduces: [{ activityId, oldRank: 1, nowRank: 2 }] });
  },
  5092() {
    driver.answer(CmdCode.RetrieveInfo, { list: [{ refId: 1, days: 1, rewards: [{ itemRefId: BRICK, count: 1 }] }] });
    return driver.askAgain(CmdCode.RetrieveInfo);
  },
  5106: () => unlockFeature(player, 5106),
  5117: inHost('isMiniGame'),
  5118: inHost('isMiniGame'),
  5119: inHost('isMiniGame'),
  5120: inHost('isMiniGame'),
  5142() {
    vi.spyOn(TimerUtils, 'distanceOpenServiceDay').mockReturnValue(3);
    driver.answer(CmdCode.FiveGodsDirectBuyInfo, { info: { curRefId: 2, buyRefIds: [1] } });
    return driver.askAgain(CmdCode.FiveGodsDirectBuyInfo);
  },
};

const ICONS: Readonly<Record<number, string>> = {
  1: 'MainCitySmallIconItem',
  2: 'btnLeftListArrow MainCityIconItem',
  4: 'rightArrow MainCityRightIconItem',
};

const gameFeatures = loadRows(functionOpenRef);
/** Long timeout for busy machines: on an idle one, the longest test takes half a minute. */
const TIMEOUT = 10 * MINUTE;

function pathTo(fnId: number): string {
  const { type, mainPosition } = gameFeatures.get(fnId)!;
  return type === 1 ? `${ICONS[mainPosition]}${fnId} ${ENTRY_POINTS.get(fnId)}` : ENTRY_POINTS.get(fnId)!;
}

interface Page extends MainCityPage<any> {
  readonly ui: any;
}

const city = (): { ui: MainCityViewUI; page: Page } => {
  const open = ViewMgr.it.getMediator('MainCityView')!;
  return { ui: open.ui, page: open.getCurMediator() as Page };
};

async function toStreet(): Promise<void> {
  await returnToCity(driver);
  // Switch to another tab, which collapses expanded icon lists.
  if (city().ui.imgVeil.visible) await driver.tap('btnMainCity');
  if (city().page.mediatorName !== 'MainHallView') await driver.tap('btnMainShop');
}

/** Scrolls the icon lists and the map until a control is in view. */
function scrollIntoView(step: string): void {
  const { ui, page } = city();
  for (const list of [ui.listLeft, ui.listRightFunc]) {
    const index = list.array.findIndex(({ row }) => step.endsWith(`IconItem${row.refId}`));
    if (index >= 0) list.scrollTo(index);
  }
  const house = page.ui[step];
  if (driver.views().length > 1 || !house || !/^(box|dyr)/.test(step)) return;
  const bar = ((page.ui.panel ?? page.ui.mainPanel) as Panel).hScrollBar;
  const middle = (house.x + house.width / 2) * page.ui.bg.scaleX;
  // Scroll the building to the left or right of the screen: other controls cover the middle.
  bar.value = middle - 170 > bar.max ? middle - 580 : middle - 170;
}

async function followPath(path: string): Promise<void> {
  const steps = path.split(' ');
  const end = steps.pop()!;
  for (const step of steps) {
    scrollIntoView(step);
    await driver.tap(step);
  }
  if (driver.allViews().includes(end)) return driver.until(() => driver.views().includes(end));
  scrollIntoView(end);
  await driver.place(end);
}

const neverOpen = gameFeatures.filter(({ openCondition }) => openCondition?.type === 'never').map(({ refId }) => refId);

it('has an entry point to test for each game feature that can unlock', () => {
  const known = [...ENTRY_POINTS.keys(), ...Object.keys(GREETINGS).map(Number), ...neverOpen];
  expect(known.sort((a, b) => a - b)).toEqual(gameFeatures.map(({ refId }) => refId).sort((a, b) => a - b));
});

it('shows no icon, hint or navigation entry for features that never unlock', () => {
  const hints = neverOpen.filter((fnId) => {
    const { type, showCondition } = gameFeatures.get(fnId)!;
    const isPartOfWay = loadRows(getAwayRef).some(({ jumpClass }) => jumpClass === fnId);
    return type > 0 || showCondition || isPartOfWay || loadRows(functionForeshowRef).get(fnId);
  });
  expect(hints).toEqual([]);
});

it('registers a handler for each navigation target and each chat message link', () => {
  const nowhere = loadRows(getAwayRef).filter(({ id, showJump }) => showJump === 1 && !GetWayMgr.it.leads(id));
  const links = loadRows(gameServerMsgRef).filter(({ msg }) => msg.includes("href='dataType'"));
  expect(nowhere.map(({ id, name }) => `${id} ${name}`)).toEqual([]);
  expect(links.filter(({ refId }) => !chatLinkHandlers.has(refId))).toEqual([]);
});

it('announces each game feature on the level that unlocks it', () => {
  const early = loadRows(playerLevelRef).flatMap(({ level, obtainMethod }) =>
    obtainMethod.filter((fnId) => (gameFeatures.get(fnId)!.openCondition?.target ?? level) !== level),
  );
  expect(early).toEqual([]);
});

it('reaches each game feature from the street', { timeout: TIMEOUT }, async () => {
  const closed: string[] = [];
  // Wait until a bot has sent a red packet: its dialog would otherwise open later and cover controls.
  await driver.advance(4000);
  for (const fnId of ENTRY_POINTS.keys()) {
    try {
      Object.assign(host, inPage);
      await toStreet();
      if (fnId in PREPARATIONS) {
        await PREPARATIONS[fnId]!();
        AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
        await toStreet();
      }
      await followPath(pathTo(fnId));
    } catch (error) {
      closed.push(`${fnId} ${gameFeatures.get(fnId)!.name}: ${pathTo(fnId)}. ${(error as Error).message}`);
    }
  }
  expect(closed).toEqual([]);
});

it('shows offline income and activity adverts within a week of daily logins', async () => {
  Object.assign(host, inPage);
  // Enable adverts, but no notices: calling `noticesOf` first keeps the option `notices` from publishing any.
  noticesOf(world, '');
  Object.assign(world.options, { notices: true });
  // Remove an activity whose popup would open before all others every day.
  calendar.lines = calendar.lines.filter(({ activity }) => activity !== 'rechargeEgg');
  const wanted = Object.values(GREETINGS);
  const met = new Set<string>();
  for (let day = 0; day < 7 && !wanted.every((view) => met.has(view)); day++) {
    GameMgr.it.forceExitGame();
    await driver.settle();
    world.clock.leap(DAY);
    await logInAgain(driver);
    for (let i = 0; i < 20; i++) {
      await driver.settle();
      const top = driver.views().at(-1)!;
      met.add(top);
      if (top !== 'MainCityView') ViewMgr.it.popByName(top);
    }
  }
  expect([...met]).toEqual(expect.arrayContaining(wanted));
});
