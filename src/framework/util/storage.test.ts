import { afterEach, expect, it, vi } from 'vitest';
import { gameHooks } from '../hooks';
import { storage } from './storage';
import { UserLocalStore } from './UserLocalStore';

const refuse = (): never => {
  throw new DOMException('no', 'SecurityError');
};

afterEach(() => vi.unstubAllGlobals());

it.each<[string, () => void]>([
  ['full', () => vi.stubGlobal('localStorage', { getItem: () => null, setItem: refuse })],
  ['forbidden', () => vi.stubGlobal('localStorage', { getItem: refuse, setItem: refuse })],
  ['missing', () => vi.stubGlobal('localStorage', undefined)],
])('keeps values until the page reloads when storage is %s', (name, stub) => {
  stub();
  const make = vi.fn(() => 'id');
  expect([storage.readOrMake(name, make), storage.readOrMake(name, make)]).toEqual(['id', 'id']);
  expect(make).toHaveBeenCalledOnce();
  expect(storage.read('nothing')).toBeNull();
});

it('saves settings separately for each player, except settings of the device', () => {
  // Saved by an older version, which didn't separate settings by player.
  const kept = new Map([
    ['mainlineWalkSpeed', '1'],
    ['petSelect', '1'],
  ]);
  vi.stubGlobal('localStorage', { getItem: (key: string) => kept.get(key) ?? null, setItem: kept.set.bind(kept) });
  const playing = vi.spyOn(gameHooks, 'playerId').mockReturnValue(1);
  const chosen = () => [
    UserLocalStore.getAgreeStatement(),
    UserLocalStore.getSkipWishAni(),
    UserLocalStore.getMainlineWalkSpeedIndex(),
    UserLocalStore.getPetSelect(),
  ];
  UserLocalStore.setAgreeStatement();
  UserLocalStore.setSkipWishAni();
  UserLocalStore.setMainlineWalkSpeedIndex(2);
  UserLocalStore.setPetSelect(false);
  playing.mockReturnValue(2);
  expect(chosen()).toEqual([true, false, 1, true]);
  playing.mockReturnValue(1);
  expect(chosen()).toEqual([true, true, 2, false]);
});

it.each(['{}', '"', '1'])('reads a damaged list of servers (%s) as empty', (saved) => {
  vi.stubGlobal('localStorage', { getItem: () => saved });
  expect(UserLocalStore.getLoginServerIdList('alin')).toEqual([]);
});
