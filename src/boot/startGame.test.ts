import { afterEach, expect, it, vi } from 'vitest';
import { safeArea } from '#framework/view/safeArea';
import { readLaunchParams } from './startGame';

afterEach(() => {
  vi.unstubAllGlobals();
  readLaunchParams();
});

it.each([
  ['a plain page', '', 0],
  ['a shell that tells only its notch', '?native=1&deviceTopHeight=60', 60],
  ['a shell that tells all', '?native=1&deviceTopHeight=40&deviceParams={"platform":"ios","topHeight":"88"}', 88],
])('sets the safe area at the top for %s', (_, search, top) => {
  if (search) vi.stubGlobal('nativeRuntime', { onError() {}, getOS: () => 'ios', createBridge: () => ({}) });
  vi.stubGlobal('location', { search, href: `https://play.example/${search}` });
  readLaunchParams();
  expect(safeArea.top).toBe(top);
});
