import { GlobalData } from '#data/player/GlobalData';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { singleton } from '#framework/singleton';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NoticeProxy } from './NoticeProxy';
import type { NoticeVO } from './NoticeVO';

/** Index of the activity notice that was shown last. Kept after a logout, even if another player logs in. */
class Turn {
  currNoticeNum = -1;
}

export const NoticeUtil = {
  /** Notices of this type that are valid now, sorted by start time. */
  getCurrNotice: (kind: eNOTICE_TYPE): NoticeVO[] =>
    NoticeProxy.re.getFilterNotices(kind).sort((a, b) => a.startTime - b.startTime),

  /**
   * Shows one activity notice after each login, in order of start time. After the last notice, one login shows none,
   * then the first notice follows again.
   */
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
