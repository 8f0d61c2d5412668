import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import type { NativeRuntime } from './NativeRuntime';
import { SdkForNative } from './SdkForNative';
import { SdkForTest } from './SdkForTest';
import { type ReplyCallback, SdkPlatform, sdkInfoSubmitType } from './SdkPlatform';
import { coveredHeights, SdkUtils } from './SdkUtils';

let calls: string[];
let answers: ReplyCallback[];
let runtime: NativeRuntime;

beforeEach(() => {
  calls = [];
  answers = [];
  runtime = {
    getOS: () => 'iOS',
    createBridge: () => ({
      call: (method, argument) => void calls.push(method + argument),
      callWithAnswer(answer, method, argument) {
        calls.push(method + argument);
        answers.push(answer);
      },
    }),
    setExternalLink() {},
    closeExternalLink() {},
    onError() {},
  };
});

afterEach(() => {
  vi.unstubAllGlobals();
  Object.assign(host, { isNative: false, isMiniGame: false });
  SdkPlatform.isNative = false;
  LaunchConfig.init('');
});

it.each([
  ['a browser page', '', false, SdkForTest, false],
  ['a browser page with the parameter "native"', '?native=1', false, SdkForTest, false],
  ['a native shell without the parameter "native"', '', true, SdkForTest, true],
  ['a native shell with the parameter "native"', '?native=0', true, SdkForNative, true],
])('selects the platform layer for %s', (_, address, hasRuntime, layer, isNative) => {
  if (hasRuntime) vi.stubGlobal('nativeRuntime', runtime);
  LaunchConfig.init(address);
  SdkUtils.init();
  expect(SdkPlatform.instance).toBeInstanceOf(layer);
  expect([host.isNative, SdkPlatform.isNative]).toEqual([isNative, layer === SdkForNative]);
});

describe('SdkForNative', () => {
  const layer = (): SdkForNative => {
    vi.stubGlobal('nativeRuntime', runtime);
    const native = new SdkForNative();
    native.initBridge();
    return native;
  };

  it('ignores repeated replies of the native shell', () => {
    const native = layer();
    const heard: unknown[] = [];
    native.init({}, (ok) => heard.push(ok));
    native.ratedApp(null, (reply) => heard.push(reply));
    for (const answer of [...answers, ...answers]) answer('late');
    expect([calls, heard]).toEqual([
      ['init:{}', 'ratedApp:null'],
      [true, 'late'],
    ]);
  });

  it('submits no player data before a role exists', () => {
    layer().submitPlayerData(sdkInfoSubmitType.LevelUp);
    expect(calls).toEqual([]);
  });
});

it.each([
  [{}, '0', '0'],
  [{ safeArea: { top: 20 }, memberButton: { bottom: 58 } }, '0', '68'],
  [{ safeArea: { top: 44 } }, '54', '0'],
  [{ safeArea: { top: 30 }, model: 'ANE-AL00' }, '50', '0'],
])('calculates the heights that notch and menu cover for the device data %j', (device, topHeight, ctrlBtnHeight) => {
  expect(coveredHeights(device)).toEqual({ topHeight, ctrlBtnHeight });
});
