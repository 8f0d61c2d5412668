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
  /** Valid notices of a type, sorted by start time. */
  getCurrNotice: (kind: eNOTICE_TYPE): NoticeVO[] =>
    NoticeProxy.re.getFilterNotices(kind).sort((a, b) => a.startTime - b.startTime),

  /** Shows the next activity notice after each login. After the last one, a login shows none. */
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
