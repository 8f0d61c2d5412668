import { afterEach, expect, it, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { stage } from '#engine/Stage';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BattleTalentInfo, CmdBattleResultInfo } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { setStartLevel } from '#world/testing/past';
import { FightProxy } from './FightProxy';
import { FightType, ResultType } from './FightType';
import { fighterPosition } from './lineUp';
import { putPlayerFirst } from './putPlayerFirst';
import { sampleBattleReport } from './samples';
import { FightWinView } from './view/FightWinView';
import { PlayerImageItem } from './view/item/PlayerImageItem';

/** Players can skip battles from level 6 on. */
await startTestGame((world) => setStartLevel(world, 6));

const { lose, win } = ResultType;
const battleEvents: unknown[] = [];
for (const name of [NotifyName.FIGHT_OVER, NotifyName.postFightOver])
  EventCenter.ED.on(name, battleEvents, (result: ResultType) => battleEvents.push(`${name} ${result}`));
const resultEvents = (result: ResultType): string[] => [`FIGHT_OVER ${result}`, `postFightOver ${result}`];

/** Advances the time in small steps until the condition is true, so that no short-lived view is missed. */
async function until(isSo: () => boolean, seconds = 60): Promise<void> {
  for (let i = 0; i < 20 * seconds && !isSo(); i++) await driver.advance(50);
  expect(isSo()).toBe(true);
}
/** Lets time pass until the promise has resolved, since views need time to close. */
async function waitForResult(fight: Promise<boolean>): Promise<boolean> {
  const answers: boolean[] = [];
  void fight.then((isWon) => answers.push(isWon));
  await until(() => answers.length > 0);
  return answers[0]!;
}
const isOpen = (view: string) => (): boolean => driver.views().at(-1) === view;

afterEach(() => {
  battleEvents.length = 0;
});

it('reports a victory only after the player has closed the result view', async () => {
  const answered = vi.fn();
  const fight = FightProxy.re.playReport({ type: FightType.default, report: sampleBattleReport() });
  void fight.then(answered);
  await until(isOpen('FightSkillView'));
  expect(FightProxy.re.isRequestFight).toBe(true);
  await until(() => driver.views().includes('FightView') && !driver.views().includes('FightSkillView'));
  // Both fighters were defeated in the same round, so both teams send their next fighter.
  await until(() => ViewMgr.it.getMediator('FightView')!.ui.playerBattleNumTxt.text === '2/3');
  const { enemyBattleNumTxt, enemyMoraleTxt } = ViewMgr.it.getMediator('FightView')!.ui;
  expect([enemyBattleNumTxt.text, enemyMoraleTxt.text]).toEqual(['2/2', '620/620']);
  await until(isOpen('FightWinView'));
  expect([answered.mock.calls, battleEvents]).toEqual([[], []]);
  await driver.settle();
  await driver.tap('btnOK');
  expect([await waitForResult(fight), battleEvents, driver.views()]).toEqual([
    true,
    resultEvents(win),
    ['MainCityView'],
  ]);
  expect(FightProxy.re.isRequestFight).toBe(false);
});

it('notifies listeners of a defeat when the defeat view opens and when it closes', async () => {
  const answer = FightProxy.re.playReport({ type: FightType.landBattle, report: sampleBattleReport(false) });
  await until(isOpen('FightView'));
  await driver.tap('skipBtn');
  await until(isOpen('FightLoseView'));
  expect(battleEvents).toEqual(resultEvents(lose));
  await driver.settle();
  // The defeat view links to ways to strengthen partners.
  await driver.tap('listChannel/0/btnGO');
  expect([await waitForResult(answer), battleEvents]).toEqual([false, [...resultEvents(lose), `FIGHT_OVER ${lose}`]]);
  expect(driver.views()).toEqual(['MainCityView', expect.stringContaining('Talent')]);
  ViewMgr.it.pop();
});

it.each([
  [FightType.mainline, [], resultEvents(win)],
  [FightType.bargainBoss, null, resultEvents(win)],
  [FightType.landBattle, null, []],
])('opens no result view after a victory without rewards (`FightType` %i)', async (type, reward, told) => {
  const answer = FightProxy.re.playReport({ type, report: sampleBattleReport(), reward });
  await until(isOpen('FightView'));
  await driver.tap('skipBtn');
  await until(isOpen('MainCityView'));
  expect([await waitForResult(answer), battleEvents]).toEqual([true, told]);
});

it('hides the text box of the victory view if there is no text', async () => {
  const answer = FightProxy.re.playReport({ type: FightType.stall, report: sampleBattleReport(), custom: [44] });
  await until(isOpen('FightView'));
  await driver.tap('skipBtn');
  await until(isOpen('FightWinView'));
  const { boxDesc } = ViewMgr.it.getMediator('FightWinView')!.ui;
  expect([boxDesc.skin, boxDesc.visible]).toEqual(['ui/kit/plate.png', false]);
  await driver.settle();
  await driver.tap('btnOK');
  expect(await waitForResult(answer)).toBe(true);
});

it('ends the battle if its result view fails to open', async () => {
  const failed = vi.spyOn(hooks, 'failed').mockReturnValue();
  const broken = vi.spyOn(FightWinView.prototype, 'onRegister');
  broken.mockImplementation(() => {
    throw new Error('expected by this test');
  });
  const fight = FightProxy.re.playReport({ type: FightType.default, report: sampleBattleReport() });
  await until(isOpen('FightView'));
  await driver.tap('skipBtn');
  expect([await waitForResult(fight), driver.views()]).toEqual([true, ['MainCityView']]);
  expect(failed).toHaveBeenCalledOnce();
  broken.mockRestore();
  failed.mockRestore();
});

it('ends the current battle when the next one starts', async () => {
  const first = FightProxy.re.playReport({ type: FightType.default, report: sampleBattleReport() });
  await until(isOpen('FightView'));
  const second = FightProxy.re.playReport({ type: FightType.landBattle, report: new CmdBattleResultInfo() });
  expect(await waitForResult(first)).toBe(true);
  await until(isOpen('FightLoseView'));
  await driver.settle();
  await driver.tap('btnOK');
  expect([await waitForResult(second), driver.views()]).toEqual([false, ['MainCityView']]);
});

it('counts a battle as lost if the report is missing or the player logs out', async () => {
  expect(await waitForResult(FightProxy.re.playReport({ type: FightType.default, report: null }))).toBe(false);
  const answer = FightProxy.re.playReport({ type: FightType.default, report: sampleBattleReport() });
  FightProxy.re.clear();
  expect(await waitForResult(answer)).toBe(false);
  ViewMgr.it.popByName('FightLoadingView');
});

it('no longer reports a pending battle after the server has refused the request', async () => {
  const refused = FightProxy.re.asking(() => Promise.reject(new Error('no')));
  expect(FightProxy.re.isRequestFight).toBe(true);
  await expect(refused).rejects.toThrow();
  await until(() => !FightProxy.re.isRequestFight);
});

it('shows star level 7 of a partner as two stars of the second colour', async () => {
  const fighter = stage.addChild(new PlayerImageItem());
  fighter.setData(new BattleTalentInfo({ talentRefId: 101, star: 7 }));
  await driver.settle();
  const skins = fighter.stars.listStar.cells.map(({ img }) => img.skin);
  expect(skins.map((skin) => /stars_\d+(_1)?/.exec(skin)?.[0])).toEqual([
    ...Array(2).fill('stars_02'),
    ...Array(3).fill('stars_02_1'),
  ]);
  fighter.destroy();
});

it("puts the player's team first in the report if another player attacked", () => {
  const report = sampleBattleReport();
  const [we, they] = [report.selfLineup!, report.enemyLineup!];
  const [blow, answer] = report.reportInfo[2]!.atkInfo;
  putPlayerFirst(report, 0);
  putPlayerFirst(report, 0);
  expect([report.selfLineup, report.enemyLineup]).toEqual([they, we]);
  expect(report.reportInfo[2]!.atkInfo).toEqual([answer, blow]);
  const sides = [report.selfLineup!, report.enemyLineup!].map(({ talent }) => talent.map(({ isEnemy }) => isEnemy));
  expect(sides).toEqual([
    [false, false],
    [true, true, true],
  ]);
});

it.each([
  ['own team', false, 1, { x: 457.5, y: 52.5, scale: 0.8 }],
  ['own team', false, -1, { x: 160.5, y: 52.5, scale: 0.8 }],
  ['enemy team', true, 1, { x: 160.5, y: 52.5, scale: 0.8 }],
  ['enemy team', true, 0, { x: 292.5, y: 20, scale: 1 }],
] as const)('positions a fighter: %s (is enemy: %s), %i places after the current fighter', (_, isEnemy, way, place) => {
  const { x, y, scale } = fighterPosition(2 + way, 2, { width: 750, height: 365, isEnemy });
  expect([x, y, scale]).toEqual([place.x, place.y, place.scale].map((value) => expect.closeTo(value)));
});
