import { expect, it, vi } from 'vitest';
import { Node } from '#engine/Node';
import { InputMgr } from '#framework/util/InputMgr';
import { askWords } from './tap';

it('sends words once however often she taps while they are checked, and not after she has left', async () => {
  let pass = (): void => {};
  const check = vi.spyOn(InputMgr, 'msgSecCheck');
  check.mockImplementation((text) => new Promise((done) => (pass = () => done({ result: true, msg: text.trim() }))));
  const sent: string[] = [];
  const button = new Node();
  const tap = (words: string) => askWords(button, [words], async (clean) => sent.push(clean));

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
