import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { UnicodeUtil } from '#framework/util/UnicodeUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { GmUtils } from './GmUtils';

let server: FakeServer;

beforeAll(setUpViews);
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy]);
});

it('finds items by id, regular expression or part of the name', () => {
  for (let times = 0; times < 2; times++) GmUtils.setTypeList();
  const all = GmUtils.getTypeList(-1)!;
  const names = (text: string): string[] => GmUtils.getNameList(text).map(({ name }) => name);
  expect(GmUtils.gmList.values.flat().length).toBe(all.length);
  expect([names('100002'), names('^钻石$'), names('('), names('').length]).toEqual([
    ['钻石'],
    ['钻石'],
    [],
    all.length,
  ]);
});

it('sends the selected game master command', async () => {
  await driver.open('GmView');
  const { ui } = ViewMgr.it.getMediator('GmView')!;
  await driver.tap('btnGm');
  ui.searchInput.text = 'addtime';
  expect([ui.tipsLabel.text, ui.inputGm.text]).toEqual(['addtime,60', '']);
  ui.inputGm.text = '5';
  await driver.tap('btnGm');
  await driver.tap('itemList/1');
  await driver.tap('btnGm');
  const { refId } = GmUtils.getTypeList(-1)![1]!;
  expect(server.askedFor(CmdCode.GmCommand)).toEqual([
    { command: 'additem', arg: ['100001', '1000'] },
    { command: 'addtime', arg: ['5'] },
    { command: 'addItem', arg: [`${refId}`, '1'] },
  ]);
});

it.each([
  ['', true],
  ['Việt Nam – “phố hoa”…', true],
  ['梅街', false],
  ['Größe', false],
])('checks a text for characters that aren\'t Vietnamese: "%s"', (text, isIt) =>
  expect(UnicodeUtil.isVnLang(text)).toBe(isIt),
);
