import { expect, it, vi } from 'vitest';
import { showClaim } from './claim';

vi.mock('#data/redpoint/RPMgr', () => ({ RPMgr: { setIcon: vi.fn() } }));

it.each([
  [1101, true],
  ['1101', true],
  [-1, false],
  ['0', false],
  ['', false],
  [undefined, false],
])('unreached goal with the navigation target %j has a button: %s', (way, goes) => {
  const row = { listItem: {}, btnTake: { visible: false }, imgDone: {} };
  const claim = {
    state: 'open',
    now: 0,
    goal: 1,
    rewards: [],
    take: async () => {},
    ...(way !== undefined && { way }),
  };
  showClaim(row as never, claim as never);
  expect(row.btnTake.visible).toBe(goes);
});
