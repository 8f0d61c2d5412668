import { beforeEach, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { elistType, eState } from '#framework/enums/investment';
import { gameHooks } from '#framework/hooks';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { HOUR, MINUTE } from '#world/Clock';
import { befriend } from '#world/kit/friends';
import { deduct, grant, MONEY, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setStartLevel } from '#world/testing/past';
import { InvestmentProxy } from './InvestmentProxy';
import { InvestmentUtils } from './InvestmentUtils';
import { RPInvestmentPath } from './RPInvestmentPath';
import { InvestmentStepManager } from './view/InvestmentStepManager';
import {
  createBotOffer,
  investorOf,
  markListed,
  offerVO,
  type Project,
  projectsInState,
  publishedOffers,
} from './world/projects';

const { notAccepted, capitalInjection, endOfProject, listing } = eState;
const [COUNT, CARD] = [100014, 100016];

const { player, world } = await startTestGame((one) => setStartLevel(one, 22));
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
grant(player, [
  { id: MONEY, count: 10_000_000_000 },
  { id: COUNT, count: 50 },
  { id: CARD, count: 5 },
]);

const top = (): string | undefined => driver.views().at(-1);
const said = (): string[] => tips.mock.calls.map(([tip]) => `${tip}`);
const states = (): number[] => investorOf(player).projects.map(({ state }) => state);

beforeEach(async () => {
  // Also close the dialog for a finished project, which may only open now.
  await returnToCity(driver);
  tips.mockClear();
});

it.each([
  ['listingInvestment', 0],
  ['listingTargetInvestment', 1],
])("describes a trade's unlock condition of type %s", (type, condition) => {
  const { name } = InvestmentUtils.investmentTask({ type: 'listing', target: 3, condition });
  expect(name).toContain('3');
  expect(InvestmentUtils.investmentTask({ type, target: 3, condition }).name).toBe(name);
});

it('completes an investment project from the first payment to the reward', async () => {
  await driver.open('InvestmentMainView');
  await driver.tap('view1/btn');
  await driver.sees('InvestmentStepMainMediator');
  const [project] = projectsInState(player, capitalInjection);
  // Wait after each payment: the view ignores taps while a comic panel is animated, and the last payment removes the
  // button.
  while (project!.paid < project!.payments) {
    await driver.tap('btnInvest');
    await driver.settle();
  }
  // After the animation of the last comic panel, the project is finished and this dialog opens.
  await driver.sees('CompleteDialog');
  expect([project!.state, driver.views()]).toEqual([
    endOfProject,
    ['MainCityView', 'InvestmentMainView', 'CompleteDialog'],
  ]);
  await driver.tap('btnUnion');
  await driver.sees('CombineDialog');
  await driver.tap('btnFullService');
  await driver.until(() => said().includes('邀请已经发出'));
  await driver.settle();
  await driver.tap('btnFullService');
  await driver.until(() => /^\d+秒后才能再发$/.test(said().at(-1)!));

  // Within five minutes, a bot chooses the project for a joint market listing, which closes the dialog.
  world.clock.leap(5 * MINUTE);
  await driver.sees('InvestmentMainView');
  const badge = RPInvestmentPath.rewardPath(project!.id);
  await driver.until(() => RPMgr.isShow(badge));
  await driver.tap('tab/1');
  await driver.tap('listInvestmentProject/0/btnReward');
  await driver.sees('SuccessDialog');
  expect([RPMgr.isShow(badge), states().includes(listing)]).toEqual([false, false]);
});

async function begin(): Promise<Project> {
  await driver.open('InvestmentMainView');
  await driver.tap('view1/btn');
  await driver.sees('InvestmentStepMainMediator');
  return projectsInState(player, capitalInjection)[0]!;
}

it('pauses automatic payments while the investment view is closed', async () => {
  const project = await begin();
  expect(project.payments).toBe(10);
  await driver.tap('boxAuto');
  await driver.until(() => project.paid > 1);
  // Simulate an unclaimed reward of a main task: its dialog must not open right after the payment view was closed.
  const done = new CmdTaskInfoVO({ type: CmdTaskType.mainType, taskRefId: 1, state: TaskState.Achieved, progress: 1 });
  const task = vi.spyOn(TaskProxy.re, 'getFirstMainTask').mockReturnValue(done);
  await driver.closeView('InvestmentStepMainMediator');
  await driver.settle();
  const { paid } = project;
  await driver.advance(10_000);
  await driver.settle();
  expect([project.paid, project.state, top()]).toEqual([paid, capitalInjection, 'MainCityView']);
  task.mockRestore();

  await driver.open('InvestmentStepMainMediator');
  await driver.tap('btnInvest');
  await driver.until(() => project.state === endOfProject);
  await driver.sees('CompleteDialog');
});

it('starts automatic payments only after a pending payment has finished', async () => {
  const project = await begin();
  void InvestmentStepManager.it.onStageClick();
  InvestmentStepManager.it.handlerAuto(true);
  await driver.until(() => project.state === endOfProject);
});

it('treats two quick taps as one payment for a project', async () => {
  const project = await begin();
  const { it: steps } = InvestmentStepManager;
  for (let tap = 0; tap < 2; tap++) await steps.onStageClick();
  expect(project.paid).toBe(1);
  steps.handlerAuto(true);
  await driver.until(() => project.state === endOfProject);
});

it('stops automatic payments when the player runs out of money', async () => {
  const project = await begin();
  await driver.tap('boxAuto');
  await driver.until(() => project.paid > 0);
  const money = ownedCount(player, MONEY);
  deduct(player, [{ id: MONEY, count: money }]);
  await driver.sees('ItemInfoDialog');
  const { paid } = project;
  await driver.closeView('ItemInfoDialog');
  await driver.advance(5000);
  expect([project.paid, top()]).toEqual([paid, 'InvestmentStepMainMediator']);
  grant(player, [{ id: MONEY, count: money }]);
  await driver.settle();
  await driver.tap('btnInvest');
  await driver.sees('CompleteDialog');
  expect(project.state).toBe(endOfProject);
});

it('invests automatically until no investment attempts are left', async () => {
  await driver.open('InvestmentMainView');
  await driver.tap('imgAuto');
  await driver.sees('InvestmentAutoSetting');
  deduct(player, [{ id: COUNT, count: ownedCount(player, COUNT) - 2 }]);
  await driver.tap('check2');
  await driver.tap('btnStart');
  await driver.sees('CommonBuySelectAdDialog');
  const { together } = investorOf(player);
  expect(ownedCount(player, COUNT)).toBe(0);
  await driver.closeView('CommonBuySelectAdDialog');
  await driver.settle();
  expect(await driver.text('btnAction')).toBe('继续');
  expect((await driver.text('InvestmentAutoSettle/list')).match(/第\d个/g)).toEqual(['第1个', '第2个']);
  expect(Object.values(together).reduce((a, b) => a + b, 0)).toBeGreaterThan(1);

  // Continue with nine attempts. After the first, take away the other eight: automatic investment has to stop.
  grant(player, [{ id: COUNT, count: 9 }]);
  await driver.tap('btnAction');
  await driver.until(() => ownedCount(player, COUNT) === 8);
  deduct(player, [{ id: COUNT, count: 8 }]);
  await driver.sees('CommonBuySelectAdDialog');
});

it('takes all payments for a second project after automatic investment in the first', async () => {
  investorOf(player).hasEnded = false;
  await driver.open('InvestmentMainView');
  await driver.tap('imgAuto');
  grant(player, [{ id: COUNT, count: 1 }]);
  await driver.tap('btnStart');
  await driver.sees('CommonBuySelectAdDialog');
  while (top() !== 'InvestmentMainView') await driver.closeView(top()!);
  grant(player, [{ id: COUNT, count: 1 }]);
  await driver.tap('view1/btn');
  await driver.sees('InvestmentStepMainMediator');
  await driver.tap('boxAuto');
  await driver.sees('CompleteDialog');
});

it('hides the invitation badge after the invitation is accepted or expires', async () => {
  const badge = RPInvestmentPath.applyPath();
  const invite = (): Promise<void> => {
    const invited = createBotOffer(botsOf(player)[0]!);
    investorOf(player).invitations.push(invited);
    player.tell(CmdCode.InvestmentInvitedBc, { invited: offerVO(player, invited) });
    return driver.until(() => RPMgr.isShow(badge));
  };
  await invite();
  await driver.open('ApplyDialog');
  await driver.tap('ApplyDialog/list/0/btnFirst');
  await driver.sees('SelectCombineDialog');
  await driver.tap('listTotal/0/btnFirst');
  await driver.sees('SuccessDialog');
  await driver.until(() => !RPMgr.isShow(badge));
  expect(said()).not.toContain('这个项目已经找到搭档了');

  await invite();
  world.clock.leap(HOUR);
  await syncServerTime();
  await driver.until(() => !RPMgr.isShow(badge));
});

it('lists a project together with a project that was shared in the chat', async () => {
  const [client, other] = await Client.enter(world, 'b');
  await client.send(CmdCode.InvestmentList, { state: [] });
  const [hers] = projectsInState(other, notAccepted);
  hers!.state = endOfProject;
  await driver.open('ChatDialogView', []);
  await client.send(CmdCode.InvestmentSendInvitation, { type: elistType.server, uniqueId: hers!.id });
  await driver.tap('listChat/btn');
  await driver.sees('SelectCombineDialog');
  // Wait for the offers: the dialog would close if they no longer contained the project.
  await driver.settle();
  // Simulate that another player has just taken this project.
  hers!.state = listing;
  await driver.tap('listTotal/0/btnFirst');
  await driver.sees('ChatDialogView');
  hers!.state = endOfProject;
  await InvestmentProxy.re.sendInvestmentInWorld();
  await driver.tap('listChat/btn');
  await driver.sees('SelectCombineDialog');
  const waiting = projectsInState(player, endOfProject).length;
  await driver.tap('listTotal/0/btnFirst');
  await driver.sees('SuccessDialog');
  expect([hers!.state, projectsInState(player, endOfProject).length]).toEqual([listing, waiting - 1]);
});

it("removes another player's project from the offers if it is already taken", async () => {
  await driver.open('InvestmentMainView');
  projectsInState(player, notAccepted)[0]!.state = endOfProject;
  await InvestmentProxy.re.sendInvestmentList();
  await driver.tap('tab/1');
  await driver.tap('listInvestmentProject/0/btnCombine');
  const best = (): number | undefined => InvestmentProxy.re.getWorldInfoVOs()[0]?.uniqueId;
  await driver.sees('CombineDialog');
  await driver.settle();
  const taken = best();
  for (const place of [investorOf(player).board, publishedOffers(player)])
    place.offers = place.offers.filter(({ id }) => id !== taken);
  await driver.tap('listItem/0/btnFirst');
  await driver.until(() => best() !== taken);
  expect([said().at(-1), top()]).toEqual(['这个项目已经找到搭档了', 'CombineDialog']);
});

it('claims the rewards of several listed projects one after another', async () => {
  const [partner] = botsOf(player);
  for (const project of projectsInState(player, notAccepted, endOfProject))
    markListed(player, project, createBotOffer(partner!));
  await InvestmentProxy.re.sendInvestmentList();
  await driver.open('InvestmentMainView');
  await driver.tap('tab/1');
  while (projectsInState(player, listing).length > 0) {
    await driver.tap('listInvestmentProject/0/btnReward');
    await driver.sees('SuccessDialog');
    await driver.closeView('SuccessDialog');
    await driver.settle();
  }
  expect(top()).toBe('InvestmentMainView');
});

it("closes the joint market listing dialog once the friend's project is listed", async () => {
  const [client, friend] = await Client.enter(world, 'c');
  befriend(player, friend);
  await client.send(CmdCode.InvestmentList, { state: [] });
  for (const one of [player, friend]) projectsInState(one, notAccepted)[0]!.state = endOfProject;
  const [mine, theirs] = [player, friend].map((one) => projectsInState(one, endOfProject).at(-1)!.id);
  await InvestmentProxy.re.sendInvestmentList();
  await InvestmentProxy.re.sendInvestmentSendInvitation(elistType.Friend, mine!, friend.id);
  await client.send(CmdCode.InvestmentSendInvitation, {
    type: elistType.Friend,
    uniqueId: theirs!,
    friendId: player.id,
  });
  ViewMgr.it.push('SelectCombineDialog', theirs!);
  await driver.sees('SelectCombineDialog');
  await driver.settle();
  const listing = { myUniqueId: theirs!, targetPlayerId: player.id, targetUniqueId: mine!, cooperation: true };
  await client.send(CmdCode.InvestmentListingTogether, listing);
  await driver.until(() => top() !== 'SelectCombineDialog');
  expect(said().at(-1)).toBe('这个项目已经找到搭档了');
});
