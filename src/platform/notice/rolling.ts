import { eNOTICE_TYPE } from '#framework/enums/notices';
import { singleton } from '#framework/singleton';
import { LayerManager } from '#framework/view/LayerManager';
import { LayerMgr } from '#framework/view/LayerMgr';
import { NoticeProxy } from './NoticeProxy';
import { NoticeTick } from './NoticeTick';
import type { NoticeVO } from './NoticeVO';
import { NoticeRollBaseView } from './view/NoticeRollBaseView';

/** Y position of the bar for players' messages, just above the bar for system notices. */
const PLAYER_Y = 130;

const standing = (): readonly NoticeVO[] => NoticeProxy.re.getNotices(eNOTICE_TYPE.ROLL_SYSTEM);

class NoticeRollSystemView extends NoticeRollBaseView {
  constructor() {
    super(LayerMgr.it.topLayer);
  }
}

class NoticeRollPlayerView extends NoticeRollBaseView {
  constructor() {
    super(LayerManager.topUILayer, PLAYER_Y);
  }
}

/** Queue for notices of the operators and the game. */
class NoticeSystemTick extends NoticeTick {
  constructor() {
    super(new NoticeRollSystemView(), standing);
  }
}

/** Queue for messages of players to the whole server. Between them, it also shows notices of the operators. */
class NoticePlayerTick extends NoticeTick {
  constructor() {
    super(new NoticeRollPlayerView(), standing);
  }
}

/** Returns the queue for a rolling notice. Players' messages have a queue of their own. */
export const noticeTickOf = (notice: NoticeVO): NoticeTick =>
  singleton<NoticeTick>(notice.isRollSys ? NoticeSystemTick : NoticePlayerTick);
