import { beforeAll, beforeEach, expect, it } from 'vitest';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { askChoice } from '../view/ask';

const done: string[] = [];
const act = (name: string) => () => void done.push(name);

beforeAll(setUpViews);
beforeEach(() => {
  ViewMgr.it.popAll();
  done.length = 0;
});

it('replaces an open question with a newer one', async () => {
  await driver.open('CommonAlertDialog', { content: 'Sell?', confirm: act('sell'), cancel: act('keep') });
  await driver.open('CommonAlertDialog', { content: 'Buy?', confirm: act('buy'), title: 'Shop' });
  expect(ViewMgr.it.getTop()!.view).toMatchObject({
    htmlContent: { html: { source: 'Buy?' } },
    lbTitle: { text: 'Shop' },
  });
  await driver.tap('btnConfirm');
  expect(done).toEqual(['buy']);
});

it('ignores the answer to a question after the player was sent back to the login', async () => {
  await driver.open('CommonAlertDialog', { content: 'Sell?', confirm: act('sell') });
  AppFacade.it.sendNotification(NotifyName.OPEN_LOGIN_VIEW);
  await driver.tap('btnConfirm');
  expect([driver.views(), done]).toEqual([[], []]);
});

it('enables the button of a timer alert only after the countdown', async () => {
  await driver.open('CommonTimerAlertDialog', {
    content: 'Leave?',
    confirm: act('left'),
    confirmTitle: 'Go',
    seconds: 3,
  });
  expect(await driver.text('btnConfirm')).toBe('3秒');
  expect(ViewMgr.it.getTop()!.view).toMatchObject({ btnCancel: { visible: false } });
  await driver.advance(2000);
  expect(await driver.text('btnConfirm')).toBe('1秒');
  await driver.advance(1000);
  expect(await driver.text('btnConfirm')).toBe('Go');
  await driver.tap('btnConfirm');
  expect(done).toEqual(['left']);
});

it.each([
  ['btnConfirm', 'confirm'],
  ['btnCancel', 'cancel'],
  ['btnClose', 'neither'],
])('resolves a question after a tap on %s: "%s"', async (button, answer) => {
  const asked = askChoice({ content: 'All of them?', confirmTitle: 'All', cancelTitle: 'Only this one' });
  await driver.settle();
  await driver.tap(button);
  await driver.settle();
  expect(await asked).toBe(answer);
});

it.each([
  ['a question', { confirm: act('buy') }, []],
  ['but not a notice', {}, ['CommonAlertDialog']],
  ['but not a question that must be answered', { confirm: act('leave'), isCloseOnSide: false }, ['CommonAlertDialog']],
  ['but not an alert with a single button', { confirm: act('pay'), isSingleBtn: true }, ['CommonAlertDialog']],
])('closes an alert when the view below it closes: %s', async (_, question, left) => {
  await driver.open('CommonHelpDialog', [0]);
  await driver.open('CommonAlertDialog', question);
  ViewMgr.it.popByName('CommonHelpDialog');
  expect(driver.views()).toEqual(left);
});

it('resolves a replaced question to "neither" instead of "confirm" or "cancel"', async () => {
  const answers: string[] = [];
  for (const content of ['All of them?', 'Only this one?']) {
    void askChoice({ content }).then((answer) => answers.push(answer));
    await driver.settle();
  }
  await driver.tap('btnConfirm');
  await driver.settle();
  expect(answers).toEqual(['neither', 'confirm']);
});
