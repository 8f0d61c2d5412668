import { purchaseChecks } from '#features/goods/shop/ShopProxy';
import { CommonAlertPurLogic } from '#features/payments/vip/CommonAlertPurLogic';
import { dreamHooks } from '#features/wardrobe/dream/hooks';
import { dressHooks } from '#features/wardrobe/dress/hooks';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PurchaseAuthority } from '#framework/enums/shops';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import { viewCloserUnless } from '#kit/view/viewCloserUnless';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { BuildingStarUtil } from '../buildingStar/BuildingStarUtil';
import { showOvertakenDialog, showPlayEnd } from './arrivals';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';
import { BuildingStarNewConfigRefMgr } from './BuildingStarNewRefs';
import { buildingNewStarCtrl } from './badges';

/** Id of the navigation target that opens the theatre's main view. */
const AUDITIONS = 11901;
const { AUDITION_NUM } = eCURRENCY_INITIAL_TYPE;

/** Weekly theatre auditions: players win a role with outfits and partners, then perform the play. */
export const buildingNewStarFeature: Feature = {
  proxies: [BuildingStarNewProxy],
  ways: { [AUDITIONS]: 'BuildingNewStarMainView' },
  badges: [buildingNewStarCtrl],
  login: {
    [CmdCode.BuildingStarNewInfo]: { send: () => BuildingStarNewProxy.re.sendBuildingStarNewInfo() },
    [CmdCode.BuildingStarNewPlayInfo]: { send: () => BuildingStarNewProxy.re.sendBuildingStarNewPlayInfo() },
  },
  after: {
    [CmdCode.BuildingStarNewPkMatch]: (match) => ViewMgr.it.push('BuildingNewStarAuditionFightLoadingView', match),
    [CmdCode.BuildingStarNewHeatRankDownBc]: showOvertakenDialog,
    [CmdCode.BuildingStarNewPlayProcess]({ play }) {
      const { getBuildingNewStarMainVO: week } = BuildingStarNewProxy.re;
      for (const id of play?.buffIds ?? []) {
        const buff = week.buildingStarNewPlayBuffRef(id);
        if (buff) gameHooks.showTips(StringUtil.format(buff.desc, `${buff.effect}%`));
      }
    },
    [NotifyName.BuildingStarNewPlayCompleted]: showPlayEnd,
    [CmdCode.BuildingStarNewPlayScoreReward]: showAnswerReward,
    [CmdCode.BuildingStarNewGainRankReward]: showAnswerReward,
  },
  refused: {
    // The server refuses the outfit if the auditions or the play have ended. Close the dress-up view in that case.
    [CmdCode.BuildingStarNewLineUpSave]: viewCloserUnless('DressMainView', () => BuildingStarUtil.isPlayPKTime()),
    [CmdCode.BuildingStarNewPlayBattle]: viewCloserUnless('DressMainView', () => BuildingStarUtil.isPlayTime()),
  },
  plug() {
    kitHooks.auditionLimit = () =>
      BuildingStarNewConfigRefMgr.it.getBuildingStarNewConfigRefDicttRefById(1)?.pkCount ?? 0;
    kitHooks.counterTaps.set(AUDITION_NUM, (_, tap) => new CommonAlertPurLogic().onClickAdd(AUDITION_NUM, tap));
    dressHooks.newStarWishes = () =>
      BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef() ?? null;
    dreamHooks.askLastSeason = async () => {
      const { re } = BuildingStarNewProxy;
      const last = re.getBuildingNewStarMainVO.getSeason() - 1;
      if (last > 0) await re.sendBuildingStarNewHeatRankInfo(last);
    };
    purchaseChecks[PurchaseAuthority.newStarRank] = (last) => {
      const { getBuildingNewStarMainVO: week, getMyRank } = BuildingStarNewProxy.re;
      const place = getMyRank(week.getSeason() - 1)?.rank ?? 0;
      return place > 0 && place <= Number(last);
    };
  },
};
