import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { badgeControllers } from '#data/redpoint/badgeControllers';
import { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { CmdCode } from '#protocol/codes';
import { redpointFeature } from './index';

const calls: string[] = [];

class Broken extends RPBaseCtrl {
  override collect(): never {
    throw new Error('no data yet');
  }
}

class Shop extends RPBaseCtrl {
  readonly goods = this.checker(5, () => calls.push('checked'));

  override collect() {
    return {
      ...super.collect(),
      items: { 100001: () => calls.push('money') },
      itemTypes: { 3: () => calls.push('currency') },
      bag: (ids: readonly number[]) => calls.push(`bag ${ids}`),
      server: { 32: ({ show }: { show: boolean }) => this.toggle(show, 'shop') },
    };
  }
}

beforeEach(() => {
  badgeControllers.splice(0, 9, new Broken(), new Shop());
  for (const [command, ...names] of redpointFeature.commands!) {
    for (const name of names) AppFacade.it.registerCommand(name, command);
  }
  vi.spyOn(hooks, 'failed').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

const tell = (name: any, body?: unknown) => AppFacade.it.sendNotification(name, body);

it('notifies badge controllers from login to logout, even if one of them fails', () => {
  tell(NotifyName.GameRedPointInit);
  tell(NotifyName.ItemRefresh, { itemRefId: 100001, type: 3 });
  tell(CmdCode.ItemBc, [100001, 7]);
  expect(calls.splice(0)).toEqual(['money', 'currency', 'bag 100001,7']);
  for (let i = 0; i < 16; i++) clock.step(16);
  expect(calls.splice(0)).toEqual(['checked']);

  tell(CmdCode.FuncOpenBc, [5]);
  EventCenter.event(VZNotifyName.MediatorOpen, { fnId: 5 } as BaseMediator);
  tell(CmdCode.RedPointList, {
    infos: [
      { type: 32, show: true },
      { type: 99, show: true },
    ],
  });
  expect(RPMgr.isShow('shop')).toBe(true);

  tell(NotifyName.GameRedPointClear);
  tell(CmdCode.ItemBc, [1]);
  for (let i = 0; i < 20; i++) clock.step(16);
  expect([calls, RPMgr.isShow('shop'), vi.mocked(hooks.failed).mock.calls.length]).toEqual([[], false, 1]);
});
