import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { registerProxies } from '#framework/facade/BaseProxy';
import { TimerManager } from '#framework/time/TimerManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdEmailVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { EmailProxy } from './EmailProxy';

const NOW = Date.UTC(2026, 5, 1, 4);
const [UNREAD, READ, RECEIVED] = [0, 1, 2];
const TEA = '1_200305_1';

let server: FakeServer;
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const letter = (emailId: number, state: number, more: MessageBody<CmdEmailVO> = {}): MessageBody<CmdEmailVO> => ({
  emailId,
  state,
  sendTime: emailId,
  expireTime: NOW + 100 * Second,
  title: `${emailId}`,
  ...more,
});
const titles = async (): Promise<string[]> => {
  await driver.settle();
  return (ViewMgr.it.getMediator('EmailView')!.view as any).listEmail.array.map(({ vo }: any) => vo.title);
};

beforeAll(setUpViews);
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy, EmailProxy]);
  TimerManager.instance.syncTime(NOW);
  tips.mockClear();
});

it('lists unread mails first, then mails with unclaimed attachments', async () => {
  server.tell(CmdCode.EmailAddBc, { email: letter(9, READ) });
  const email = [
    letter(1, UNREAD),
    letter(2, READ, { attachment: TEA }),
    letter(3, RECEIVED, { attachment: TEA }),
    letter(4, READ, { attachment: '  ' }),
    letter(5, UNREAD, { attachment: TEA }),
  ];
  server.answer(CmdCode.EmailList, { email });
  await driver.open('EmailView');
  expect(await titles()).toEqual(['5', '1', '2', '9', '4', '3']);
  expect([await driver.text('txtCount'), await driver.text('txtCountAll')]).toEqual(['2', '/6']);
});

it('shows a tip instead of sending a request if no mail can be claimed', async () => {
  server.answer(CmdCode.EmailList, { email: [letter(1, UNREAD)] });
  await driver.open('EmailView');
  await driver.settle();
  server.answer(CmdCode.EmailReceive, { receiveIds: [1] });
  await driver.tap('btnGetAll');
  await driver.tap('btnGetAll');
  expect(server.asked.map(([code]) => code)).toEqual([CmdCode.EmailList, CmdCode.EmailReceive]);
  expect(tips).toHaveBeenCalledOnce();
});

it('closes an open in-game mail when the mail expires', async () => {
  server.answer(CmdCode.EmailList, { email: [letter(1, READ, { expireTime: NOW + 20 * Second })] });
  await EmailProxy.re.cmdEmailListReqMsg();
  await driver.open('EmailDetailView', EmailProxy.re.getEmail(1));
  clock.step(19 * Second);
  expect(driver.views()).toEqual(['EmailDetailView']);
  clock.step(Second);
  expect([driver.views(), tips.mock.calls]).toEqual([[], [['已过期']]]);
});
