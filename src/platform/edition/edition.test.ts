import { afterEach, expect, it, vi } from 'vitest';
import { loader } from '#engine/load/Loader';
import { LangMgr } from './LangMgr';
import { redirect } from './languages';

afterEach(() => {
  vi.restoreAllMocks();
  loader.versions = {};
});

it('a text that is not translated stays', () => {
  const texts = { a: 'one', b: 'two', names: { x: 'left', y: 'right' } };
  redirect({ a: 'eins', b: '', names: { x: 'links' } } as never, texts);
  expect(texts).toEqual({ a: 'eins', b: 'two', names: { x: 'links', y: 'right' } });
});

it('a language brings resources of its own, and the others stay', async () => {
  loader.versions = { 'kr/resCfg.json': 'r.1.json', 'a.png': 'a.1.png', 'b.png': 'b.1.png', 'kr/a.png': 'k.2.png' };
  vi.spyOn(loader, 'load').mockImplementation((_path, _options, done) => (done as (data: unknown) => void)(['a.png']));
  await LangMgr.it.setLangResCfg('kr');
  expect([loader.url('a.png'), loader.url('b.png')]).toEqual(['k.2.png', 'b.1.png']);
});
