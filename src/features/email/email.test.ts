import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { registerProxies } from '#framework/facade/BaseProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { TimerManager } from '#framework/time/TimerManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { CmdEmailVO } from '#protocol/net';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';
import { EmailProxy } from './EmailProxy';

const NOW = Date.UTC(2026, 5, 1, 4);
const [UNREAD, READ, RECEIVED] = [0, 1, 2];
const TEA = '1_200305_1';

const broadcast = new Map<number, (message: object) => void>();
const send = vi.fn<(code: number, body?: object) => Promise<object>>();
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const letter = (emailId: number, state: number, more: Body<CmdEmailVO> = {}): CmdEmailVO =>
  new CmdEmailVO({ emailId, state, sendTime: emailId, expireTime: NOW + 100 * Second, title: `${emailId}`, ...more });
const titles = async (): Promise<string[]> => {
  await driver.settle();
  return (ViewMgr.it.getMediator('EmailView')!.view as any).listEmail.array.map(({ vo }: any) => vo.title);
};

beforeAll(async () => {
  vi.spyOn(SocketMgr.it, 'on').mockImplementation(
    (code, target, handler) => void broadcast.set(code, handler.bind(target)),
  );
  vi.spyOn(SocketMgr.it, 'send').mockImplementation(((code: number, body: object) => send(code, body)) as never);
  await openStage();
  registerProxies([ItemProxy, EmailProxy]);
});
beforeEach(() => {
  ViewMgr.it.popAll();
  EmailProxy.re.clear();
  TimerManager.instance.syncTime(NOW);
  send.mockReset();
  tips.mockClear();
});

it('lists what is unread first, then what can be claimed, and keeps what an answer lacks', async () => {
  broadcast.get(CmdCode.EmailAddBc)!({ email: letter(9, READ) });
  const email = [
    letter(1, UNREAD),
    letter(2, READ, { attachment: TEA }),
    letter(3, RECEIVED, { attachment: TEA }),
    letter(4, READ, { attachment: '  ' }),
    letter(5, UNREAD, { attachment: TEA }),
  ];
  send.mockResolvedValue({ email });
  await driver.open('EmailView');
  expect(await titles()).toEqual(['5', '1', '2', '9', '4', '3']);
  expect([await driver.text('txtCount'), await driver.text('txtCountAll')]).toEqual(['2', '/6']);
});

it('claims all to mark letters as read, and then has nothing to ask for', async () => {
  send.mockResolvedValueOnce({ email: [letter(1, UNREAD)] });
  await driver.open('EmailView');
  await driver.settle();
  send.mockResolvedValueOnce({ receiveIds: [1], reward: [] });
  await driver.tap('btnGetAll');
  await driver.tap('btnGetAll');
  expect(send.mock.calls).toEqual([
    [CmdCode.EmailList, undefined],
    [CmdCode.EmailReceive, { emailId: undefined }],
  ]);
  expect(tips).toHaveBeenCalledOnce();
});

it('closes a letter that expires while it is read', async () => {
  send.mockResolvedValue({ email: [letter(1, READ, { expireTime: NOW + 20 * Second })] });
  await EmailProxy.re.cmdEmailListReqMsg();
  await driver.open('EmailDetailView', EmailProxy.re.getEmail(1));
  clock.step(19 * Second);
  expect(driver.views()).toEqual(['EmailDetailView']);
  clock.step(Second);
  expect([driver.views(), tips.mock.calls]).toEqual([[], [['已过期']]]);
});
