import { expect, it, vi } from 'vitest';
import { InputMgr } from '#framework/util/InputMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TipsManager } from '#kit/tips/TipsManager';
import { UIHelper } from '#kit/UIHelper';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { IdentityDeclarationDialogUI } from '#ui/identity/IdentityDeclarationDialog';
import { IdentityProxy } from './IdentityProxy';

await startTestGame();

it('saves the signature that was checked, not text typed during the check', async () => {
  await driver.open('IdentityDeclarationDialog');
  const { inputCount } = ViewMgr.it.getTop()!.ui as IdentityDeclarationDialogUI;
  const send = vi.spyOn(IdentityProxy.re, 'sendrModifyDeclaration');
  vi.spyOn(InputMgr, 'msgSecCheck').mockImplementation(async (msg) => {
    inputCount.text = '没有人看过的话';
    return { result: true, msg };
  });
  inputCount.text = ' 今天也要好好开店 ';
  await driver.tap('btnUp');
  await driver.until(() => send.mock.calls.length > 0);
  expect(send.mock.calls).toEqual([[' 今天也要好好开店 ']]);
});

it('lists the game features unlocked by several levels gained at once', async () => {
  UIHelper.showMoneyTips('每分钟 ', 0, 468);
  await driver.open('IdentityPromoteDialog', [1, 4]);
  expect(TipsManager.instance.children.filter(({ name, visible }) => name === 'gain' && visible)).toEqual([]);
  await driver.settle();
  const places = (await driver.text('IdentityPromoteDialog/listMore')).split('\n');
  expect(places).toEqual(expect.arrayContaining(['任务', '故事', '伙伴', '头衔']));
});
