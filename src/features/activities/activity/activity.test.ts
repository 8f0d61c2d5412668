import { beforeEach, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { table } from '#data/ref/table';
import { clock } from '#engine/Clock';
import { DynamicActivityState as State } from '#framework/enums/activities';
import { registerProxies } from '#framework/facade/BaseProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { EventCenter } from '#framework/facade/EventCenter';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import { connectFakeServer } from '#tests/driver/connectFakeServer';
import { ActivityRecords } from './ActivityRecords';
import { activityStateAt } from './ActivityRules';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';
import { readActivityRows } from './readActivityRows';
import { dayGoalState } from './StepRules';
import { showActivityTime } from './view/bindActivity';

const { CyclicityActivity: FAIR, SevenHappy: CARNIVAL } = CmdEnumActivityType;
const times = { openTime: 10, startTime: 20, endTime: 30, awardStartTime: 40, awardEndTime: 50, closeTime: 60 };
const info = (
  activityId: string,
  more: MessageBody<CmdDynamicActivityInfo> = {},
): MessageBody<CmdDynamicActivityInfo> => ({
  ...times,
  activityId,
  activityType: FAIR,
  isOpen: true,
  extJsons: '{}',
  ...more,
});

const now = vi.spyOn(TimerUtils, 'serverTime', 'get');
const server = connectFakeServer();
registerProxies([DynamicActivityProxy]);
/** Notifications that were sent, each with its name and the activity's id, such as "ACTIVITY_REMOVE 1". */
const notifications: string[] = [];
for (const name of Object.values(DynamicActivityNames))
  EventCenter.ED.on(
    name,
    server,
    (body: any) => void notifications.push(body ? `${name} ${body.activityId ?? body}` : name),
  );

/** Sets the server time and runs the check of activity states, which happens every second. */
function advanceTo(time: number): void {
  now.mockReturnValue(time);
  clock.real.advance(1000);
}

async function receiveList(...activities: MessageBody<CmdDynamicActivityInfo>[]): Promise<void> {
  server.answer(CmdCode.GetDynamicActivityInfo, { dynamicActivityInfo: activities });
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
}
const receiveUpdate = (activity: MessageBody<CmdDynamicActivityInfo>): void =>
  server.tell(CmdCode.DynamicActivityAddOrUpdate, { dynamicActivityInfo: activity });
const ids = (): string[] => DynamicActivityProxy.re.getActivityVOs(FAIR).map(({ activityId }) => activityId);

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  now.mockReturnValue(25);
  DynamicActivityProxy.re.clear();
  notifications.length = 0;
});

it.each([
  [9, State.notOpen, 1],
  [10, State.notStart, 10],
  [20, State.ongoing, 10],
  [30, State.activityEnd, 10],
  [40, State.rewarding, 10],
  [59, State.rewardEnd, 1],
  [60, State.closed, 0],
])('returns the state of an activity at time %i: state %i for another %i ms', (time, state, leftTime) => {
  expect(activityStateAt(times, time)).toMatchObject({ state, leftTime });
});

it.each([
  [15, Language.t6, 'until 20'],
  [25, '', 'until 30'],
  [35, Language.p181, 'waits 40'],
  [45, Language.t7, 'until 50'],
  [55, Language.t8, 'waits 60'],
])('shows the state and countdown of an activity at time %i: "%s" (%s)', (time, what, when) => {
  now.mockReturnValue(time);
  const said: string[] = [];
  const line = {
    say: (words: string) => said.push(words),
    until: (end: number) => said.push(`until ${end}`),
    wait: (end: number) => said.push(`waits ${end}`),
  };
  showActivityTime(line as unknown as TimeLine, times as DynamicActivityVO);
  expect(said).toEqual([what, when]);
});

it('keeps the known activities when the server sends an empty list', async () => {
  await receiveList(info('1'), info('2'), info('3', { isOpen: false }));
  await receiveList();
  receiveUpdate(info('1', { title: 'new' }));
  expect([ids(), DynamicActivityProxy.re.getActivityVOById('1')?.title]).toEqual([['1', '2'], 'new']);
  expect(DynamicActivityProxy.re.getActivityVOById('3')).toBeNull();
  expect(notifications).toEqual(['ACTIVITY_ALL_REFRESH', 'ACTIVITY_ADD_UPDATE 1']);
});

it('sends ACTIVITY_REMOVE for an activity that is missing in the next list', async () => {
  await receiveList(info('1'), info('2'));
  notifications.length = 0;
  await receiveList(info('2'));
  expect(notifications).toEqual(['ACTIVITY_REMOVE 1', 'ACTIVITY_ALL_REFRESH']);
});

it("notifies only once about each change of an activity's state", async () => {
  now.mockReturnValue(19);
  receiveUpdate(info('1'));
  receiveUpdate(info('2', { activityType: CARNIVAL }));
  notifications.length = 0;
  for (const time of [20, 21, 35, 36, 45, 46, 55, 56, 60, 61]) advanceTo(time);
  expect(notifications).toEqual([
    ...['1', '2'].flatMap((id) => [`ACTIVITY_ADD_UPDATE ${id}`, `ACTIVITY_BEGIN ${id}`]),
    'ACTIVITY_KNOWN',
    `ACTIVITY_REWARDING ${FAIR},${CARNIVAL}`,
    'ACTIVITY_KNOWN',
    ...['1', '2'].map((id) => `ACTIVITY_REMOVE ${id}`),
  ]);
});

it('sends ACTIVITY_BEGIN even if the activity list reloads as the activity starts', async () => {
  now.mockReturnValue(19);
  receiveUpdate(info('1'));
  now.mockReturnValue(20);
  await receiveList(info('1'), info('2'));
  expect(notifications.filter((news) => news.startsWith('ACTIVITY_BEGIN'))).toEqual(['ACTIVITY_BEGIN 1']);
});

it("keeps the records of other activities when a record can't be created", async () => {
  const asked: string[] = [];
  const records = new ActivityRecords({
    type: FAIR,
    make: ({ activityId, title }) => {
      if (title === 'broken') throw new Error(title);
      return activityId;
    },
    ask: (id) => asked.push(id),
    badges: (id) => `fair.${id}`,
  });
  await receiveList(info('1'), info('2', { title: 'broken' }), info('3'), info('4', { activityType: CARNIVAL }));
  expect([records.all, records.ids]).toEqual([
    ['1', '3'],
    ['1', '3'],
  ]);
  // Run several frames, because only one request is sent per frame.
  for (let frame = 0; frame < 4; frame++) clock.step(16);
  expect(asked).toEqual(['1', '3']);
  for (const id of [...records.ids, '4']) RPMgr.show(`fair.${id}.gift`);
  for (const activityId of ['3', '4']) server.tell(CmdCode.DynamicActivityDelete, { activityId });
  const lit = ['1', '3', '4'].map((id) => RPMgr.isShow(`fair.${id}`));
  // Only activity 3 loses its badge: 1 is still running, and 4 is of a type that `records` ignores.
  expect([records.all, lit]).toEqual([['1'], [true, false, true]]);
  records.clear();
  expect([records.all, RPMgr.isShow('fair.1')]).toEqual([[], false]);
});

it('converts table cells to their declared types and skips invalid rows', async () => {
  const goods = table('goods', 'id', { id: 'int', name: 'text' });
  const rows = [{ id: '7' }, { id: 'seven' }, { id: 8, name: 'tea' }];
  const tables = (text: string) => info('1', { extJsons: text });
  await receiveList(tables(JSON.stringify({ 'goods.json': JSON.stringify(rows) })));
  const read = () => readActivityRows(DynamicActivityProxy.re.getActivityVOById('1')!, goods);
  expect(read()).toEqual([
    { id: 7, name: '' },
    { id: 8, name: 'tea' },
  ]);
  read()[0] = { id: 0, name: '' };
  expect(read()).toHaveLength(2);
  receiveUpdate(tables(JSON.stringify({ 'Goods.json': JSON.stringify(rows) })));
  expect(read()).toHaveLength(2);
  receiveUpdate(tables('{'));
  expect(read()).toEqual([]);
});

it.each([
  ['free gift of today', { day: 2, goal: 0 }, 0, 'ready'],
  ['free gift of yesterday', { day: 1, goal: 0 }, 0, 'ready'],
  ['free gift of tomorrow', { day: 3, goal: 0 }, 0, 'open'],
  ['goal of today, not reached yet', { day: 2, goal: 6 }, 5, 'open'],
  ['goal of yesterday, reached', { day: 1, goal: 6 }, 6, 'ready'],
  ['goal of yesterday, not reached', { day: 1, goal: 6 }, 5, 'missed'],
  ['goal of yesterday, already claimed', { day: 1, goal: 30 }, 30, 'done'],
])('returns the state of a goal that must be reached on a certain day: %s', (_, { day, goal }, now, state) => {
  expect(dayGoalState({ refId: `${day}_${goal}`, day, goal }, { today: 2, now, taken: ['1_30'] })).toBe(state);
});
