import { afterAll, beforeAll, expect, it } from 'vitest';
import type { ItemVO } from '#data/item/ItemVO';
import type { IndustryMain } from '#features/business/industry/view/IndustryMain';
import { IndustrySettle } from '#features/business/industry/view/IndustrySettle';
import type { BagView } from '#features/goods/bag/view/BagView';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import type { TalentBattleInfoDialog } from '#features/partners/talent/view/TalentBattleInfoDialog';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import type { DressShopItemInfo } from '#features/wardrobe/dress/DressShopItemInfo';
import type { DressMainView } from '#features/wardrobe/dress/view/DressMainView';
import type { DressShopView2 } from '#features/wardrobe/dress/view/DressShopView2';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TaskState } from '#protocol/net';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { enter } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';
import { storySteps } from './driver/story';

let world: World;
beforeAll(async () => {
  world = await startTestWorld();
  await startClient(world);
});
afterAll(() => world.close());

/** The test ends when it reaches the main task with this `sort` value. */
const END_SORT = 1200;
const MAX_TAPS = 300;
/** Hairstyle that a new player can afford. The better ones in the clothes shop are still too expensive. */
const NEW_HAIR = 501101;

interface Goal {
  readonly type: string;
  readonly condition: number;
}

const cellOf = (itemId: number): number => {
  const { listItem } = (ViewMgr.it.getMediator('BagView') as BagView).ui;
  return (listItem.array as ItemVO[]).findIndex(({ itemRefId }) => itemRefId === itemId);
};

/** Next control to tap on a partner's page, by the type of the task. */
const PARTNER_CONTROLS: Readonly<Record<string, () => string>> = {
  talentLevel: () => 'btnLevelUp',
  lineUp: () => 'btnOnBattle',
  talentStar: () => 'btnFurtherEducation',
  talentSkill() {
    const { listSkill } = (ViewMgr.it.getMediator('TalentBattleInfoDialog') as TalentBattleInfoDialog).ui;
    return listSkill.visible ? 'listSkill/0/btnLvUp' : 'listSelect/1';
  },
};

function nextClothesShopControl(): string {
  const { list } = (ViewMgr.it.getMediator('DressShopView2') as DressShopView2).ui.shelf;
  const index = list.array.findIndex((goods) => (goods as DressShopItemInfo).refId === NEW_HAIR);
  return list.selectedIndex === index ? 'btnBuy' : `shelf/list/${index}`;
}

/** Next control to tap in the dressing room: puts the first new hairstyle on, then saves. */
function nextDressingControl(): string {
  const { viewClothes } = (ViewMgr.it.getMediator('DressMainView') as DressMainView).ui;
  if (DressProxy.re.isDressClothes(NEW_HAIR)) return 'btnSave';
  return viewClothes.isOpen ? 'listClothes/1' : 'listType/0';
}

/** Next control to tap in a shop: opens the panel for partners, then assigns the best ones. */
function nextShopControl(): string {
  const { ui } = ViewMgr.it.getMediator('IndustryMain') as IndustryMain;
  return ui.children.some((child) => child instanceof IndustrySettle) ? 'btnAuto' : 'btnSettle';
}

/** Control to tap next to make progress in the current main task, by the name of the top view. */
const GOAL_CONTROLS: Readonly<Record<string, (goal: Goal) => string>> = {
  BuildingBuildlDialog: () => 'btnBuild',
  BuildingExtensionDialog: () => 'btnExtension',
  IndustryMain: ({ type }) => (type === 'seat' ? nextShopControl() : type === 'hire' ? 'btnExtension' : 'btnExtend'),
  TalentInfoView: () => (TalentProxy.re.isEnableToFight() ? 'listBattle/0' : 'listFree/0'),
  TalentBattleInfoDialog: ({ type }) => PARTNER_CONTROLS[type]!(),
  TalentFurtherDialog: () => 'btnFurther',
  BagView: ({ condition }) => `listItem/${cellOf(condition)}`,
  ItemInfoDialog: () => 'btnUse',
  TaskView: () => 'list/0/btnTake',
  IdentityPreView: () => 'boxDailyReward',
  ShopExchangeView: () => 'listRefresh/0/btnExchange',
  ShopConfirmBuySingleView: () => 'btnOK',
  DressShopView2: nextClothesShopControl,
  CommonAlertDialog: () => 'btnConfirm',
  DressMainView: nextDressingControl,
};
const EXIT_CONTROLS: Readonly<Record<string, string>> = {
  IndustryMain: 'btnClose',
  ItemInfoDialog: 'btnClose',
  BagView: 'btnBack',
  TaskView: 'btnBack',
  IdentityPreView: 'btnBack',
  TalentInfoView: 'btnBack',
  TalentBattleInfoDialog: 'btnBack',
  TalentFurtherDialog: 'btnBack',
  ShopExchangeView: 'btnClose',
  DressShopView2: 'btnBack',
  DressMainView: 'btnClose',
  MainlineChapterView: 'btnClose',
};
const FIXED_CONTROLS: Readonly<Record<string, string>> = { MainCityView: 'viewTask', MainTaskDialogView: 'btnGO' };

it('leads a new player to the right view for each of the first main tasks', async () => {
  await enter(driver);
  for (let taps = 0; TaskProxy.re.getMainTask()!.row.sort < END_SORT; taps++) {
    await driver.settle();
    const { info, row } = TaskProxy.re.getMainTask()!;
    const view = driver.views().at(-1)!;
    expect(taps, `${row.desc}, in ${view}`).toBeLessThan(MAX_TAPS);
    const isReady = info.state === TaskState.Achieved;
    if (!isReady && row.finishCondition.type === 'stage' && view in storySteps) {
      await storySteps[view]!();
      continue;
    }
    const control =
      FIXED_CONTROLS[view] ?? (isReady ? EXIT_CONTROLS[view] : GOAL_CONTROLS[view]?.(row.finishCondition as Goal));
    if (control) await driver.tap(control);
    // Views without a listed control only celebrate a success: close them.
    else await driver.closeView(view);
    world.clock.advance(3000);
  }
});
