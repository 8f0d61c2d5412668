import { ItemUtils } from '#data/item/ItemUtils';
import { dressHooks } from '#features/wardrobe/dress/hooks';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { mainlineCtrl } from './badges';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineProxy } from './MainlineProxy';
import { mainlineWays } from './ways';

const CELEBRATIONS = [
  'IdentityPromoteDialog',
  'IdentityGradingPromoteDialog',
  'FuncOpenDialog',
  'TalentGetDialog',
  'SoulmateUnlockDialog',
];
const OFFER = 'DyFirstChargeDialog';
const OFFER_MS = 5 * Second;

/** Story in chapters and levels, with walks through the city, battles, errands and outfit contests. */
export const mainlineFeature: Feature = {
  proxies: [MainlineProxy],
  ways: mainlineWays,
  badges: [mainlineCtrl],
  login: { [CmdCode.MainGetCurrentStage]: { essential: true, send: () => MainlineProxy.re.requestSceneInfo() } },
  after: {
    // During auto-play, close celebration dialogs automatically, because they would block auto-play.
    [VZNotifyName.SEND_BE_OPEN_CMD]({ mediatorName }) {
      if (!MainLineAutoFightMgr.it.canAutoFight) return;
      const open = ViewMgr.it.getMediator(mediatorName);
      if (CELEBRATIONS.includes(mediatorName)) open?.autoClose();
      // Only close the first-purchase offer if it opened automatically. It has no `args` if the player opened it.
      if (mediatorName === OFFER && open?.args) open.autoClose(OFFER_MS);
    },
    // Also close celebration dialogs that were already open when auto-play started or resumed.
    ...onAny([NotifyName.MAINLINE_AUTO_FIGHT, NotifyName.MAINLINE_AUTO_FIGHT_UPDATE_STATE], () => {
      if (!MainLineAutoFightMgr.it.canAutoFight) return;
      for (const name of CELEBRATIONS) ViewMgr.it.getMediator(name)?.autoClose();
    }),
    [CmdCode.MainOptSelect]: ({ select, result }) =>
      MainLineAutoFightMgr.it.gain(MainlineProxy.re.outcomeOf(select, result)),
    [CmdCode.MainTalentSelect]: ({ itemList }) => MainLineAutoFightMgr.it.gain(ItemUtils.server2itemList(itemList)),
    [CmdCode.MainTakePassReward]: showBoxReward,
    [CmdCode.MainTakePassRewardOneKey]: showBoxReward,
  },
  plug() {
    GetWayMgr.it.ends.set(eOpenRefId.main, () => MainlineProxy.re.isAllFinished() && !MainlineProxy.re.hasReward());
    dressHooks.playsContestItself = () => MainLineAutoFightMgr.it.canAutoFight && MainLineAutoFightMgr.it.isDressEvent;
  },
};

function showBoxReward({ reward }: { readonly reward: readonly CmdItemVO[] }): void {
  showReward(ItemUtils.server2itemList(reward), { queued: true });
}
