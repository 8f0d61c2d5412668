import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { addContestPage } from '#features/contests/rankContest/contestPages';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import { showAnswerRewardTips, UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { spokesmanCtrl } from './badges';
import { SpokesmanProxy } from './SpokesmanProxy';
import { SpokesmanRewardRefMgr } from './SpokesmanRefs';
import { listHonours, penaltyDuration } from './SpokesmanRules';

const { spokesman } = eOpenRefId;

/**
 * Shows a penalty once the player is in the main city, unless the penalty was lifted by then. If several penalties
 * wait, only the latest is shown.
 */
const showPenalty = (end: number, type: number): void =>
  whenOnStreet(
    () => SpokesmanProxy.re.infoVO.isUnder(type) && ViewMgr.it.push('SpokesmanBanView', [end, type]),
    'SpokesmanBanView',
  );

/** Offers to open a red packet once the player is in the main city, if the packet is still unopened. */
const offerRedPacket = (gift: string): void =>
  whenOnStreet(() => {
    const packet = SpokesmanProxy.re.packetOf(gift);
    if (packet) ViewMgr.it.push('SpokesmanGetRedBagView', packet);
  });

/** Takes off the spokesman feature's avatar frames, chat bubbles and titles that the player no longer owns. */
function removeLostHonours(): void {
  const { re } = PlayerProxy;
  for (const [type, refId] of SpokesmanRewardRefMgr.it.getAllRefs().flatMap(listHonours)) {
    const isHers = type === CmdPlayerPersonalityType.designation ? re.hasDesignation(refId) : ownsItem(refId);
    if (re.isWearPersonality(type, refId) && !isHers) void re.requestChangePlayerPersonality(type, 0);
  }
}
const ownsItem = (id: number): boolean => new ItemVO(id).getBagCount() > 0;

/** Closes the views that only the spokesman may use. */
const closeSpokesmanViews = viewCloser('SpokesmanRedBagDetailView', 'SpokesmanGiveRedBagView', 'ChatSpokesmanDialog');

/** Wealth ranking. Its leader becomes the spokesman, who can send red packets and ban players from the chat. */
export const spokesmanFeature: Feature = {
  proxies: [SpokesmanProxy],
  ways: { [spokesman]: 'SpokesmanCountView' },
  badges: [spokesmanCtrl],
  login: {
    [CmdCode.SpokesmanInfo]: { send: () => SpokesmanProxy.re.sendSpokesmanInfo() },
    [CmdCode.SpokesmanHistory]: { send: () => SpokesmanProxy.re.sendSpokesmanHistory() },
  },
  popups: { spokesman: () => SpokesmanProxy.re.getSlap() },
  after: {
    [CmdCode.SpokesmanReward]: showAnswerReward,
    [CmdCode.SpokesmanWish]: showAnswerRewardTips,
    [CmdCode.SpokesmanRedPackage]: () => UIHelper.showTips(Language.zz72),
    [CmdCode.SpokesmanGlobalRedPackage]: () => UIHelper.showTips(Language.zz86),
    [CmdCode.SpokesmanGuildRedPackage]: () => UIHelper.showTips(Language.zz87),
    [CmdCode.SpokesmanShutup]: () => UIHelper.showTips(Language.x153),
    [CmdCode.SpokesmanRestriction]: () => UIHelper.showTips(Language.x154),
    [CmdCode.SpokesmanPermissionCancel]: () => UIHelper.showTips(Language.x156),
    [CmdCode.SpokesmanRedPacketBc]: ({ uuid }) => offerRedPacket(uuid),
    [CmdCode.SpokesmanRedPacketGet]: (opened) => ViewMgr.it.push('SpokesmanRedBagRewardView', opened),
    [CmdCode.SpokesmanPermissionBc]({ vo }) {
      if (vo?.targetId === GlobalData.player.playerId)
        showPenalty(longToNumber(vo.time) + penaltyDuration(vo.type), vo.type);
    },
    [CmdCode.SpokesmanSettlementBc]() {
      removeLostHonours();
      if (!SpokesmanProxy.re.isSpokesman) closeSpokesmanViews();
    },
    [NotifyName.SpokesmanPriPump]: (view) => whenOnStreet(() => ViewMgr.it.push(view)),
    [NotifyName.SpokesmanBanPump]: ([left, type]) => showPenalty(TimerUtils.serverTime + left, type),
  },
  plug() {
    addContestPage({
      order: 3,
      title: () => Language.zz49,
      isOpen: () => OpenMgr.checkOpenId(spokesman),
      view: 'SpokesmanShowView',
      help: eSystemType.spokesmanRank,
    });
  },
};
