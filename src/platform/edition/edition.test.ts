import { afterEach, expect, it, vi } from 'vitest';
import { loader } from '#engine/load/Loader';
import { Image } from '#engine/ui/Image';
import { Label } from '#engine/ui/Label';
import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { LangMgr } from './LangMgr';
import { Localization } from './Localization';
import { applyTranslation } from './languages';

afterEach(() => {
  vi.restoreAllMocks();
  loader.versions = {};
  GameConfig.websiteType = 'internal';
  Localization.init();
});

it.each([
  ['plum', 'plum.png', '1'],
  ['plum.ios', 'plum.png', '1'],
  ['plum.ios.lane', '', '1'],
  ['lane', 'lane.png', ''],
  // In a browser, the page address contains no package name of an app.
  ['', 'plum.png', ''],
])('shows logo and licence of the package "%s"', (packageName, logo, licence) => {
  vi.spyOn(WindowMgr.ins(), 'regPackageName', 'get').mockReturnValue(packageName);
  GameConfig.websiteType = 'release_tovik';
  GameConfig.logoDict = { 'plum.ios': 'plum.png', 'lane.ios': 'lane.png' };
  GameConfig.isbnDict = { plum: { txtIsbn1: '1' } } as never;
  Localization.init();
  const image = new Image();
  Localization.showLogo(image);
  const box = new Image();
  const line = box.addChild(Object.assign(new Label(), { name: 'txtIsbn1' }));
  Localization.showISBN(box);
  expect([image.skin, box.visible, line.text]).toEqual([logo, licence !== '', licence]);
});

it('keeps the original text where a translation is missing', () => {
  const texts = { a: 'one', b: 'two', names: { x: 'left', y: 'right' } };
  applyTranslation({ a: 'eins', b: '', names: { x: 'links' } } as never, texts);
  expect(texts).toEqual({ a: 'eins', b: 'two', names: { x: 'links', y: 'right' } });
});

it('replaces only the resources that the language provides', async () => {
  loader.versions = { 'kr/resCfg.json': 'r.1.json', 'a.png': 'a.1.png', 'b.png': 'b.1.png', 'kr/a.png': '1a2b3c' };
  vi.spyOn(loader, 'load').mockImplementation((_path, _options, done) => (done as (data: unknown) => void)(['a.png']));
  await LangMgr.it.setLangResCfg('kr');
  expect([loader.url('a.png'), loader.url('b.png')]).toEqual(['kr/a.1a2b3c.png', 'b.1.png']);
});
