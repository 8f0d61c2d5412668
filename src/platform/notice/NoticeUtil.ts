import { GlobalData } from '#data/player/GlobalData';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { singleton } from '#framework/singleton';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NoticeProxy } from './NoticeProxy';
import type { NoticeVO } from './NoticeVO';

/** Goes on from one visit to the next, whoever plays. */
class Turn {
  currNoticeNum = -1;
}

export const NoticeUtil = {
  /** The first to begin comes first. */
  getCurrNotice: (kind: eNOTICE_TYPE): NoticeVO[] =>
    NoticeProxy.re.getFilterNotices(kind).sort((a, b) => a.startTime - b.startTime),

  /** One at each visit, in turn; after the last one a visit without any. */
  openActivityNotice(): void {
    const notices = NoticeUtil.getCurrNotice(eNOTICE_TYPE.GAME);
    if (!GlobalData.player.activityNoticeSwitch || notices.length === 0) return;
    const turn = singleton(Turn);
    const notice = notices[++turn.currNoticeNum];
    if (!notice) {
      turn.currNoticeNum = -1;
      void NoticeProxy.re.sendActivityNoticeSwitch(true);
    } else if (notice.pages.length > 0) ViewMgr.it.push('NoticeActivityNoticeDialog', notice);
  },
};
