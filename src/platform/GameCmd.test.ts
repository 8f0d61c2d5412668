import { beforeEach, expect, it, vi } from 'vitest';
import { ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { Day } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, registerProxies } from '#framework/facade/BaseProxy';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { resetSingleton } from '#framework/singleton';
import { TimerManager } from '#framework/time/TimerManager';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { GameCmd } from './GameCmd';

beforeEach(() => {
  resetSingleton(AppFacade);
  for (const name of GameCmd.names) AppFacade.it.registerCommand(name, GameCmd);
});

it('starts a new day in all features even if one of them fails', async () => {
  const seen: string[] = [];
  const proxy = (name: string, fail?: () => void) =>
    class extends BaseProxy {
      static override readonly NAME: string = name;
      override dealOClock(): void {
        fail?.();
        seen.push(`${name} 0`);
      }
      override async deal5Clock(): Promise<void> {
        seen.push(`${name} 5`);
        throw new Error('refused');
      }
    };
  const failure = vi.spyOn(console, 'error').mockImplementation(() => {});
  registerProxies([
    proxy('a', () => {
      throw new Error('broken');
    }),
    proxy('b'),
  ]);
  for (const hour of [0, 5, 12]) AppFacade.it.sendNotification(CmdCode.HourRefreshBc, hour);
  await GameCmd.newDay;
  expect(seen).toEqual(['b 0', 'a 5', 'b 5']);
  expect(failure).toHaveBeenCalledTimes(3);
});

it('corrects a clock that is slightly slow when a new day starts', () => {
  const midnight = TimerUtils.getNowZeroPoint() + Day;
  TimerManager.instance.syncTime(midnight - 200);
  AppFacade.it.sendNotification(CmdCode.HourRefreshBc, 0);
  expect(TimerUtils.getNowZeroPoint()).toBe(midnight);
});

it.each([
  [1000, 'text', null],
  [7, 'text', Markup.ours('银两不足')],
  [8, 'text', 'text'],
  [8, undefined, '操作没有成功：8'],
  [9, '', '操作没有成功：9'],
  [9, 'text', 'text'],
])('chooses the error message for result code %d and server text "%s"', (code, text, tip) => {
  const tips: Record<number, string> = { 7: '银两不足', 8: '还差{0}' };
  vi.spyOn(ResultCodeRefMgr, 'it', 'get').mockReturnValue({
    getResultCodeRefById: (asked: number) => ({ code: asked, isDisplay: 0, tip: tips[asked] ?? '' }),
  } as unknown as typeof ResultCodeRefMgr.it);
  const show = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  AppFacade.it.sendNotification(VZNotifyName.NetError, code, text);
  expect(show.mock.calls).toEqual(tip === null ? [] : [[tip]]);
  show.mockRestore();
});
