import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdTaskInfoVO, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { recordAction } from '#world/kit/recordAction';
import { setStartLevel } from '#world/testing/past';
import { type InteractTarget, InteractTargetMgr } from './InteractTargetMgr';
import type { InteractTargetView } from './view/InteractTargetView';

const { player } = await startTestGame((world) => setStartLevel(world, 30));
const { it: mgr } = InteractTargetMgr;
const calls = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.interactTarget));

async function finish({ counts, count }: InteractTarget, place: number): Promise<void> {
  recordAction(player, counts, count);
  await driver.until(calls);
  await waitForText(`InteractTargetView/list/${place}/btnTake`, '领取');
  await driver.tap(`InteractTargetView/list/${place}/btnTake`);
  await closeRewardDialog();
}

it('ignores started goals that operators have removed', () => {
  const tasks = [1, mgr.refArr.at(-1)!.id].map(
    (taskRefId) => new CmdTaskInfoVO({ taskRefId, state: TaskState.Accepted }),
  );
  const mock = vi.spyOn(TaskProxy.re, 'getTaskInfoList').mockReturnValue(tasks);
  expect(mgr.current.map(({ group }) => group)).toEqual([2, 2, 2, 2, 2]);
  mock.mockRestore();
});

it('scrolls to a claimable goal when the view opens', async () => {
  const goals = mgr.refArr;
  const last = goals.length - 1;
  const reached = new CmdTaskInfoVO({ state: TaskState.Achieved });
  const mocks = [
    vi.spyOn(mgr, 'current', 'get').mockReturnValue(goals),
    vi.spyOn(mgr, 'infoOf').mockImplementation((goal) => (goal === goals[last] ? reached : undefined)),
  ];
  await driver.open('InteractTargetView');
  await waitForText(`InteractTargetView/list/${last}/btnTake`, '领取');
  const { ui } = ViewMgr.it.getMediator('InteractTargetView') as InteractTargetView;
  expect(ui.list.getCell(last)).not.toBeNull();
  await driver.closeView('InteractTargetView');
  for (const mock of mocks) mock.mockRestore();
});

it('shows the goals of the next stage, and closes the view after the last goal', async () => {
  const stages = [1, 2].map((stage) => mgr.refArr.filter(({ group }) => group === stage));
  await driver.open('InteractTargetView');
  for (const [index, stage] of stages.entries()) {
    await waitForText('InteractTargetView/lbStage', `第${index + 1}程 0/5`);
    for (const [place, goal] of stage.entries()) await finish(goal, place);
  }
  await driver.until(() => !driver.views().includes('InteractTargetView'));
  expect([mgr.isShowIcon, calls()]).toEqual([false, false]);
});
