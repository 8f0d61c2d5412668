import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { gameHooks } from '../hooks';
import { resetSingleton } from '../singleton';
import { ViewMgr } from '../view/ViewMgr';
import { GetWayMgr } from './GetWayMgr';

const row = { name: '', showJump: 1 };
const rows = [
  { ...row, id: 1, jumpClass: 0, wxGameHide: 1 },
  { ...row, id: 2, jumpClass: 9, wxGameHide: 0 },
  { ...row, id: 3, jumpClass: 8, wxGameHide: 0 },
  { ...row, id: 4, jumpClass: 0, wxGameHide: 0 },
  { ...row, id: 5, jumpClass: 8, wxGameHide: 0 },
  { ...row, id: 6, jumpClass: 8, wxGameHide: 0 },
];
const tips: unknown[] = [];
const hooks = { ...gameHooks };

beforeEach(() => {
  resetSingleton(GetWayMgr);
  tips.length = 0;
  Object.assign(gameHooks, {
    getAwayRow: (id: number) => rows.find((r) => r.id === id) ?? null,
    functionClosed: (fnId: number) => (fnId === 9 ? '5级开放' : ''),
    showTips: (tip: string) => tips.push(tip),
  });
});
afterEach(() => void Object.assign(gameHooks, hooks));

it('opens only navigation targets that are unlocked', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const push = vi.spyOn(ViewMgr.it, 'push').mockImplementation(() => {});
  const calls: unknown[] = [];
  GetWayMgr.it.add({ 1: 'BagView', 2: 'BagView', 3: (call) => calls.push(call), 5: 1, 6: 2 });
  const went = ['x', 99, '1', 2, 3, 4, 5, 6].map((id) => GetWayMgr.it.pushMediatorOfId(id, ['a'], undefined, 7));
  expect(went).toEqual([false, false, true, false, true, false, true, false]);
  expect(push.mock.calls).toEqual([
    ['BagView', ['a']],
    ['BagView', ['a']],
  ]);
  expect(calls).toEqual([{ args: ['a'], itemId: 7 }]);
  GetWayMgr.it.pushMediatorOfId(1, 'ItemInfoDialog');
  expect(push).toHaveBeenLastCalledWith('BagView', undefined);
  expect(tips).toEqual(['5级开放', '即将开放，敬请期待', '5级开放']);
  gameHooks.hideRecharge = () => true;
  expect(GetWayMgr.it.pushMediatorOfIdWithoutArgs(1)).toBe(false);
});
