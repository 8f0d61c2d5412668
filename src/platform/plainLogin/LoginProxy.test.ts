import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GameConfig } from '#framework/config/GameConfig';
import { Http } from '#framework/net/Http';
import { NetRefusal } from '#framework/net/NetRefusal';
import { LoginProxy } from './LoginProxy';

const kept = new Map<string, string>();

beforeEach(() => {
  kept.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  GameConfig.gameConfigInfo = null;
});

it('deletes saved passwords of older versions, but keeps the account names', () => {
  kept.set('account_records', '{"alin":"secret","bela":""}');
  const proxy = new LoginProxy(LoginProxy.NAME);
  proxy.onRegister();
  expect(kept.get('account_records')).toBe('{"alin":"","bela":""}');
  proxy.setRecords('alin');
  expect(Object.keys(proxy.records)).toEqual(['bela', 'alin']);
  expect(proxy.setAccount('{"code":-100,"desc":"no"}')).toBe('no');
});

it("starts with the saved configuration if the service can't be reached", async () => {
  kept.set('mf_game_config', '{"gameConfig":{"bridgeUrl":"b"}}');
  const post = vi.spyOn(Http, 'post').mockRejectedValue(new NetRefusal());
  await new LoginProxy(LoginProxy.NAME).reqGameConfig();
  expect([GameConfig.gameConfig().bridgeUrl, post.mock.calls.length]).toEqual(['b', 1]);
});
