import { buildSettings } from '#framework/config/buildSettings';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { NoticeProxy } from '../notice/NoticeProxy';
import { type NoticeRecord, NoticeVO } from '../notice/NoticeVO';
import { LoginView } from './view/LoginView';

/** Lets operators preview a notice before it is published: the notice editor posts the draft to this page. */
export function listenForNoticePreview(page: Pick<Window, 'addEventListener'> = window): void {
  const { noticePreviewOrigin } = buildSettings;
  if (!noticePreviewOrigin) return;
  const login = EventCenter.wait(NotifyName.OpenView, page, (view) => view === LoginView.NAME);
  page.addEventListener('message', async ({ origin, data }) => {
    const notice = origin === noticePreviewOrigin && parsed(data);
    if (!notice) return;
    await login;
    NoticeProxy.re.open(new NoticeVO({ ...notice, type: eNOTICE_TYPE.LOGIN }));
  });
}

function parsed(text: unknown): NoticeRecord | null {
  try {
    return JSON.parse(String(text));
  } catch {
    return null;
  }
}
