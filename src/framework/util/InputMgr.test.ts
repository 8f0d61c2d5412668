import { afterEach, expect, it, vi } from 'vitest';
import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { Language } from '../Language';
import { Http } from '../net/Http';
import { maskBlockedWords } from './blockedWords';
import { InputMgr } from './InputMgr';

it.each([
  ['my BAD word', 'my *** word', false],
  ['a.b.c', 'a.b.c', true],
  ['x+y bad x+y', '*** *** ***', false],
  ['#12#bad', '#12#bad', true],
])('checks "%s" for blocked words', (text, msg, result) => {
  expect(maskBlockedWords(text, ['bad', '', 'x+y'])).toEqual({ result, msg });
});

afterEach(() => {
  host.isMiniGame = false;
  GameConfig.wordCheckUrl = '';
});

it.each([
  [async () => ({ code: 200, content: '0' }), undefined],
  [async () => ({ code: 200, content: 1 }), Language.p536],
  [async () => null, Language.p536],
  [() => Promise.reject(), Language.networkFailed],
])('accepts or rejects a text as the word-check service responds: %s', async (reply, fault) => {
  host.isMiniGame = true;
  GameConfig.wordCheckUrl = 'u';
  vi.spyOn(Http, 'post').mockImplementation(reply);
  expect(await InputMgr.msgSecCheck('a b')).toEqual({ result: !fault, msg: 'ab', fault });
});

it('detects emoji', () => {
  expect(['花😀', '花店', '🚗'].map(InputMgr.isHaveEmoji)).toEqual([true, false, true]);
});
