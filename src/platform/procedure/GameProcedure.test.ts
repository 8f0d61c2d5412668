import { afterEach, expect, it, vi } from 'vitest';
import { Hour, Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { GameLog, SysLog } from '#framework/log/loggers';
import { SdkPlatform } from '../sdk/SdkPlatform';
import { GameProcedure } from './GameProcedure';

const { instance } = SdkPlatform;
afterEach(() => {
  vi.restoreAllMocks();
  SdkPlatform.instance = instance;
  globalThis.onNativeSendLogoutCallback = undefined;
});

it("ignores only repeated logouts, not a later one after the device's clock was set back", () => {
  vi.spyOn(GameLog, 'warn').mockImplementation(() => {});
  vi.spyOn(SysLog, 'info').mockImplementation(() => {});
  vi.spyOn(GameProcedure, 'loginGame').mockImplementation(() => {});
  SdkPlatform.instance = { init: (_: object, done: () => void) => done() } as Partial<SdkPlatform> as SdkPlatform;
  const leave = vi.spyOn(AppFacade.it, 'sendNotification').mockImplementation(() => {});
  GameProcedure.sdkInit();
  const logoutsAt = (time: number): number => {
    vi.spyOn(Date, 'now').mockReturnValue(time);
    leave.mockClear();
    globalThis.onNativeSendLogoutCallback!(0);
    return leave.mock.calls.length;
  };
  expect([10 * Hour, 10 * Hour + Second, 9 * Hour].map(logoutsAt)).toEqual([1, 0, 1]);
});
