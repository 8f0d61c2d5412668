/*
 * Works out which announced features light a badge: a map from feature id to whether its reward
 * can be claimed now, built again on the messages in `on`.
 */
import { badges } from '#data/redpoint/badges';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { FuncForeshowProxy } from './FuncForeshowProxy';

/** Badges for unlocked game features whose reward the player hasn't claimed yet. */
export const RPForeshowCtrl = badges({
  fnId: eOpenRefId.foreshow,
  on: [CmdCode.FuncForeShowInfo, CmdCode.FuncForeShowReward, NotifyName.FUC_OPEN_NEW, CmdCode.FuncCloseBc],
  lights: {
    '': () => {
      // Locked features and those with a claimed reward stay in the map, with `false`.
      const rows = FunctionOpenRefMgr.it.getForeshowRefs();
      return Object.fromEntries(rows.map(({ refId }) => [refId, FuncForeshowProxy.re.isClaimable(refId)]));
    },
  },
});
