import { settings } from '#framework/config/settings';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { talk } from './talk';
import { LoginView } from './view/LoginView';

/** A notice can be seen in the game before it is published: the tool that wrote it posts it to this page. */
export function listenForNoticePreview(page: Pick<Window, 'addEventListener'> = window): void {
  const { noticePreviewOrigin } = settings;
  if (!noticePreviewOrigin) return;
  const login = EventCenter.wait(NotifyName.OpenView, page, (view) => view === LoginView.NAME);
  page.addEventListener('message', async ({ origin, data }) => {
    const notice = origin === noticePreviewOrigin && parsed(data);
    if (!notice) return;
    await login;
    talk.notices({ noticeList: [notice] });
  });
}

function parsed(text: unknown): unknown {
  try {
    return JSON.parse(String(text));
  } catch {
    return null;
  }
}
