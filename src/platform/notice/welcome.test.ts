import { beforeEach, expect, it, vi } from 'vitest';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { hooks } from '#engine/hooks';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Http } from '#framework/net/Http';
import { SocketMgr } from '#framework/net/SocketMgr';
import { resetAllSingletons } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { runIdleCallbacks } from '#framework/view/whenIdle';
import { CmdPlayerVO } from '#protocol/net';
import { GameMgr } from '../procedure/GameMgr';
import { NoticeProxy } from './NoticeProxy';
import { OffLineUtils } from './OffLineUtils';

const GAME = 3;
const opened = vi.fn();
const closed = vi.fn();

beforeEach(() => {
  resetAllSingletons();
  vi.restoreAllMocks();
  opened.mockClear();
  closed.mockClear();
  Global.isAudit = false;
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: 1, activityNoticeSwitch: true }));
  vi.spyOn(ViewMgr.it, 'getNameList').mockReturnValue('MainCityView');
  vi.spyOn(ViewMgr.it, 'push').mockImplementation(opened);
  registerProxies([CommonProxy, NoticeProxy]);
  const { OFFLINE_VIEW_CLOSE, WEI_BO_VIEW_CLOSE, WEI_XIN_CLOSE } = NotifyName;
  AppFacade.it.listen(closed, {
    [OFFLINE_VIEW_CLOSE]: () => closed('offLine'),
    [WEI_BO_VIEW_CLOSE]: () => closed('weiBo'),
    [WEI_XIN_CLOSE]: () => closed('weiXin'),
  });
});

const later = (): Promise<void> => new Promise((done) => setTimeout(done, 5));
const comeIn = async (): Promise<void> => {
  EventCenter.event(NotifyName.NOTICE, { eventName: NotifyName.NOTICE_SEND_ACTIVITY });
  await later();
};

function notice(id: number, start: number, content = JSON.stringify({ list: [{ title: `${id}`, content: '' }] })) {
  const now = Math.floor(TimerUtils.serverTime / 1000);
  return { id, type: GAME, startTime: `${now + start}`, endTime: `${now + 900}`, content };
}

it.each([
  ['an error', () => Promise.reject(new Error('offline'))],
  ['an empty response', async () => undefined],
  ['only a future notice', async () => ({ noticeList: [notice(1, 60)] })],
  ['only an unreadable notice', async () => ({ noticeList: [notice(1, -60, 'no pages')] })],
])('opens each login popup once if the notice service returns %s', async (_, answer) => {
  vi.spyOn(Http, 'post').mockImplementation(answer as typeof Http.post);
  const failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
  const spokesman = vi.fn();
  OffLineUtils.add({
    offLine: () => {
      throw new Error('broken');
    },
    spokesman,
  });
  await comeIn();
  await comeIn();
  expect(closed.mock.calls.flat()).toEqual(['offLine', 'weiBo', 'weiXin']);
  expect([failed.mock.calls.length, spokesman.mock.calls.length, opened.mock.calls.length]).toEqual([1, 1, 0]);
});

it('opens no login popups above another view, or during an app review', async () => {
  vi.spyOn(Http, 'post').mockResolvedValue(undefined);
  const offLine = vi.fn();
  OffLineUtils.add({ offLine });
  vi.mocked(ViewMgr.it.getNameList).mockReturnValue('MainCityView,BagView');
  await comeIn();
  expect(offLine).not.toHaveBeenCalled();
  Global.isAudit = true;
  vi.mocked(ViewMgr.it.getNameList).mockReturnValue('MainCityView');
  ViewMgr.it.updateBackMainCityOpen([]);
  await later();
  expect([offLine.mock.calls.length, closed.mock.calls.length]).toEqual([0, 0]);
});

it('opens the next login popup only when the player is back in the city', async () => {
  vi.spyOn(Http, 'post').mockResolvedValue(undefined);
  const activityPump = vi.fn();
  OffLineUtils.add({ activityPump });
  AppFacade.it.listen(activityPump, {
    [NotifyName.OFFLINE_VIEW_CLOSE]: () =>
      void vi.mocked(ViewMgr.it.getNameList).mockReturnValue('MainCityView,NewHandGiftView'),
  });
  await comeIn();
  expect(activityPump).not.toHaveBeenCalled();
  vi.mocked(ViewMgr.it.getNameList).mockReturnValue('MainCityView');
  runIdleCallbacks();
  await later();
  expect(activityPump).toHaveBeenCalledOnce();
});

it('shows one activity notice per login, sorted by start time', async () => {
  const noticeList = [notice(1, -30), notice(2, -50), notice(3, -40)];
  vi.spyOn(Http, 'post').mockResolvedValue({ noticeList });
  vi.spyOn(NoticeProxy.re, 'sendActivityNoticeSwitch').mockResolvedValue({} as never);
  const visits: (string | undefined)[] = [];
  for (let visit = 0; visit < 5; visit++) {
    NoticeProxy.re.clear();
    opened.mockClear();
    await comeIn();
    visits.push(opened.mock.calls[0]?.[1].pages[0].title);
  }
  expect(visits).toEqual(['2', '3', '1', undefined, '2']);
});

it("shows the shops' income and one other popup after each login", async () => {
  vi.spyOn(Http, 'post').mockResolvedValue(undefined);
  vi.spyOn(SocketMgr.it, 'send').mockResolvedValue({} as never);
  const visits: string[][] = [];
  const greet = (name: string) => () => {
    visits.at(-1)!.push(name);
    vi.mocked(ViewMgr.it.getNameList).mockReturnValue(`MainCityView,${name}`);
    setTimeout(() => {
      vi.mocked(ViewMgr.it.getNameList).mockReturnValue('MainCityView');
      runIdleCallbacks();
    });
  };
  const guests = { blessLottery: greet('blessing'), kfStall: greet('market'), spokesman: greet('idol') };
  OffLineUtils.add({ offLine: greet('income'), activityPump: () => {}, ...guests });
  // The "market" popup sends a request when it opens: the game is busy while the popup is open.
  vi.spyOn(gameHooks, 'isBusy').mockImplementation(() => ViewMgr.it.getNameList().endsWith('market'));
  for (let visit = 0; visit < 5; visit++) {
    visits.push([]);
    GameMgr.it.session++;
    await comeIn();
    await vi.waitFor(() => expect(visits.at(-1)!.length).toBeGreaterThan(1));
    await later();
  }
  expect(visits.map(([first, guest, ...more]) => [first, guest, more.length])).toEqual([
    ['income', 'blessing', 0],
    ['income', 'market', 0],
    ['income', 'idol', 0],
    ['income', 'blessing', 0],
    ['income', 'market', 0],
  ]);
});

it.each<[string, (loading: Promise<void>) => void]>([
  ['the main city', (loading) => void vi.spyOn(ViewMgr.it, 'idle').mockReturnValueOnce(loading)],
  ['a popup', (loading) => OffLineUtils.add({ offLine: vi.fn().mockReturnValueOnce(loading) })],
])('opens login popups only once after a logout while %s was loading', async (_, delay) => {
  vi.spyOn(Http, 'post').mockResolvedValue({ noticeList: [notice(1, -30), notice(2, -50)] });
  const spokesman = vi.fn();
  OffLineUtils.add({ spokesman });
  let load = (): void => {};
  delay(new Promise((resolve) => (load = resolve)));
  await comeIn();
  GameMgr.it.session++;
  NoticeProxy.re.clear();
  opened.mockClear();
  load();
  await comeIn();
  expect([opened.mock.calls.length, spokesman.mock.calls.length]).toEqual([1, 1]);
});
