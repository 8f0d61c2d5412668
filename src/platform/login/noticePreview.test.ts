import { afterEach, expect, it, vi } from 'vitest';
import { buildSettings } from '#framework/config/buildSettings';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { NoticeProxy } from '../notice/NoticeProxy';
import { listenForNoticePreview } from './noticePreview';

afterEach(() => void (buildSettings.noticePreviewOrigin = ''));

it('shows notice drafts only if they come from the configured notice editor', async () => {
  registerProxies([NoticeProxy]);
  const shown = vi.spyOn(NoticeProxy.re, 'open').mockImplementation(() => {});
  const page = new EventTarget() as unknown as Window;
  const post = (origin: string, data: string) =>
    page.dispatchEvent(Object.assign(new Event('message'), { origin, data }));
  listenForNoticePreview(page);
  post('', '{"id":1}');
  buildSettings.noticePreviewOrigin = 'https://notices.example';
  listenForNoticePreview(page);
  post('https://elsewhere.example', '{"id":2}');
  post('https://notices.example', 'no JSON');
  post('https://notices.example', '{"content":"{\\"list\\":[{\\"title\\":\\"3\\"}]}"}');
  await new Promise(setImmediate);
  expect(shown).not.toHaveBeenCalled();
  EventCenter.event(NotifyName.OpenView, 'LoginView');
  await new Promise(setImmediate);
  expect(shown.mock.calls.map(([notice]) => notice.pages)).toEqual([[{ title: '3' }]]);
});
