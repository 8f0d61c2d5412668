import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdChangeLogType, CmdChangeLogVO } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { setStartLevel } from '#world/testing/past';
import { ChangeProxy } from './ChangeProxy';
import { contestFinders } from './contestFinders';
import { ChangeItem } from './view/item/ChangeItem';

const { player } = await startTestGame((world) => setStartLevel(world, 12));

const banner = () => (ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI).changeTip;
const drop = (activityId: string, nowRank: number) => ({ activityId, oldRank: 1, nowRank });
const next = (activityId: string) => ({ activityId, needScore: 50, targetRank: 3 });

function tell(...news: { reduces?: ReturnType<typeof drop>[]; nextRewards?: ReturnType<typeof next>[] }[]): void {
  for (const one of news) player.tell(CmdCode.ActivityRankScoreChangeBc, one);
}

it('shows waiting rank tips one at a time, beginning with lost ranks', async () => {
  const open = vi.fn();
  contestFinders.push((id) => (id === '9' ? undefined : { name: `争先${id}`, title: '收入', open }));
  const shown: string[] = [];
  const seen = (): string => (banner().visible ? banner().html.html.source : '');
  const isNext = async (): Promise<void> => {
    await driver.until(() => seen() !== '' && seen() !== shown.at(-1));
    shown.push(seen());
  };
  await driver.open('BagView');
  tell({ reduces: [drop('12', 2)], nextRewards: [next('12'), next('5')] }, { reduces: [drop('9', 4), drop('7', 8)] });
  tell({ reduces: [drop('12', 6)], nextRewards: [next('7')] });
  await driver.settle();
  expect(ChangeProxy.re.isShowTip).toBe(false);
  await driver.closeView('BagView');
  await isNext();
  banner().btnClose.event('click');
  await isNext();
  for (let i = 0; i < 11; i++) clock.step(1000);
  await isNext();
  expect(shown.map((text) => text.match(/争先\d+|\d+/g))).toEqual([
    ['争先7', '1', '8'],
    ['争先12', '1', '6'],
    ['争先5', '50', '3'],
  ]);
  banner().lblGo.event('click');
  expect([open.mock.calls.length, banner().visible, ChangeProxy.re.getRankInfo()]).toEqual([1, false, undefined]);
  contestFinders.pop();
});

it("shows a log entry's amount unchanged if the server has already formatted it", () => {
  const item = new ChangeItem();
  const shown = (amount: string): string => {
    const log = new CmdChangeLogVO({ refId: 1, fields: ['', amount] });
    item.dataSource = { log, type: CmdChangeLogType.PowerType, time: 0, isNew: false };
    return item.html.html.source;
  };
  expect(shown('1.2万')).toContain('1.2万');
  expect(shown('123456')).toContain('12.3万');
  item.destroy();
});
