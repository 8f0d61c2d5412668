import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { InputMgr } from '#framework/util/InputMgr';
import { submitText, submitThenPause } from './tap';

it('sends no text if the button is destroyed during the check for forbidden words', async () => {
  let pass = (): void => {};
  const check = vi.spyOn(InputMgr, 'msgSecCheck');
  check.mockImplementation((text) => new Promise((done) => (pass = () => done({ result: true, msg: text.trim() }))));
  const sent: string[] = [];
  const button = new Node();
  const tap = (words: string) => submitText(button, [words], async (clean) => sent.push(clean));

  const first = tap(' 春风会 ');
  await tap('秋雨会');
  pass();
  await first;
  expect(sent).toEqual(['春风会']);

  const late = tap('冬雪会');
  button.destroy();
  pass();
  await late;
  expect(sent).toEqual(['春风会']);
  check.mockRestore();
});

it('shows a tip instead of sending a text with forbidden words', async () => {
  const check = vi.spyOn(InputMgr, 'msgSecCheck').mockResolvedValue({ result: false, msg: '' });
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  const [send, unfit] = [vi.fn(), vi.fn()];
  await submitText(new Node(), ['坏话'], send, unfit);
  expect([send, unfit, tips].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 1]);
  for (const one of [check, tips]) one.mockRestore();
});

it('ignores the second tap of a double tap on a button that changes offers', async () => {
  const button = new Node();
  const send = vi.fn(async () => true);
  const first = submitThenPause(button, send);
  await send.mock.results[0]!.value;
  clock.step(200);
  expect([await submitThenPause(button, send), send.mock.calls.length]).toEqual([undefined, 1]);
  clock.step(500);
  await first;
  void submitThenPause(button, send);
  expect(send).toHaveBeenCalledTimes(2);
});
