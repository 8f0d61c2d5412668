import { afterEach, expect, it, vi } from 'vitest';
import { safeArea } from '#framework/view/safeArea';
import { readLaunchParams } from './startGame';

afterEach(() => {
  vi.unstubAllGlobals();
  readLaunchParams();
});

it.each([
  ['a web page', '', 0],
  ['a native shell that reports only the height of its notch', '?native=1&deviceTopHeight=60', 60],
  [
    'a native shell that reports all device data',
    '?native=1&deviceTopHeight=40&deviceParams={"platform":"ios","topHeight":"88"}',
    88,
  ],
])('sets the height of the safe area at the top for %s', (_, search, top) => {
  if (search) vi.stubGlobal('nativeRuntime', { onError() {}, getOS: () => 'ios', createBridge: () => ({}) });
  vi.stubGlobal('location', { search, href: `https://play.example/${search}` });
  readLaunchParams();
  expect(safeArea.top).toBe(top);
});
