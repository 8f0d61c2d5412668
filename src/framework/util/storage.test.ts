import { afterEach, expect, it, vi } from 'vitest';
import { storage } from './storage';

const refuse = (): never => {
  throw new DOMException('no', 'SecurityError');
};

afterEach(() => vi.unstubAllGlobals());

it.each<[string, () => void]>([
  ['full', () => vi.stubGlobal('localStorage', { getItem: () => null, setItem: refuse })],
  ['forbidden', () => vi.stubGlobal('localStorage', { getItem: refuse, setItem: refuse })],
])('remembers for as long as the page lives when storage is %s', (name, stub) => {
  stub();
  const make = vi.fn(() => 'id');
  expect([storage.readOrMake(name, make), storage.readOrMake(name, make)]).toEqual(['id', 'id']);
  expect(make).toHaveBeenCalledOnce();
  expect(storage.read('nothing')).toBeNull();
});
